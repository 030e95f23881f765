/*
 * Checks how cart lines become rows: their order, the split into bought, donated and free items,
 * what is hidden, and which rows are marked as bad. `cartRows` takes lines and options as
 * arguments but reads the shop's settings and the current cart from the app store, so the tests
 * dispatch to a store of their own before they call it. Most expectations compare short texts such
 * as "A 2 gift" instead of whole rows.
 */
import { afterEach, expect, it } from 'vitest';
import type { BuConfig } from '@/services/base/records';
import type { CartEntry, CartValidationError } from '@/services/cart/records';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { cartRows } from './cartRows';

const { store } = createAppStore(reducers, function* () {}, []);
// `cartRows` reaches the store through `AppStore`, so this must run before the first test.
setAppStore(store);
const configure = (config: BuConfig) => store.dispatch(BaseActions.getBuConfigFromCmsSuccess(config));
// Resets only the settings. A test that changes the current cart has to restore it itself.
afterEach(() => void configure({}));

/**
 * `product` comes after the spread, so a test can add stock data to a product without losing its
 * code.
 */
const line = (code: string, entryNumber: number, value: number, more: CartEntry = {}): CartEntry => ({
  entryNumber,
  quantity: 1,
  totalPrice: { value },
  ...more,
  product: { code, ...more.product },
});
/**
 * `filter(Boolean)` drops the missing gift mark, but it would drop a quantity of 0 too.
 */
const shown = (lines: CartEntry[], options?: Parameters<typeof cartRows>[1]) =>
  cartRows(lines, options).map(({ line: { product }, quantity, isGift }) =>
    [product?.code, quantity, isGift && 'gift'].filter(Boolean).join(' '),
  );
const error = (msgCode: string, args: Record<string, string | number>): CartValidationError => ({
  msgCode,
  msgArgs: { entry: Object.entries(args).map(([key, value]) => ({ key, value })) },
});

it('shows the newest line first, and a gift below the product that it comes with', () => {
  expect(shown([line('A', 3, 0), line('B', 2, 5), line('C', 1, 5)])).toEqual(['B 1', 'A 1 gift', 'C 1']);
  // Gifts are swapped downwards from the bottom up: A, B, C becomes A, C, B and then C, A, B. Both
  // gifts end up below C in their old order.
  expect(shown([line('A', 3, 0), line('B', 2, 0), line('C', 1, 5)])).toEqual(['C 1', 'A 1 gift', 'B 1 gift']);
  // The bought line of a product and its gift are two rows.
  const keys = cartRows([line('A', 1, 5), line('A', 2, 0)]).map(({ key }) => key);
  expect(new Set(keys).size).toBe(2);
});

it('counts bought, donated and free items separately', () => {
  const both = line('A', 0, 12, { quantity: 5, purchasedQuantity: 3, donationQuantity: 2 });
  expect([shown([both]), shown([both], { isFA: true })]).toEqual([['A 3'], ['A 2']]);
  const withFreebies = [line('A', 0, 12, { quantity: 5, userAddedQuantity: 3, autoAddedQuantity: 2 })];
  expect(shown(withFreebies)).toEqual(['A 5']);
  configure({ CHECKOUT: { ENABLE_FREEBIE_QUANTITY: true } });
  expect(shown(withFreebies)).toEqual(['A 2 gift', 'A 3']);
  // The 7 items are 3 chosen, 2 free and 2 donated; the 5 purchased ones include the free ones.
  // The donation row shows no gift, because the bought group already does.
  const all = { ...both, quantity: 7, purchasedQuantity: 5, userAddedQuantity: 3, autoAddedQuantity: 2 };
  expect([shown([all]), shown([all], { isFA: true })]).toEqual([['A 2 gift', 'A 3'], ['A 2']]);
  // Gifts can have their own section.
  const config = { ENABLE_SHOPPING_CART_FREE_GIFT_SECTION: true, ENABLE_CCS_LAYOUT: true };
  configure({ CHECKOUT: { ENABLE_FREEBIE_QUANTITY: true }, config });
  // No item of B was chosen by the shopper, so its only row would be the gift, which the section
  // hides.
  const onlyFree = line('B', 1, 0, { quantity: 1, userAddedQuantity: 0, autoAddedQuantity: 1 });
  expect(shown([...withFreebies, onlyFree])).toEqual(['A 3']);
  configure({ config });
  const free = [line('gift', 1, 0, { isGwp: true }), line('free by an offer', 0, 0)];
  expect(shown(free)).toEqual(['free by an offer 1']);
  // The cart without delivery times has no such section.
  configure({ config: { ...config, ENABLE_CCS_LAYOUT: false } });
  expect(shown(free)).toEqual(['free by an offer 1 gift', 'gift 1 gift']);
});

it('shows each item of an order once, whichever way the cart counts free items', () => {
  const ordered = [line('A', 0, 12, { quantity: 5, userAddedQuantity: 3, autoAddedQuantity: 2 })];
  for (const ENABLE_FREEBIE_QUANTITY of [true, false]) {
    configure({ CHECKOUT: { ENABLE_FREEBIE_QUANTITY } });
    expect(shown(ordered, { isOrdered: true })).toEqual(['A 5']);
    configure({ CHECKOUT: { ENABLE_FREEBIE_QUANTITY }, config: { ENABLE_SHOPPING_CART_FREE_GIFT_SECTION: true } });
    // For an order, the gift section's flag splits off the free items but never hides them, so 2
    // and 3 add up to the 5 ordered.
    expect(shown(ordered, { isOrdered: true })).toEqual(['A 2 gift', 'A 3']);
  }
});

it('shows a gift of the express cart, unless its section for free gifts does', () => {
  const config = { ENABLE_SHOPPING_CART_FREE_GIFT_SECTION: true };
  configure({ config });
  const gwpPrintMessages = [{ gwpMessageEntity: { product: { code: 'chosen' } } }];
  // The express cart has the section even without the layout for delivery times, but it hides only
  // gifts listed in these messages.
  store.dispatch(CartActions.setCurrentCart({ cartUsage: 'EXPRESS', gwpPrintMessages }));
  const gifts = ['chosen', 'comes with a product'].map((code) => line(code, 0, 0, { isGwp: true }));
  expect(shown(gifts)).toEqual(['comes with a product 1 gift']);
  configure({ CHECKOUT: { ENABLE_FREEBIE_QUANTITY: true }, config });
  expect(shown([line('A', 0, 12, { userAddedQuantity: 3, autoAddedQuantity: 2 })])).toEqual(['A 2 gift', 'A 3']);
  // The line is free, yet it isn't treated as a gift while there is a section. With no chosen
  // items, only its gift row is left.
  expect(shown([line('A', 0, 0, { userAddedQuantity: 0, autoAddedQuantity: 2 })])).toEqual(['A 2 gift']);
  // Otherwise later tests would still run with an express cart.
  store.dispatch(CartActions.setCurrentCart({}));
});

it('hides removed and moved lines at once, but no other line of the same product', () => {
  const lines = [line('A', 2, 5), line('A', 1, 0), line('B', 0, 5, { donationQuantity: 1, purchasedQuantity: 2 })];
  const edit = (entry: number, productCode: string) => ({ entry, productCode, qty: 0 });
  expect(shown(lines, { editingQuantity: [{ ...edit(2, 'A'), deleteTime: 1 }] })).toEqual(['B 2', 'A 1 gift']);
  expect(shown(lines, { editingQuantity: [{ ...edit(0, 'B'), moveToWishlistTime: 1 }] })).toHaveLength(2);
  // An edit counts only in its own group: the bought rows remain three, while the donation rows
  // lose B.
  const given = { editingQuantity: [{ ...edit(0, 'B'), isFA: true, qty: 2, donationQty: 0, donationDeleteTime: 1 }] };
  expect([shown(lines, given), shown(lines, { ...given, isFA: true })].map(({ length }) => length)).toEqual([3, 2]);
});

it('marks lines that cannot be bought as they are, in one frame with their marked neighbours', () => {
  const lines = [
    line('gone', 5, 5, { product: { stock: { stockLevel: 0 } } }),
    line('short', 4, 5),
    line('fine', 3, 5),
    line('far', 2, 5),
    line('gift', 1, 0),
  ];
  // Entry numbers can be text or numbers. The last error names no line and must mark none.
  const validateCartResponse = [
    error('E110023', { entryNumber: '4', availableAmount: 2 }),
    error('E110023', { entryNumber: 1, availableAmount: 0 }),
    error('E110028', { entryNumber: 2, productCode: 'far' }),
    error('E110028', {}),
  ];
  const marks = cartRows(lines, { validateCartResponse }).map((row) => [
    row.line.product?.code,
    row.problem,
    [row.beginsBad && 'begins', row.isBad && 'bad', row.endsBad && 'ends'].filter(Boolean).join(' '),
  ]);
  // "gone" and "short" are neighbours and share a frame, while "far" has its own. The gift gets an
  // explanation but no frame, because it costs nothing.
  expect(marks).toEqual([
    ['gone', undefined, 'begins bad'],
    ['short', 'cart$.insufficientStockLine', 'bad ends'],
    ['fine', undefined, ''],
    ['far', 'cart$.unavailableMethod', 'begins bad ends'],
    ['gift', 'cart$.insufficientStockLine', ''],
  ]);
});

it('marks the product that was found to be sold out, even if its line has moved since', () => {
  // Entry 2 is now "fine", so the product code has to decide, not the entry number.
  const validateCartResponse = [error('E110001', { entryNumber: 2, productCode: 'gone' })];
  const rows = cartRows([line('gone', 1, 5), line('fine', 2, 5)], { validateCartResponse });
  expect(rows.map(({ line: { product }, outOfStock }) => [product?.code, outOfStock])).toEqual([
    ['fine', false],
    ['gone', true],
  ]);
});
