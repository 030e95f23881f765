import { Linking } from 'react-native';

/** Pages, and documents such as the shop's terms. Any other address could act in another app. */
const MAY_OPEN = /^(https?|file):/i;

/** Opens an address outside the app, if anything there can. */
export async function openBrowser(url?: string) {
  try {
    if (url && MAY_OPEN.test(url) && (await Linking.canOpenURL(url))) await Linking.openURL(url);
  } catch {
    // The shopper stays here.
  }
}
