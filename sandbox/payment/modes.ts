import type { Context } from 'hono';
import { billOf } from '../cart/bill';
import { inLanguage, languageOf, type Language } from '../language';
import type { Order } from '../orders/orderBook';
import { moneyRecord } from '../product/record';
import modes from './modes.json';

type Mode = (typeof modes)[number];
const modeOf = (payMode?: string): Mode | undefined => modes.find(({ code }) => code === payMode) ?? modes[0];
export function paymentModeOf(payMode: string | undefined, language: Language) {
  const mode = modeOf(payMode);
  return { code: mode?.code, name: mode?.name[language] };
}

export const paymentModes = (language: Language) =>
  modes
    .filter(({ way }) => way !== 'store')
    .map(({ code, name, tokenEnabled = false, staffDiscountValidBin }) => ({
      code,
      description: inLanguage(name, language),
      dimmed: false,
      tokenEnabled,
      staffDiscountValidBin,
    }));
/** The payment methods of Scan & Go. */
export const paymentMethods = (language: Language) =>
  modes.map(({ code, name }) => ({
    key: code,
    name: inLanguage(name, language),
    icon: `/medias/payment/${code}.svg`,
    isDefaultPm: false,
  }));

/** The size of a payment method's icon. */
export const PAYMENT_ICON_SIZE = [112, 64];
export function paymentIconPicture(wanted: string) {
  const mode = modes.find(({ code }) => code === wanted);
  return (
    mode &&
    `<rect width="112" height="64" rx="8" fill="${mode.colour}"/>
    <path transform="translate(32 8) scale(2)" fill="none" stroke="#fff" stroke-width="2" stroke-linecap="round" stroke-linejoin="round" d="${mode.picture}"/>`
  );
}

const fieldsOf = (fields: Readonly<Record<string, string>>) => ({
  entry: Object.entries(fields).map(([key, value]) => ({ key, value })),
});

/** A form that submits itself to the page for the card details. */
const cardForm = (action: string, language: Language) =>
  `<form id="pay" action="${action}" method="get" target="bank"><input type="hidden" name="lang" value="${language}"></form><script>document.getElementById('pay').submit()</script>`;

/** How an order can be paid, or that no payment is due. */
export function paymentOf(order: Order, c: Context) {
  const { origin } = new URL(c.req.url);
  const language = languageOf(c);
  const { number, payId, payment, cart } = order;
  const mode = modeOf(cart.payMode);
  const amountToPay = moneyRecord(billOf(cart).due);
  const paymentMode = paymentModeOf(cart.payMode, language);
  const isDue = payment !== 'paid' && amountToPay.value > 0;
  const bank = `${origin}/pay/${payId}`;
  // Without `lang`, the bank's page would use the browser's language.
  const payUrl = `${bank}?lang=${language}`;
  const paymentModes: Readonly<Record<string, object>> = {
    form: {
      paymentUrl: '',
      paymentMode: { ...paymentMode, integrationType: 'EMBEDDED' },
      authInfoFieldsNameValue: fieldsOf({ html: cardForm(bank, language) }),
    },
    page: { paymentUrl: payUrl, authInfoFieldsNameValue: fieldsOf({ httpMethod: 'GET' }) },
    alipay: {
      paymentUrl: payUrl,
      authInfoFieldsNameValue: fieldsOf({ payment_inst: 'ALIPAYHK', body: number, httpMethod: 'GET' }),
    },
    applePay: { paymentUrl: payUrl, authInfoFieldsNameValue: fieldsOf({ orderId: number }) },
    session: {
      paymentUrl: payUrl,
      authInfoFieldsNameValue: fieldsOf({ integrationJS: `${origin}/pay-session.js`, sessionID: payUrl }),
    },
    // The page stands in for the wallet's app, which is named in its URL.
    octopus: { paymentUrl: `${payUrl}&app=octopus://` },
    wallet: { paymentUrl: payUrl, authInfoFieldsNameValue: fieldsOf({ sessionId: payUrl }) },
  };
  return {
    amountToPay,
    paymentMode,
    paymentUrl: `/checkout/orderConfirmation/${number}`,
    ...(isDue && paymentModes[mode?.way ?? '']),
  };
}
