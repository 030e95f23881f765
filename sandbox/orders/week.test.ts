import { expect, it } from 'vitest';
import { EnvConfig } from '../../App/config/EnvConfig';
import { APP_SCHEMA, K7_SCHEMA } from '../../App/config/schemas';
import { CryptoUtils } from '../../App/utils/CryptoUtils';
import settings from '../../settings.json';
import { createSandbox } from '../app';
import { DAY, localTime } from '../clock';

interface Money {
  value: number;
}
interface Goods {
  code: string;
}
interface Cart {
  code: string;
  amountToPay: Money;
  subTotal: Money;
  rewardLoyaltyPoints: number;
  deliveryMode: Goods;
  deliveryAddress: { id: string } | null;
  pickupStore: { name: string } | null;
}
interface Order extends Cart {
  properStatus: string;
  displayCode: string;
  placed: string;
  entries: { product: Goods }[];
  paymentUrl: string;
}
interface Receipt {
  salesAmount: Money;
  orders: Goods[];
}
interface Transaction {
  basePoint: number;
  redeemPoint: number;
  paymentAmount: Money;
}
interface Points {
  overallPointsBalance: number;
  entries: { expirationDate: string; pointsBalance: number }[];
}
interface EVoucher {
  type: string;
  voucherCode: string;
  value: number;
}
const key = settings.recommendationKey.test;
const DONE = ['Completed', 'Collected'];
/** The date fields of an order's steps, in chronological order. */
const STEPS = ['placed', 'extractTime', 'shippedDate', 'readyForPickUpDate', 'completeDate'] as const;
const datesOf = (order: Order) =>
  STEPS.flatMap((field) => (order as unknown as Record<string, string | undefined>)[field] ?? []);
const codesOf = (goods: readonly Goods[]) => [...new Set(goods.map(({ code }) => code.replace('BP_', '')))].toSorted();
const sorted = (amounts: readonly number[]) => amounts.toSorted((a, b) => a - b);

type Request = Omit<RequestInit, 'headers'> & { headers?: Record<string, string> };
let shop = createSandbox();
let time = '';
let headers: Record<string, string> = {};
const visit = (host: 'app' | 'commerce', path: string, init: Request = {}) =>
  shop[host].request(path, { ...init, headers: { ...headers, Cookie: `sandbox-time=${time}`, ...init.headers } });
async function request<Answer>(method: string, path: string, body?: object) {
  const json = { 'Content-Type': 'application/json' };
  const answer = await visit('commerce', K7_SCHEMA + path, {
    method,
    headers: json,
    body: body && JSON.stringify(body),
  });
  return (await answer.json()) as Answer;
}
const requestAsMember = <Answer>(method: string, path: string, body?: object) =>
  request<Answer>(method, `/users/current${path}`, body);

async function logIn(name: string) {
  const member = shop.members.signIn(name, 'Larch2026');
  const { memberNumber = '', cardNumber } = member?.profile.loyaltyInformation ?? {};
  headers = { Authorization: `bearer ${shop.members.issue(member).access_token}`, 'X-Session-Identical': memberNumber };
  return { memberNumber, cardNumber };
}

async function messages() {
  const { encrypted, iv } = CryptoUtils.encrypt(CryptoUtils.convertToJSON({ page: 0, size: 100 }));
  const request = { method: 'POST', headers: { 'X-Content-IV': iv }, body: encrypted };
  const { data } = (await (await visit('app', `${APP_SCHEMA}/news/list`, request)).json()) as {
    data: { msgType?: string; langingRefVal: string }[];
  };
  return data.filter(({ msgType }) => msgType === 'ORDER').map(({ langingRefVal }) => langingRefVal);
}

/** Recommendations that are based on the member's purchases. */
async function recommendedFor(memberNumber: string) {
  const request = { method: 'POST', headers: { apikey: key }, body: JSON.stringify({ memberNumber }) };
  const answer = await visit('app', '/ai/v3/personalizedProductRecommendation/orderHistory/zuvar', request);
  return ((await answer.json()) as { recommends: string[] }).recommends;
}

let before: readonly Order[] = [];
/** Checks that all data about the member's purchases is consistent, and that it still matches the previous check. */
async function checkConsistency() {
  const { orders } = await requestAsMember<{ orders: Order[] }>('GET', '/orders');
  const { orderHistory: receipts } = await requestAsMember<{ orderHistory: Receipt[] }>(
    'GET',
    '/storeOrders?endDate=9',
  );
  const inStores = receipts.flatMap((receipt) => receipt.orders);
  const goodsOf = (some: readonly Order[]) =>
    codesOf([...some.flatMap(({ entries }) => entries.map(({ product }) => product)), ...inStores]);

  const { products } = await requestAsMember<{ products: Goods[] }>('GET', '/buyItAgain?pageSize=100');
  expect(codesOf(products)).toEqual(goodsOf(orders));
  const { reviews } = await request<{ reviews: { product: Goods }[] }>('GET', '/reviews?pageSize=100');
  const done = orders.filter(({ properStatus }) => DONE.includes(properStatus));
  expect(codesOf(reviews.map(({ product }) => product))).toEqual(goodsOf(done));
  expect(await messages()).toEqual(expect.arrayContaining(done.map(({ displayCode }) => displayCode)));

  const { entries } = await requestAsMember<{ entries: Transaction[] }>('GET', '/memberPointTransactions');
  const paid = [...orders.map(({ amountToPay }) => amountToPay), ...receipts.map(({ salesAmount }) => salesAmount)];
  expect(sorted(entries.map(({ paymentAmount }) => paymentAmount.value))).toEqual(
    sorted(paid.map(({ value }) => value)),
  );
  const { loyaltyInformation } = await requestAsMember<{ loyaltyInformation: { pointsBalance: number } }>(
    'GET',
    '/memberPointBalance',
  );
  expect(entries.reduce((sum, { basePoint, redeemPoint }) => sum + basePoint - redeemPoint, 0)).toBe(
    loyaltyInformation.pointsBalance,
  );

  for (const order of orders) {
    const dates = datesOf(order);
    expect(dates).toEqual(dates.toSorted());
    const known = before.find(({ code }) => code === order.code);
    if (known)
      expect([order.amountToPay, dates.slice(0, datesOf(known).length)]).toEqual([known.amountToPay, datesOf(known)]);
  }
  before = orders;
  return { orders, receipts, points: loyaltyInformation.pointsBalance };
}

/** Fills the member's cart, sets its delivery details, places the order and pays. */
async function buy(
  cartUsage: string,
  goods: Record<string, number>,
  changes: readonly [path: string, body: object][] = [],
) {
  const { carts } = await requestAsMember<{ carts?: Cart[] }>('GET', `/carts?cartUsages=${cartUsage}`);
  const { code } = carts?.[0] ?? (await requestAsMember<Cart>('POST', '/carts', { cartUsage }));
  const cart = `/carts/${code}`;
  for (const [product, quantity] of Object.entries(goods))
    await requestAsMember('POST', `${cart}/entries`, { product: { code: product }, quantity });
  for (const [path, body] of [...changes, ['/paymentmodes', { payMode: 'CreditCardFulleNETS2' }] as const])
    await requestAsMember('PUT', cart + path, body);
  const filled = await requestAsMember<Cart>('GET', cart);
  const order = await requestAsMember<Order>('POST', `/orders?cartId=${code}&amountToPay=${filled.amountToPay.value}`);
  if (!order.paymentUrl) throw new Error(JSON.stringify(order));
  await visit('commerce', order.paymentUrl, { method: 'POST', body: new URLSearchParams({ outcome: 'pay' }) });
  const next = await requestAsMember<{ carts?: Cart[] }>('GET', `/carts?cartUsages=${cartUsage}`);
  return { order, filled, next: next.carts?.[0] };
}

/** Scans products in a store and pays for them. Returns the amount that was charged. */
async function scan(memberNumber: string, codes: readonly string[]) {
  const sag = async (method: string, path: string, fields: object) =>
    visit('app', `/SAG/${path}?${new URLSearchParams({ ...fields })}`, { method });
  const { token } = (await (
    await sag('GET', 'User/CreateToken', { appKey: EnvConfig.APP_KEY, memberNumber })
  ).json()) as { token: string };
  await sag('GET', 'sng/index.html', { storeid: '101', token });
  for (const code of codes) await sag('POST', 'Basket/Add', { token, code });
  const page = await (await sag('GET', 'sng/basket.html', { token })).text();
  const { params } = (await (await sag('POST', 'Basket/Pay', { token })).json()) as {
    params: { key: string; value: string }[];
  };
  const basket = params.find(({ key }) => key === 'basket')?.value ?? '';
  await visit('app', '/SAG/Payment/CreditCardNotify', { method: 'POST', body: new URLSearchParams({ basket }) });
  return Number(/amount=([\d.]+)/.exec(page)?.[1]);
}

it('has consistent data about a new member’s purchases for a week', async () => {
  time = '2027-03-01T09:00';
  const registerForm = { email: 'Ho.Ka.Yan@larchmart.example', pwd: 'Larch2026', firstName: 'Ka Yan', lastName: 'Ho' };
  await request('POST', '/customers/register', { registerForm });
  const { memberNumber, cardNumber } = await logIn('ho.ka.yan@larchmart.example');
  expect(cardNumber).not.toBe('');
  expect(await checkConsistency()).toEqual({ orders: [], receipts: [], points: 0 });
  expect(await recommendedFor(memberNumber)).toEqual([]);

  const eVouchers = async () => {
    const { vouchers } = await requestAsMember<{ vouchers: EVoucher[] }>('GET', '/couponsVouchers');
    return vouchers.filter(({ type }) => type === 'VOUCHER');
  };
  expect(await eVouchers()).toEqual([]);
  const form = await request('GET', '/forms/mobileAccountCreateDeliveryAddressForm');
  expect(JSON.stringify(form)).toContain('"defaultValue":"Ka Yan"');
  const address = (district: string) =>
    requestAsMember<{ id: string }>('POST', '/addresses', { area: 'KLN', district });
  const [home, office] = [await address('KLNCITY'), await address('EAST')];
  const first = await buy('STANDARD', { 301000: 3, 102001: 20 }, [['/addresses/delivery', { addressId: home.id }]]);
  expect(await checkConsistency()).toMatchObject({ orders: [{}], points: first.filled.rewardLoyaltyPoints });

  // Collected at a store that has been open for hours.
  time = '2027-03-03T14:00';
  const pickUp = { deliveryModeId: 'PickupExpressDelivery-zuvar', storeId: 'LM101' };
  const second = await buy('STANDARD', { 201900: 2, 1401401: 1 }, [['/deliverymode', pickUp]]);
  expect(second.next).toMatchObject({ deliveryMode: { code: pickUp.deliveryModeId }, pickupStore: { name: 'LM101' } });
  expect((await checkConsistency()).orders.map(({ properStatus }) => properStatus)).toEqual([
    'Processing',
    'Completed',
  ]);

  time = '2027-03-04T18:00';
  const third = await buy('EXPRESS', { 902600: 2 }, [
    ['/deliverymode', { deliveryModeId: 'HomeExpressDelivery-zuvar' }],
    ['/addresses/delivery', { addressId: office.id }],
  ]);
  expect(third.next).toMatchObject({
    deliveryMode: { code: 'HomeExpressDelivery-zuvar' },
    deliveryAddress: { id: office.id },
  });
  await checkConsistency();
  expect(await recommendedFor(memberNumber)).not.toEqual([]);

  time = '2027-03-05T12:00';
  const amount = await scan(memberNumber, ['301000', '301000', '102500']);
  expect((await checkConsistency()).receipts).toMatchObject([{ salesAmount: { value: amount } }]);

  // Repeats the first order, and pays part of it with points and with the e-voucher from the second one.
  time = '2027-03-06T10:00';
  const [{ voucherCode, value } = { voucherCode: '', value: 0 }] = await eVouchers();
  expect(value).toBe(100);
  await requestAsMember('POST', `/carts/${second.next?.code}/vouchers`, { code: voucherCode });
  const { filled } = await buy('STANDARD', { 102001: 20 }, [['/points', { amount: '1' }]]);
  expect(filled.amountToPay.value).toBe(filled.subTotal.value - value - 1);
  expect(await eVouchers()).toMatchObject([{ voucherCode, status: 'REDEEMED' }]);
  const { orders } = await checkConsistency();
  expect(orders.map(({ properStatus }) => properStatus)).toEqual(['Processing', 'Completed', 'Collected', 'Completed']);
});

it('expires coupons and points on the announced dates', async () => {
  time = '';
  await logIn('chan.siu.man@larchmart.example');
  const coupons = () => requestAsMember<{ vouchers: { endDate: string; status: string }[] }>('GET', '/couponsVouchers');
  const points = () => requestAsMember<{ pointBalanceInformation: Points }>('GET', '/memberPointBalance');
  const [{ vouchers }, { pointBalanceInformation }] = [await coupons(), await points()];
  const later = localTime(Date.now() + 5 * DAY);
  time = later.slice(0, 16);
  const ended = vouchers.map((one) => (one.endDate < later ? { ...one, status: 'EXPIRED' } : one));
  expect(ended).not.toEqual(vouchers);
  expect((await coupons()).vouchers.map(({ endDate, status }) => ({ endDate, status }))).toEqual(
    ended.map(({ endDate, status }) => ({ endDate, status })),
  );
  expect(await points()).toMatchObject({ pointBalanceInformation });

  const { entries, overallPointsBalance } = pointBalanceInformation;
  const [first, last] = entries.toSorted((a, b) => a.expirationDate.localeCompare(b.expirationDate));
  time = localTime(Date.parse(first!.expirationDate) + DAY).slice(0, 16);
  expect(await points()).toMatchObject({
    pointBalanceInformation: { entries: [last], overallPointsBalance: overallPointsBalance - first!.pointsBalance },
  });
});

it('refunds less than the order has cost, and only after its delivery', async () => {
  time = '2027-03-01T09:00';
  await logIn('tse.mei.ling@larchmart.example');
  const order = await requestAsMember<Order & { returnRequests: { trimmedCode: string }[] }>('GET', '/orders/91000012');
  for (const { trimmedCode } of order.returnRequests) {
    const path = `/return/reviewReturnRequest/${trimmedCode}`;
    const { totalRefund, creationTime } = await requestAsMember<{ totalRefund: Money; creationTime: string }>(
      'GET',
      path,
    );
    expect(totalRefund.value).toBeLessThan(order.amountToPay.value);
    expect(creationTime > String(datesOf(order).at(-1))).toBe(true);
  }
});

it('forgets a member who has deleted their account, and lets them sign up again', async () => {
  const email = 'tse.mei.ling@larchmart.example';
  // In a new sandbox, the earlier orders have not been created yet.
  shop = createSandbox();
  await logIn(email);
  await requestAsMember('DELETE', '');
  headers = {};
  await request('POST', '/customers/register', { registerForm: { email, pwd: 'Larch2026' } });
  await logIn(email);
  expect(await checkConsistency()).toEqual({ orders: [], receipts: [], points: 0 });
  expect(await request('GET', '/wishlist/wishlists')).toEqual({ wishlists: [] });
});
