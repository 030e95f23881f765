import { useEffect, useImperativeHandle } from 'react';
import { vi } from 'vitest';
import type { WebPageProps } from '@/components/web-view/WebPage';

/** A web page as a phone shows it: a test plays what it does. `run` hears what the app does in it. */
export const phone = { page: {} as WebPageProps, run: vi.fn<(script: string) => void>() };

/** To stand in for the module of the same name. */
export function WebPage(props: WebPageProps) {
  useImperativeHandle(props.ref, () => ({
    injectJavaScript: phone.run,
    goBack: () => undefined,
    reload: () => undefined,
    stopLoading: () => undefined,
  }));
  useEffect(() => void (phone.page = props));
  return null;
}
