import { Linking } from 'react-native';

/** Opens an address outside the app, if anything there can. */
export async function openBrowser(url?: string) {
  try {
    if (url && (await Linking.canOpenURL(url))) await Linking.openURL(url);
  } catch {
    // The shopper stays here.
  }
}
