import { I18n } from '@/i18n';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import type { PayUrlAnswer } from '@/services/payment/payUrl';

const ESCAPED_CHARACTERS: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};
const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (sign) => ESCAPED_CHARACTERS[sign] ?? sign);

/** eNETS accepts only the first few fields. */
const ENETS = { mode: 'CreditCardFulleNETS2', fields: 3 };

/** An HTML page that submits the bank's parameters to its URL. Undefined for a bank that can't be opened this way. */
export function providerPage(payMode: string, { url = '', params }: PayUrlAnswer) {
  if (!url.startsWith('http')) return undefined;
  const isCard = payMode.includes(PaymentModeConfig.visaMasterPaymentCode());
  const isEnets = payMode.includes(ENETS.mode);
  const isForm = /unionpay/i.test(payMode) || isEnets;
  if (params?.length && !isForm) return undefined;
  const extraField = isCard ? { key: 'isMobile', value: 'true' } : { key: 'vpn_Locale', value: 'zt' };
  const accepted = isEnets ? params?.slice(0, ENETS.fields) : params;
  const fields = accepted?.length ? accepted : [extraField];
  const inputs = fields.map(
    ({ key = '', value = '' }) => `<input type="hidden" name="${escapeHtml(key)}" value="${escapeHtml(value)}">`,
  );
  return `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<body onload="document.forms[0].submit()"><p style="text-align:center">${escapeHtml(I18n.t('loading'))}...</p>
<form method="${isCard && !params?.length ? 'get' : 'post'}" action="${escapeHtml(url)}">${inputs.join('')}</form>`;
}
