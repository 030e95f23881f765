import { useEffect, useImperativeHandle, useState } from 'react';
import { vi } from 'vitest';
import type { WebPageProps } from '@/components/web-view/WebPage';

/**
 * A fake web page on a phone: the test triggers its events through the props in `page`. `run` receives the scripts that
 * the app injects, and `lose` makes the page fail to load.
 */
export const phone = { page: {} as WebPageProps, run: vi.fn<(script: string) => void>(), lose: () => {} };

/** Replaces `react-native-webview`, which the app's `WebPage.tsx` wraps. */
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
