import { openCallOrMail } from '@/platform/otherApps';
import type { WebPageProps } from './WebPage';

/**
 * Whether a page may open a URL. Its screen can prevent that. Pages cannot open other apps, except to make a call or
 * write an e-mail.
 */
export function canNavigateTo(url: string, ask?: WebPageProps['onShouldStartLoadWithRequest']) {
  if (openCallOrMail(url)) return false;
  return ask?.({ url }) !== false && /^(https?|about|blob|data):/i.test(url);
}
