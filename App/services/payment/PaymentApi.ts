/*
 * Loads the payment methods, places the order and forwards an Apple Pay payment.
 * `placeOrderCheckout` turns its payload into a query string with `queryOf` and resolves only if
 * `requireOrder` finds an order code or a payment URL in the answer. A rejection does not prove
 * that no order was placed, so callers must not simply place it again.
 */
import { EnvConfig } from '@/config/EnvConfig';
import { LANG } from '@/i18n';
import type { PriceValue } from '@/services/cart/records';
import { MemberClient } from '@/services/http/clients';
import { requireOrder } from '@/services/orders/placed';
import type { PlacedOrder } from '@/services/orders/records';

/** A payment method's display data. */
export interface PaymentMethodItem {
  /** The payment mode's code. */
  key?: string;
  name?: string;
  icon?: string;
  isDefaultPm?: boolean;
}

export interface OrderPayload {
  saveToken?: boolean | string;
  deliverySlotId?: string;
  needRecycle?: boolean;
  maskedCardNo?: string;
  lang?: string;
  curr?: string;
  amountToPay?: PriceValue;
  /** ID of the partner that referred the shopper. */
  shopbackid?: string;
}

const JSON_BODY = { headers: { 'Content-Type': 'application/json' } };

function queryOf(cartId: string, payload: OrderPayload) {
  const { saveToken, deliverySlotId, needRecycle, maskedCardNo, lang, curr, amountToPay, shopbackid } = payload;
  // Every language other than `LANG.en`, and also a missing one, becomes `zh_hk`.
  const language = lang === LANG.en ? 'en_hk' : 'zh_hk';
  // The language is sent if there is a saved card or a language, the currency only with a saved
  // card. `{ lang: 'EN', curr: 'HKD' }` therefore adds `lang=en_hk` but no `curr`.
  const fields = {
    cartId,
    fields: 'CHECKOUT_PAYMENTGATEWAY',
    saveToken,
    deliverySlotId,
    needRecycle,
    maskedCardNo,
    lang: maskedCardNo || lang ? language : undefined,
    curr: maskedCardNo && curr,
    amountToPay: amountToPay?.value,
    shopback: shopbackid,
  };
  // Leaves out undefined, empty and false values but keeps 0, so an amount of 0 is sent as
  // `amountToPay=0`. Encoding is needed because a value such as `lang&amountToPay=1` would
  // otherwise add a second parameter.
  return Object.entries(fields)
    .filter(([, value]) => value !== undefined && value !== '' && value !== false)
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
    .join('&');
}

export const PaymentApi = {
  /** `type` selects the payment methods of something other than the checkout, such as "SCAN_N_GO". */
  getPaymentMethod: (type?: string) =>
    MemberClient.json<{ data?: readonly PaymentMethodItem[] }>(`${EnvConfig.AppSchema}/paymentImage/list`, {
      params: {
        type,
        $config: { action: '支付方式', encryption: type ? true : undefined },
        headerConfig: JSON_BODY,
      },
    }),
  placeOrderCheckout: async (cartId: string, { payload }: { payload: OrderPayload }) =>
    requireOrder(
      await MemberClient.json<PlacedOrder>(
        `${EnvConfig.HybrisK7Schema}/users/current/orders?${queryOf(cartId, payload)}`,
        { params: { $config: { action: '支付方式' }, headerConfig: JSON_BODY } },
      ),
    ),
  /** Resolves to the URL of the page on which the server completes the payment. */
  applePayCheckout: ({ orderId, payload }: { orderId: string; payload: unknown }) =>
    MemberClient.json<unknown>(`${EnvConfig.HybrisK7Schema}/checkout/payment/CyberSource/return`, {
      params: { orderId, encryptedPayload: payload, $config: { isSecret: true } },
    }),
};
