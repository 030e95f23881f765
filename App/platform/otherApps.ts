import { Linking, Platform } from 'react-native';
import { Env, getEnv } from '@/config/EnvConfig';
import { isIPhoneBrowser } from './engine';

/**
 * Payment apps, with their IDs in Google Play and the start of their links. Android may only find an app if the link
 * also has its host.
 */
const paymentApps = {
  octopus: { name: 'Octopus', id: 'com.octopuscards.nfc_reader', link: 'octopus://payment' },
  payMe: { name: 'PayMe', id: 'hk.com.hsbc.paymefromhsbc', link: 'hsbcpaymepay://' },
  weChat: { name: 'WeChat', id: 'com.tencent.mm', link: 'weixin://' },
} as const;
export type PaymentApp = keyof typeof paymentApps;

/** Always true in the sandbox, which stands in for the apps, and in browsers, which can't check. */
export const checkInstalled = async (app: PaymentApp) => ({
  isInstalled: getEnv() === Env.SANDBOX || (await Linking.canOpenURL(paymentApps[app].link)),
});

/** On iPhones, browsers open an empty tab for another app's link, and show that once the shopper returns. */
const opensEmptyTab = (address: string) =>
  isIPhoneBrowser() && !/^(https?|javascript):/.test(new URL(address, location.href).protocol);

export const openApp = async (address: string): Promise<unknown> =>
  opensEmptyTab(address) ? location.assign(address) : Linking.openURL(address);

/**
 * Opens the phone or mail app for a telephone number or e-mail address, where nothing happens until the shopper calls
 * or sends. Returns false for any other URL.
 */
export function openCallOrMail(address: string) {
  const isOne = /^(tel|mailto):/i.test(address);
  // iPhones before iOS 17 can't open a URL with blanks, as in "tel:2345 6789".
  if (isOne) openApp(address.replaceAll(' ', '%20')).catch(() => undefined);
  return isOne;
}

/** A search, because the App Store identifies apps by numbers only. */
const APP_STORE = 'itms-apps://search.itunes.apple.com/WebObjects/MZSearch.woa/wa/search?media=software';

/** Opens an app's page in the app store, if the phone has one. */
export async function openAppStorePage(app: PaymentApp) {
  const { name, id } = paymentApps[app];
  const address = Platform.OS === 'ios' ? `${APP_STORE}&term=${name}` : `market://details?id=${id}`;
  if (await Linking.canOpenURL(address)) await Linking.openURL(address);
}
