import type { WebPageProps } from './WebPage';

/** Whether a page may go to an address. Its screen is asked first; and no page opens other apps. */
export const mayGo = (url: string, ask?: WebPageProps['onShouldStartLoadWithRequest']) =>
  ask?.({ url }) !== false && /^(https?|about|blob|data):/i.test(url);
