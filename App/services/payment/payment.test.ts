/*
 * Checks the URLs that payment calls produce and the parsing of URL parameters. The order test
 * lets the request reach the sandbox and reads the URL recorded there, while the payment mode test
 * puts a spy in place of the client's method and reads its first argument. Spies are removed after
 * each test so that they don't affect the next one.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { parseUrlParams } from '@/utils/links/parseUrlParams';
import '@/store';
import { openSandbox } from '../../../tests/sandbox';
import { ApiClient } from '../http/ApiClient';
import { PaymentApi, type OrderPayload } from './PaymentApi';
import { getPayUrl } from './payUrl';

const shop = openSandbox();
afterEach(() => void vi.restoreAllMocks());

it.each<[OrderPayload, Record<string, string>]>([
  [{}, {}],
  [{ lang: 'EN', curr: 'HKD', needRecycle: false }, { lang: 'en_hk' }],
  [
    { maskedCardNo: '411111******1111', lang: 'ZT', curr: 'HKD' },
    { maskedCardNo: '411111******1111', lang: 'zh_hk', curr: 'HKD' },
  ],
  [
    { shopbackid: 'lang&amountToPay=1', amountToPay: { value: 0 } },
    { amountToPay: '0', shopback: 'lang&amountToPay=1' },
  ],
])('places an order with the query parameters for %j', async (payload, expected) => {
  // Drops the requests of earlier cases, so that index 0 below is the request of this case.
  shop.requests.length = 0;
  // A rejection is ignored, for example from `requireOrder`, because only the recorded URL matters
  // here.
  await PaymentApi.placeOrderCheckout('7', { payload }).catch(() => undefined);
  const query = new URL(shop.requests[0]?.url ?? '').searchParams;
  // Compares the whole query, so a parameter that should have been left out, such as
  // `needRecycle`, also fails the test.
  expect(Object.fromEntries(query)).toEqual({ cartId: '7', fields: 'CHECKOUT_PAYMENTGATEWAY', ...expected });
});

it.each([
  ['CreditCardFullMPGS', 'json', '/cart/checkout/MPGS', 'isMobile=true&paymentMethodCode=CreditCardFullMPGS'],
  ['CreditCardFullAmex', 'post', '/cart/checkout/TNS', 'paymentMethodCode=CreditCardFullAmex'],
  ['Visa', 'json', '/cart/checkout/CyberSource', ''],
  ['Octopus', 'post', '/cart/checkout/Octopus', 'paymentMethodCode=Octopus'],
] as const)('sends a %s payment as %s to %s', async (payMode, method, path, query) => {
  const send = vi.spyOn(ApiClient, method).mockResolvedValue({ status: 'SUCCESS' });
  await getPayUrl({ payMode, ageRestriction: true });
  const reminder = payMode === 'Octopus' ? 'Y' : 'N';
  // `filter(Boolean)` removes the empty extra query of the Visa case, which would otherwise leave
  // a trailing "&". The comparison is by string, so the order of the parameters counts.
  const expected = [`kindReminder=${reminder}&invoice=Y&wineCheck=Y`, query].filter(Boolean).join('&');
  expect(send.mock.lastCall?.[0]).toBe(`${path}?${expected}`);
});

// An empty value is expected to read as undefined, like a missing parameter. In `a=b=c`, the last
// "=" separates the name from the value.
it.each([
  ['https://a.example/?a=1&errorCode=E110019', 'errorCode', 'E110019'],
  ['https://a.example/?errorCode=', 'errorCode', undefined],
  ['https://a.example/?a=b=c', 'a=b', 'c'],
  ['https://a.example/', 'a', undefined],
])('parses the URL %s for the parameter %s', (url, name, value) => expect(parseUrlParams(url, name)).toBe(value));
