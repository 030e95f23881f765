import { Linking } from 'react-native';
import { Env, getEnv } from '@/config/EnvConfig';

/** Apps that can be paid with, by their names in the app store, and what their links begin with. */
export const paymentApps = {
  octopus: { id: 'com.octopuscards.nfc_reader', link: 'octopus://' },
  payMe: { id: 'hk.com.hsbc.paymefromhsbc', link: 'payme://' },
  weChat: { id: 'com.tencent.mm', link: 'weixin://' },
} as const;
export type PaymentApp = keyof typeof paymentApps;

/** A browser can't tell, and the sandbox plays all of them. */
export const checkInstalled = async (app: PaymentApp) => ({
  isInstalled: getEnv() === Env.SANDBOX || (await Linking.canOpenURL(paymentApps[app].link)),
});

export const openApp = (address: string): Promise<unknown> => Linking.openURL(address);

/** Shows where an app can be had, if the phone has such a place. */
export async function showInStore(app: PaymentApp) {
  const address = `market://details?id=${paymentApps[app].id}`;
  if (await Linking.canOpenURL(address)) await Linking.openURL(address);
}
