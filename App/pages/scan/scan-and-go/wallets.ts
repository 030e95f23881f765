/*
 * Hands a payment, described as key and value fields, to a wallet's SDK and reduces the outcome to
 * an answer object or undefined. Alipay gets the fields as one order string, and its answer is
 * passed on after a pause. Google Pay gets single fields looked up by name, and its token is
 * repacked together with the gateway and a payment type.
 */
import { base64, utf8 } from '@scure/base';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Env, EnvConfig, getEnv } from '@/config/EnvConfig';
import { Alipay } from '@/platform/sdk/alipay';
import { GooglePay } from '@/platform/sdk/googlePay';

export type Fields = readonly { key: string; value: string }[];

/** Alipay needs some time (ms) to notify the stores' server. */
const ALIPAY_SETTLES = 4000;
const AUTH_METHODS = ['PAN_ONLY', 'CRYPTOGRAM_3DS'];

/** Returns the wallet's answer, or undefined if the wallet was closed or has failed. */
export async function payWithAlipay(fields: Fields): Promise<object | undefined> {
  Alipay.setScheme(EnvConfig.AliPay_SCHEME.replace('://', ''));
  try {
    // Fields keep their order: a=1 and b=2 become a="1"&b="2".
    const result = await Alipay.pay(fields.map(({ key, value }) => `${key}="${value}"`).join('&'));
    // Only a successful payment waits; a rejected one returns undefined at once.
    await new Promise((resolve) => setTimeout(resolve, ALIPAY_SETTLES));
    return result;
  } catch {
    return undefined;
  }
}

/** `list` looks like "AndroidPayVisa,AndroidPayMaster". */
const parseNetworks = (list: string) =>
  list.split(',').map((item) => {
    // "AndroidPayMaster" becomes "MASTER", then "MASTERCARD"; "AndroidPayVisa" becomes "VISA".
    const name = item.replace('AndroidPay', '').trim().toUpperCase();
    return name === 'MASTER' ? 'MASTERCARD' : name;
  });

/**
 * Maps the network back to the naming used in `paymentOptionList`. A name that is neither Visa nor
 * Mastercard is returned untouched, with its case and spaces.
 */
function paymentTypeOf(network: string) {
  const name = network.trim().toLowerCase();
  if (name.startsWith('visa')) return 'AndroidPayVisa';
  return name.startsWith('mastercard') ? 'AndroidPayMaster' : network;
}

export async function payWithGoogle(fields: Fields): Promise<object | undefined> {
  const valueOf = (name: string) => fields.find(({ key }) => key === name)?.value ?? '';
  const networks = parseNetworks(valueOf('paymentOptionList'));
  const gateway = valueOf('gateway');
  GooglePay.setEnvironment(getEnv() === Env.PROD ? GooglePay.ENVIRONMENT_PRODUCTION : GooglePay.ENVIRONMENT_TEST);
  try {
    // Asked with the same networks and methods as the request below, so the sheet opens only for a
    // usable combination.
    if (!(await GooglePay.isReadyToPay(networks, AUTH_METHODS))) return undefined;
    const answer = await GooglePay.requestPaymentSAG({
      cardPaymentMethod: {
        tokenizationSpecification: {
          type: 'PAYMENT_GATEWAY',
          gateway,
          gatewayMerchantId: valueOf('gatewayMerchantId'),
        },
        allowedCardNetworks: networks,
        allowedCardAuthMethods: AUTH_METHODS,
      },
      transaction: {
        totalPrice: valueOf('totalPrice'),
        totalPriceStatus: 'FINAL',
        currencyCode: valueOf('currencyCode'),
      },
      merchantName: EnvConfig.MERCHANTIDENTIFIER,
    });
    const { token, cardNetwork } = JSON.parse(answer) as { token: string; cardNetwork: string };
    // In this library `utf8.decode` turns text into bytes and `base64.encode` turns bytes into
    // text, so the token ends up as Base64 of its UTF-8 form.
    return {
      paymentType: paymentTypeOf(cardNetwork),
      paymentGateway: gateway,
      paymentInfoData: { encryptedPaymentData: base64.encode(utf8.decode(token)) },
    };
  } catch (error) {
    const { errorMessage = '', errorCode } = error as { errorMessage?: string; errorCode?: string };
    FAEventLogger.sendErrorMessageEventLog({ message: errorMessage, error_code: errorCode });
    return undefined;
  }
}
