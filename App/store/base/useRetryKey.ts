import { useState } from 'react';
import { lostCallCount } from '@/services/http/failures';
import { useIsOffline } from './useIsOffline';

/**
 * Changes once a lost connection is back, but only if requests have been lost meanwhile. An effect that depends on it
 * sends its request again.
 */
export function useRetryKey() {
  const isOffline = useIsOffline();
  const [{ wasOffline, key }, set] = useState(() => ({ wasOffline: isOffline, key: lostCallCount() }));
  if (wasOffline !== isOffline) set({ wasOffline: isOffline, key: isOffline ? key : lostCallCount() });
  return key;
}
