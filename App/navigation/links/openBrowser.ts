import { Linking } from 'react-native';

/** Web pages, and documents such as the shop's terms. Any other URL could trigger an action in another app. */
const MAY_OPEN = /^(https?|file):/i;

/** Opens a URL outside the app, if there is an app for it. */
export async function openBrowser(url?: string) {
  try {
    // Without `canOpenURL`: Android says no if the page opens in an app that this build doesn't declare, such as YouTube.
    if (url && MAY_OPEN.test(url)) await Linking.openURL(url);
  } catch {
    // The shopper stays on the current screen.
  }
}
