import { Linking, Platform } from 'react-native';
import { Env, getEnv } from '@/config/EnvConfig';

/** Apps that can be paid with: their names, how Android's store calls them, and what their links begin with. */
const paymentApps = {
  octopus: { name: 'Octopus', id: 'com.octopuscards.nfc_reader', link: 'octopus://' },
  payMe: { name: 'PayMe', id: 'hk.com.hsbc.paymefromhsbc', link: 'payme://' },
  weChat: { name: 'WeChat', id: 'com.tencent.mm', link: 'weixin://' },
} as const;
export type PaymentApp = keyof typeof paymentApps;

/** A browser can't tell, and the sandbox plays all of them. */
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

/** Shows where an app is offered, if the phone has such a place. */
export async function showInStore(app: PaymentApp) {
  const { name, id } = paymentApps[app];
  const address = Platform.OS === 'ios' ? `${APP_STORE}&term=${name}` : `market://details?id=${id}`;
  if (await Linking.canOpenURL(address)) await Linking.openURL(address);
}
