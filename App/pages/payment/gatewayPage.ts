import { I18n } from '@/i18n';
import type { PaymentGatewayModel } from '@/navigation/params';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { PlacedOrder } from '@/services/orders/records';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';

type Source = { html: string; baseUrl?: string } | { uri: string; method: string; body?: string; headers: object };

const HEADERS = { 'Content-Type': 'application/x-www-form-urlencoded; charset=UTF-8' };

/** The request for a payment page, with the HTTP method that the order's fields ask for. */
export function paymentPageAt(uri: string, { postData = {} }: PaymentGatewayModel, order: PlacedOrder): Source {
  const httpMethod = order.authInfoFieldsNameValue?.entry?.findLast(
    ({ key }) => key?.toLowerCase() === 'httpmethod',
  )?.value;
  const method = (httpMethod || 'POST').toUpperCase();
  const body = Object.entries(postData)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(value)}`)
    .join('&');
  return { uri, method, headers: HEADERS, ...(method !== 'GET' && { body }) };
}

/** Shown instead of a blank page if the shop has no template in the current language. */
const failurePage = () =>
  `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<p style="text-align:center">${I18n.t('checkout$.applePayfailure')}</p>`;

/** The first payment page: HTML from the order, the shop's template for the method, or the bank's own URL. */
export function firstPaymentPage(model: PaymentGatewayModel, order: PlacedOrder): Source {
  const valueOf = (name: string) => order.authInfoFieldsNameValue?.entry?.find(({ key }) => key === name)?.value ?? '';
  const fillTemplate = (template: string, fields: Readonly<Record<string, string>>) =>
    Object.entries(fields).reduce(
      // A function, because `replace` gives "$&" in a string a special meaning.
      (html, [placeholder, field]) => html.replace(`\${${placeholder}}`, () => valueOf(field)),
      MessageCatalog.getMessage(template) || failurePage(),
    );
  const { code, name } = order.paymentMode ?? {};
  const isMode = (...modes: readonly string[]) => modes.some((mode) => mode === code || mode === name);

  if (isMode('CreditCardFullMPGS', 'CreditCardFullMPGSGP', PaymentModeConfig.visaMasterPaymentCode()))
    return { html: valueOf('html') };
  if (isMode('CreditCardFullAmex2'))
    return {
      html: fillTemplate('Amex2HTML', { integrationJS: 'integrationJS', sessionId: 'sessionID' }),
      baseUrl: 'http://localhost',
    };
  if (isMode('EftPayMe')) return { html: fillTemplate('PaymeHTML', { sessionId: 'sessionId' }) };
  if (isMode('EftWechatPay')) return { html: fillTemplate('WechatPayHTML', { sessionId: 'sessionId' }) };
  return paymentPageAt(model.urlStr, model, order);
}

/** Some payment pages contain only JSON with the URL of the next page. */
const READ_ANSWER = `
  window.ReactNativeWebView.postMessage((document.querySelector('body pre') || {}).textContent || '');`;
const FIT_SCREEN = `
  document.head.insertAdjacentHTML('beforeend', '<meta name="viewport" content="width=device-width">');
  true;`;
export const paymentPageScript = (isWhiteLabel: boolean) => (isWhiteLabel ? READ_ANSWER : '') + FIT_SCREEN;

/** The URL of the next page in such an answer. */
export function parsePaymentUrl(answer: string): string | undefined {
  try {
    const { paymentUrl } = JSON.parse(answer) as { paymentUrl?: unknown };
    return typeof paymentUrl === 'string' ? paymentUrl : undefined;
  } catch {
    return undefined;
  }
}
