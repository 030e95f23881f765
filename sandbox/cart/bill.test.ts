import { expect, it } from 'vitest';
import { pricesOf } from '@/components/product/productCardLabel';
import type { CartEntry, CartWsDTO, PriceValue } from '@/services/cart/records';
import type { Product } from '@/services/product/records';
import '@/store';
import { isCC } from '@/utils/cart/modes';
import { getEnjoyedOffers } from '@/utils/cart/offers';
import { getShortshipItemPrice } from '@/utils/cart/orders';
import * as prices from '@/utils/cart/prices';
import { K7_SCHEMA } from '../../App/config/schemas';
import { members } from '../account/data.json';
import { createSandbox } from '../app';
import offers from '../checkout/offers/data.json';
import { createRandomGenerator } from '../damageResponse';
import { stripBpPrefix, products } from '../product/catalogue';
import { noDeals } from '../product/deals';
import { billOf } from './bill';
import { createCarts, deliveryModeOf, type Cart } from './carts';
import data from './data.json';

type Answer = CartWsDTO & { orders?: CartWsDTO[]; carts?: CartWsDTO[]; redemptionInfoProducts?: Together[] };
interface Together {
  redemptionProduct: { code: string };
  salesPrice: number;
  price: number;
}

/** Opens a new shop as a member, or as a guest. */
function enterShop(who?: number) {
  const { members, commerce } = createSandbox();
  const member = who === undefined ? undefined : members.members[who];
  const user = member ? 'current' : 'anonymous';
  const Authorization = `bearer ${members.issue(member).access_token}`;
  const send = async (method: string, path: string, body?: object) => {
    const headers = { Authorization, 'Content-Type': 'application/json' };
    const answer = await commerce.request(K7_SCHEMA + path, { method, headers, body: body && JSON.stringify(body) });
    return (await answer.json()) as Answer;
  };
  const open = async () => {
    const { carts } = await send('GET', `/users/${user}/carts`);
    const { code, guid } = carts?.[0] ?? (await send('POST', `/users/${user}/carts`, {}));
    return `/users/${user}/carts/${member ? code : guid}`;
  };
  return { member, send, open };
}

const valueOf = (price?: PriceValue) => price?.value ?? 0;
const sum = <One>(list: readonly One[] = [], read: (one: One) => number) =>
  list.reduce((total, one) => total + read(one), 0);
/** Parses amounts such as "-HK$1,012.50". */
const parseAmount = (text?: string | number) => Number(String(text).replace(/[^\d.]/g, ''));

/** The crossed-out price on a product's price tag, and the price that the shopper pays for one. */
function tagOf({ product = {}, quantity = 0 }: CartEntry, isMember: boolean, isCollected: boolean) {
  const data: Product = product;
  const isInSale = !isCollected && (data.flashSalePrice?.remainingQuota ?? 0) >= quantity;
  const { flashSalePrice, memberPrice, promoPrice, retailPrice } = pricesOf({ data }, !isInSale);
  const tag = [flashSalePrice, memberPrice, promoPrice, retailPrice].flatMap((price) => price ?? []);
  const [now, before = now] = tag.map((price) => (typeof price === 'object' ? valueOf(price) : Number(price)));
  return { before: before ?? 0, now: memberPrice && !isMember ? before : now };
}

/**
 * The totals of a cart or order that don't add up as the pages show them, each with both results. Sold-out products
 * count in orders only.
 */
function faultsIn(cart: CartWsDTO & { placed?: string }, isMember: boolean) {
  const bought =
    cart.entries?.filter(({ isGwp, product }) => !isGwp && (cart.placed || product?.stock?.stockLevel)) ?? [];
  const paidAmount = ({ purchasedTotalPrice, donationTotalPrice }: CartEntry) =>
    valueOf(purchasedTotalPrice) + valueOf(donationTotalPrice);
  const tag = (line: CartEntry) => tagOf(line, isMember, isCC(cart));
  const fullPrice = (line: CartEntry) => tag(line).before * (line.quantity ?? 0);
  const rest = prices.getSubtotalPrice(cart);
  const missing = parseAmount(getShortshipItemPrice(cart));
  const sums: Record<string, readonly [number, number]> = {
    'price tags': [sum(bought, fullPrice), prices.getUnitPriceTotalPrice(cart)],
    'single pieces': [
      sum(bought, (line) => tag(line).now ?? 0),
      sum(bought, (line) => valueOf(line.basePriceWithDiscount)),
    ],
    'more than the single pieces': [
      sum(bought, (line) => Math.max(0, paidAmount(line) - valueOf(line.basePriceWithDiscount) * (line.quantity ?? 0))),
      0,
    ],
    'offers of lines': [
      sum(bought, (line) => fullPrice(line) - paidAmount(line)),
      sum(bought, (line) => sum(line.appliedPromotions, ({ amount }) => valueOf(amount))),
    ],
    offers: [
      sum(getEnjoyedOffers(cart, 'promotion'), ({ value }) => parseAmount(value)),
      prices.getDiscountValue(cart),
    ],
    saved: [prices.getDiscountValue(cart), Number(prices.getSavedPriceValue(cart))],
    'e-vouchers and points': [
      sum(getEnjoyedOffers(cart, 'eVoucher'), ({ value }) => parseAmount(value)) +
        valueOf(cart.payWithPointsMoneyValue),
      valueOf(cart.cashDiscount),
    ],
    points: [(cart.redeemLoyaltyPoints ?? 0) / offers.pointsPerDollar, valueOf(cart.payWithPointsMoneyValue)],
    lines: [sum(bought, paidAmount), rest + valueOf(cart.orderDiscounts) + valueOf(cart.cashDiscount)],
    total: [
      rest -
        missing -
        prices.getRoundingPrice(cart) +
        sum(prices.getEachDeliveryFee(cart), prices.getEachDeliveryFeeCharge) +
        prices.getSmallOrderFee(cart),
      prices.getAmountToPayValue(cart),
    ],
    'less than nothing': [
      Math.min(
        0,
        prices.getAmountToPayValue(cart),
        ...bought.map(({ donationTotalPrice }) => valueOf(donationTotalPrice)),
      ),
      0,
    ],
  };
  return Object.entries(sums).flatMap(([name, [a, b]]) => (Math.abs(a - b) < 0.005 ? [] : [`${name}: ${a}, ${b}`]));
}

const inStock = products.filter(({ stock, refusal }) => stock && !refusal);

/** Fills a cart at random, with everything that can lower its price, and returns it with the order placed from it. */
async function fillCartAtRandom(seed: number) {
  const random = createRandomGenerator(seed);
  const upTo = (most: number) => Math.floor(random() * (most + 1));
  const pick = <One>(list: readonly One[]) => list[upTo(list.length - 1)] as One;
  const { member, send, open } = enterShop(random() < 0.3 ? undefined : upTo(4));
  const cart = await open();
  for (let lines = upTo(5); lines >= 0; lines--)
    await send('POST', `${cart}/entries`, {
      product: { code: stripBpPrefix(pick(inStock).code) },
      quantity: upTo(7),
      donationQuantity: random() < 0.3 ? upTo(4) : 0,
    });
  const { promoNumber, code } = pick(data.gifts);
  await send('PUT', `${cart}/freegifts/${code}`, { quantity: upTo(1), promoNumber });
  if (random() < 0.3)
    await send('PUT', `${cart}/deliverymode`, { deliveryModeId: pick(data.deliveryModes).code, storeId: 'LM101' });
  for (let codes = upTo(4); codes > 0; codes--)
    await send('POST', `${cart}/vouchers`, { code: pick(offers.coupons).voucherCode });
  if (random() < 0.5) await send('POST', `${cart}/bankoffers/${pick(offers.bankOffers).uid}`);
  if (random() < 0.5) await send('PUT', `${cart}/paymentmodes`, { payMode: 'CreditCardFullMPGS', enroll: true });
  if (random() < 0.5) await send('PUT', `${cart}/points`, { amount: String(upTo(60)) });
  const filled = await send('GET', cart);
  const { code: order } = member ? await send('POST', `/users/current/orders?cartId=${filled.code}`) : {};
  return {
    isMember: Boolean(member),
    filled,
    order: order ? await send('GET', `/users/current/orders/${filled.guid}`) : undefined,
  };
}

// To repeat a failing seed alone: SEED=17 npx vitest run bill
const { SEED, SEEDS = 100 } = process.env;
const seeds = SEED ? [Number(SEED)] : Array.from({ length: Number(SEEDS) }, (_, index) => index + 1);

it('adds up to the cent, in random carts and orders', async () => {
  for (const seed of seeds) {
    const { isMember, filled, order } = await fillCartAtRandom(seed);
    expect(faultsIn(filled, isMember), `Seed ${seed}`).toEqual([]);
    if (!order) continue;
    expect(faultsIn(order, isMember), `Seed ${seed}, ordered`).toEqual([]);
    expect(order.amountToPay).toEqual(filled.amountToPay);
  }
});

it('adds up in earlier orders, even if items were missing', async () => {
  const { send } = enterShop(members.findIndex(({ profile }) => profile.uid.startsWith('tse.mei.ling')));
  const { orders = [] } = await send('GET', '/users/current/orders?pageSize=100');
  expect(orders.length).toBeGreaterThan(0);
  expect(orders.flatMap((order) => faultsIn(order, true).map((fault) => `${order.code}: ${fault}`))).toEqual([]);
});

it.each([
  ['a guest', undefined],
  ['a member', 0],
])('charges the advertised price for products that are cheaper together, for %s', async (_, who) => {
  const { send, open } = enterShop(who);
  const [offer] = (await send('GET', '/redemption?productCode=301000')).redemptionInfoProducts ?? [];
  const cart = await open();
  for (const code of ['301000', stripBpPrefix(offer?.redemptionProduct.code ?? '')])
    await send('POST', `${cart}/entries`, { product: { code }, quantity: 1 });
  const { subTotal, totalPriceWithoutPromotions } = await send('GET', cart);
  expect([offer?.salesPrice, offer?.price]).toEqual([subTotal?.value, totalPriceWithoutPromotions?.value]);
});

/** A member's cart with one product at this price. */
function cartWith(price: number, more: Partial<Cart> = {}) {
  const { members } = createSandbox();
  const owner = members.members[0] && { ...members.members[0], staffAllowance: 100, points: 20_000, expiring: [] };
  const [product] = inStock.filter(({ delivery }) => delivery === 'express');
  if (!product) throw new Error('There is nothing to buy.');
  const plain = { ...product, ...noDeals(price), promotionPrice: undefined, memberPrice: undefined };
  const lines = [{ product: { ...plain, flashSale: undefined }, quantity: 1, donation: 0 }];
  return { ...createCarts([]).open(owner), lines, ...more };
}

it.each([
  [299.9, 0],
  [300, 30],
])('for goods worth HK$%f, a coupon with a minimum of HK$300 takes off HK$%i', (price, amount) =>
  expect(billOf(cartWith(price, { codes: ['BASKET30'] })).due).toBe(price - amount + 60),
);

it.each([
  ['HomeDelivery-zuvar', 60],
  ['HomeExpressDelivery-zuvar', 35],
  ['PickupExpressDelivery-zuvar', 0],
])('%s: applies each offer to the remaining amount, and vouchers and points to the delivery fee too', (mode, fee) => {
  const cart = cartWith(300, {
    mode: deliveryModeOf(mode),
    codes: ['THANKYOU', 'BASKET30'],
    points: 20,
    usesLinkedCard: true,
  });
  const { coupons, bank, staff, price, vouchers, points, due } = billOf({ ...cart, bankOffer: 'harbour30' });
  expect([coupons[0]?.amount, bank.amount, staff, price]).toEqual([30, 30, 12, 228]);
  expect([vouchers[0]?.amount, points, due]).toEqual([25, 20, 228 + fee - 25 - 20]);
});

it('charges the advertised price of a set', async () => {
  const { send, open } = enterShop(undefined);
  const { component = [] } = (await send('GET', '/cms/components?componentIds=hotpot')) as {
    component?: { discountPrice?: string }[];
  };
  const cart = await open();
  await send('POST', `${cart}/bundles/hotpot`);
  const { subTotal, orderDiscounts } = await send('GET', cart);
  expect(component[0]?.discountPrice).toContain((valueOf(subTotal) - valueOf(orderDiscounts)).toFixed(2));
});
