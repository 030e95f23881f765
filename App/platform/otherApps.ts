import { Linking, Platform } from 'react-native';
import { Env, getEnv } from '@/config/EnvConfig';

/** Payment apps: their names, their ids in Android's store, and the beginning of their links. */
const paymentApps = {
  octopus: { name: 'Octopus', id: 'com.octopuscards.nfc_reader', link: 'octopus://' },
  payMe: { name: 'PayMe', id: 'hk.com.hsbc.paymefromhsbc', link: 'payme://' },
  weChat: { name: 'WeChat', id: 'com.tencent.mm', link: 'weixin://' },
} as const;
export type PaymentApp = keyof typeof paymentApps;

/** A browser can't tell, and the sandbox stands in for all of them. */
export const checkInstalled = async (app: PaymentApp) => ({
  isInstalled: getEnv() === Env.SANDBOX || (await Linking.canOpenURL(paymentApps[app].link)),
});

export const openApp = (address: string): Promise<unknown> => Linking.openURL(address);

/**
 * Opens the phone's own program for a telephone number or a mail address, where nothing happens until the shopper calls or
 * sends. False for any other address.
 */
export function openCallOrMail(address: string) {
  const isOne = /^(tel|mailto):/i.test(address);
  if (isOne) openApp(address).catch(() => undefined);
  return isOne;
}

/** Searches there; the store of iPhones names apps by numbers only. */
const APP_STORE = 'itms-apps://search.itunes.apple.com/WebObjects/MZSearch.woa/wa/search?media=software';

/** Opens an app's page in the app store, if the phone has one. */
export async function showInStore(app: PaymentApp) {
  const { name, id } = paymentApps[app];
  const address = Platform.OS === 'ios' ? `${APP_STORE}&term=${name}` : `market://details?id=${id}`;
  if (await Linking.canOpenURL(address)) await Linking.openURL(address);
}
