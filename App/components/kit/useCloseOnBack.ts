import { useEffect, useEffectEvent } from 'react';
import { onBackKey } from '@/platform/backKey';

/** While the caller is shown, the back key closes it and nothing else. */
export function useCloseOnBack(close: () => void) {
  const closeNow = useEffectEvent(close);
  useEffect(
    () =>
      onBackKey(() => {
        closeNow();
        return true;
      }),
    [],
  );
}
