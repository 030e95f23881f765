import { openCallOrMail } from '@/platform/otherApps';
import type { WebPageProps } from './WebPage';

/** Whether a URL loads in the web view. Any other would open another app. */
export const isPageUrl = (url: string) => /^(https?|about|blob|data):/i.test(url);

export const isPdfUrl = (url: string) => /^[^?#]*\.pdf($|[?#])/i.test(url);

/**
 * Whether a page may open a URL. Its screen can prevent that. Pages cannot open other apps, except to make a call or
 * write an e-mail.
 */
export function canNavigateTo(url: string, shouldStartLoad?: WebPageProps['onShouldStartLoadWithRequest']) {
  if (openCallOrMail(url)) return false;
  return shouldStartLoad?.({ url }) !== false && isPageUrl(url);
}
