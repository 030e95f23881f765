import { openCallOrMail } from '@/platform/otherApps';
import type { WebPageProps } from './WebPage';

/**
 * Whether a page may go to an address. Its screen is asked first. No page opens another app, unless to call or to
 * write a mail.
 */
export function mayGo(url: string, ask?: WebPageProps['onShouldStartLoadWithRequest']) {
  if (openCallOrMail(url)) return false;
  return ask?.({ url }) !== false && /^(https?|about|blob|data):/i.test(url);
}
