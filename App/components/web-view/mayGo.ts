import { Linking } from 'react-native';
import type { WebPageProps } from './WebPage';

/**
 * Whether a page may go to an address. Its screen is asked first. A telephone number or a mail address opens the phone's
 * own program, where nothing happens until the shopper calls or sends; no page opens any other app.
 */
export function mayGo(url: string, ask?: WebPageProps['onShouldStartLoadWithRequest']) {
  if (/^(tel|mailto):/i.test(url)) {
    Linking.openURL(url).catch(() => undefined);
    return false;
  }
  return ask?.({ url }) !== false && /^(https?|about|blob|data):/i.test(url);
}
