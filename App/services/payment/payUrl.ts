/*
 * Turns a payment mode into a checkout request. `tillOf` looks up the path, extra query
 * parameters, body and sending method in an ordered table, and `getPayUrl` merges them with the
 * common parameters and sends the request. A mode that fits no entry is rejected before anything
 * is sent. The answer is returned unchecked, so a resolved promise can still carry a failed status
 * or lists of conflicting items.
 */
import { EnvConfig } from '@/config/EnvConfig';
import type { CartEntry } from '@/services/cart/records';
import { MemberClient } from '@/services/http/clients';
import type { ApiError } from '@/services/http/options';
import { PaymentModeConfig } from './PaymentModeConfig';

export interface PayUrlRequest {
  /** The payment mode's code, or the card network reported by Apple Pay. */
  payMode: string;
  promotionSegmentCode?: string;
  paymentInfoData?: object;
  /** The order contains age-restricted products. */
  ageRestriction?: boolean;
  /** The card's first six digits. */
  sixDigit?: string;
}
export interface PayUrlAnswer {
  /** "SUCCESS" if the order was created. */
  status?: string;
  orderNo?: string;
  url?: string;
  params?: readonly { key?: string; value?: string }[];
  homeDeliveryConflictItems?: readonly CartEntry[];
  selfPickConflictItems?: readonly CartEntry[];
  hKEStorePickConflictItems?: readonly CartEntry[];
  outOfStockEntries?: readonly CartEntry[];
  insufficientEntries?: readonly CartEntry[];
}

const CHECKOUT = '/cart/checkout';
const TIMEOUT = 60_000;

interface Till {
  path: string;
  /** Query parameters in addition to the common ones. */
  query?: Readonly<Record<string, string | undefined>>;
  /** Payment data, which most payment methods require. */
  body?: object;
  isForm?: boolean;
}

function tillOf({ payMode, paymentInfoData, promotionSegmentCode, sixDigit }: PayUrlRequest): Till | undefined {
  const checkoutUrl = (name: string) => `${EnvConfig.HybrisSchema}${CHECKOUT}/${name}`;
  const promotionParams = (paymentMethodCode: string) => ({ paymentMethodCode, promotionSegmentCode });
  const withType = (tokenType: string) => ({ ...paymentInfoData, tokenType });
  // Read on each call because the shop can configure this code. Its entry stands near the end of
  // the table, so a configured code that contains an earlier name, such as "Visa", would be sent
  // to that entry instead.
  const cardCode = PaymentModeConfig.visaMasterPaymentCode();
  // Shared by two entries: "CreditCardFullAmex" contains no "tns" and is found through
  // "CardFullAmex".
  const tns = { path: checkoutUrl('TNS'), query: { paymentMethodCode: 'CreditCardFullAmex' }, isForm: true };
  // For the card networks reported by Apple Pay. The payment data ends up one level deeper than
  // for the other methods, as `paymentInfoData.encryptedPaymentData`.
  const cyberSource = { path: checkoutUrl('CyberSource'), body: { encryptedPaymentData: paymentInfoData } };
  // The first entry whose name occurs in `payMode` is used.
  const tills: readonly (readonly [name: RegExp | string, till: Till])[] = [
    [/alipay/i, { path: checkoutUrl('DirectAlipay'), body: paymentInfoData, isForm: true }],
    [/unionpay/i, { path: checkoutUrl('UnionPay'), isForm: true }],
    [/tns/i, tns],
    [/cod/i, { path: checkoutUrl('COD'), body: paymentInfoData, isForm: true }],
    [
      'Wirecard',
      { path: checkoutUrl('Wirecard'), query: promotionParams('CreditCardFullWirecard'), body: withType('Wirecard') },
    ],
    ['CardFullAmex', tns],
    ['Visa', cyberSource],
    ['MasterCard', cyberSource],
    [
      'CreditCardFulleNETS2',
      {
        path: `${CHECKOUT}/eNets2`,
        query: { cardPrefix: sixDigit, ...promotionParams('CreditCardFulleNETS2') },
        body: { ...paymentInfoData },
      },
    ],
    [
      cardCode,
      { path: `${CHECKOUT}/MPGS`, query: { isMobile: 'true', ...promotionParams(cardCode) }, body: withType('MPGS') },
    ],
    [
      'Octopus',
      { path: `${CHECKOUT}/Octopus`, query: { kindReminder: 'Y', ...promotionParams('Octopus') }, isForm: true },
    ],
  ];
  // Strings must occur with the same upper and lower case, while the patterns ignore it: "ALIPAY"
  // finds its entry, but "visa" does not match "Visa". The result is undefined if nothing matches.
  return tills.find(([name]) => (typeof name === 'string' ? payMode.includes(name) : name.test(payMode)))?.[1];
}

/** Creates an order on the older platform, which responds with the URL of its payment page. */
export async function getPayUrl(request: PayUrlRequest): Promise<PayUrlAnswer> {
  const tillFields = tillOf(request);
  if (!tillFields) throw { message: '' } satisfies ApiError;
  const common = { kindReminder: 'N', invoice: 'Y', wineCheck: request.ageRestriction ? 'Y' : 'N' };
  // The entry's parameters are spread last so that they can override the common ones: Octopus
  // turns `kindReminder` from N into Y. Parameters without a value, such as a missing
  // `promotionSegmentCode`, are left out.
  const query = Object.entries({ ...common, ...tillFields.query })
    .flatMap(([name, value]) => (value ? [`${name}=${encodeURIComponent(value)}`] : []))
    .join('&');
  const params = { paymentInfoData: tillFields.body, $config: { timeout: TIMEOUT, action: 'getPayUrl' } };
  const send = tillFields.isForm ? MemberClient.post<PayUrlAnswer> : MemberClient.json<PayUrlAnswer>;
  return send(`${tillFields.path}?${query}`, { params });
}
