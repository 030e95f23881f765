/*
 * Runs whole payments against the sandbox: places an order, submits the payment page with a card,
 * and reads back what became of the order and the cart. A new sandbox and cart are created before
 * each test, so a cart that one test pays for can't affect the next. The helpers are assigned in
 * that setup because they share its member, who is identified by a bearer token or by a device.
 */
import { beforeEach, expect, it } from 'vitest';
import { K7_SCHEMA } from '../../App/config/schemas';
import { createSandbox } from '../app';

const USER = `${K7_SCHEMA}/users/current`;
const MILK = '301000';
interface Answer {
  code: string;
  guid: string;
  displayCode: string;
  paymentUrl: string;
  entries: { quantity: number }[];
  amountToPay: { formattedValue: string };
  errors?: { msgCode: string }[];
}
let send: (method: string, path: string, body?: object) => Promise<Answer>;
let cart: Answer;
let orderAtTill: () => Promise<{ status: string; orderNo: string; url: string }>;
let page: (path: string, form?: Record<string, string>) => Promise<Response>;

beforeEach(async () => {
  const { commerce, members } = createSandbox();
  const Authorization = `bearer ${members.issue(members.members[0]).access_token}`;
  send = async (method, path, body) => {
    const headers = { Authorization, 'Content-Type': 'application/json' };
    return (
      await commerce.request(USER + path, { method, headers, body: body && JSON.stringify(body) })
    ).json() as Promise<Answer>;
  };
  // The older route knows the member by this device token, not by the bearer token that send
  // passes.
  const device = members.registerDevice(members.members[0]?.profile.loyaltyInformation.memberNumber);
  orderAtTill = async () => {
    const request = { method: 'POST', headers: { 'X-Session-Token': device } };
    return (await commerce.request(`${K7_SCHEMA}/cart/checkout/UnionPay`, request)).json() as ReturnType<
      typeof orderAtTill
    >;
  };
  page = async (path, form) => commerce.request(path, form && { method: 'POST', body: new URLSearchParams(form) });
  cart = await send('POST', '/carts', {});
  await send('POST', `/carts/${cart.code}/entries`, { product: { code: MILK }, quantity: 2 });
  await send('PUT', `/carts/${cart.code}/paymentmodes`, { payMode: 'CreditCardFulleNETS2' });
});
const order = (query = '') => send('POST', `/orders?cartId=${cart.code}${query}`);

it('takes one payment for an order of the older platform, whose payment page is opened by a POST', async () => {
  const { status, orderNo, url } = await orderAtTill();
  expect(status).toBe('SUCCESS');
  // Redirects are not followed here, so each Location is opened by hand: from the till to the
  // payment page, then to the result.
  const bank = (await page(url, { vpn_Locale: 'zt' })).headers.get('Location') ?? '';
  const end = (await page(bank, { card: '4111 1111 1111 1111', outcome: 'pay' })).headers.get('Location');
  expect(end).toContain(`/paymentSubmit?status=success&orderId=${orderNo}`);
  // The ordered products have left the cart, so a second checkout finds nothing to charge.
  expect((await orderAtTill()).status).toBe('FAIL');
});

// The spaces in the first number are removed before it is looked up. The last number is not a
// listed card, so it counts as refused.
it.each([
  ['4111 1111 1111 1111', 303, true],
  ['4000000000000002', 303, false],
  ['4000000000000069', 504, false],
  ['4000000000000101', 200, true],
  ['1', 303, false],
])('handles a payment with the card %s', async (card, status, isPaid) => {
  const { paymentUrl, displayCode, amountToPay } = await order();
  expect(await (await page(paymentUrl)).text()).toContain(amountToPay.formattedValue);
  expect((await page(paymentUrl, { card, outcome: 'pay' })).status).toBe(status);
  // A 303 follows a refusal as well as a payment, so only the order itself tells them apart. It is
  // still found by the guid of the old cart.
  const known = await send('GET', `/orders/${cart.guid}?fields=CHECKOUT_PAYMENTGATEWAY`);
  expect([known.displayCode, known.paymentUrl.includes('orderConfirmation')]).toEqual([displayCode, isPaid]);
  // A paid cart no longer exists.
  expect((await send('GET', `/carts/${cart.code}`)).errors?.[0]?.msgCode).toBe(isPaid ? 'E111033' : undefined);
});

it.each([
  ['&deliverySlotId=gone', 'E119002'],
  ['&amountToPay=1', 'E111037'],
])('refuses an order with %s', async (query, msgCode) => {
  expect((await order(query)).errors).toMatchObject([{ msgCode }]);
});
