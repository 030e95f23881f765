import { useEffect, useImperativeHandle, useState } from 'react';
import { vi } from 'vitest';
import type { WebPageProps } from '@/components/web-view/WebPage';

/**
 * A web page as a phone shows it: a test plays what it does. `run` hears what the app does in it, and `lose` has it out of
 * reach.
 */
export const phone = { page: {} as WebPageProps, run: vi.fn<(script: string) => void>(), lose: () => {} };

/** To stand in for the phones' own view (`react-native-webview`), beneath the app's `WebPage.tsx`. */
export function WebView(props: WebPageProps) {
  useImperativeHandle(props.ref, () => ({
    injectJavaScript: phone.run,
    goBack: () => undefined,
    reload: () => undefined,
    stopLoading: () => undefined,
  }));
  const [isLost, setLost] = useState(false);
  useEffect(() => void Object.assign(phone, { page: props, lose: () => setLost(true) }));
  return isLost && props.renderError?.(undefined, 0, '');
}
