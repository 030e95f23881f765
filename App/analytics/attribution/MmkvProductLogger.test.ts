import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { recorder } from '@/platform/recorder';
import { openFastStore } from '@/platform/storage';
import '@/store';
import { FAClient } from '../client/FAClient';
import type { Product } from '../events/records';
import { createMmkvProductLogger } from './MmkvProductLogger';

const HOUR = 3_600_000;
const NOW = Date.parse('2026-08-05T09:00:00Z');
const storage = openFastStore('lists');
const logger = createMmkvProductLogger(storage);
const shelf = { item_list_id: 'Shelf', item_list_name: 'Shelf' };
const sized = (code: string, contentSizeUnit?: string): Product => ({ code: `BP_${code}`, contentSizeUnit });
const tea = sized('1', '20 Bags');
const storedRecords = () =>
  (JSON.parse(storage.getString('records') ?? '[]') as { product: { item_id: string } }[]).map(
    ({ product }) => product.item_id,
  );
/** The lists to which the last event's items were attributed. */
const creditedLists = () => {
  const params = recorder.list('Firebase Analytics').at(-1)?.details[0] as { items: { item_list_id: string }[] };
  return params.items.map((item) => item.item_list_id);
};

beforeEach(async () => {
  vi.useFakeTimers({ now: NOW });
  storage.delete('records');
  storage.delete('lastClearedTimestamp');
  await FAClient.initUserProperty();
});
afterEach(() => void vi.useRealTimers());

it.each([
  [23, 'shelf'],
  [25, 'nothing'],
])('attributes a product found %i hours ago to the list "%s"', (hours, list) => {
  logger.didSelectProducts(tea, shelf);
  vi.setSystemTime(NOW + hours * HOUR);
  logger.didAddToCartEvent(tea, 1, 0, undefined, true);
  expect(creditedLists()).toEqual([list]);
});

it('attributes products without a list to "others", unless the caller passes one', () => {
  logger.didAddToCartEvent(tea, 1, 0, undefined, true);
  expect(creditedLists()).toEqual(['others']);
  logger.didSelectProducts(tea, shelf);
  logger.didViewProducts(tea, { item_list_id: 'PDP' });
  expect(creditedLists()).toEqual(['pdp']);
  logger.didAddToCartEvent(tea, 1, 0, { item_list_id: 'Cart' }, true, null, true);
  expect(creditedLists()).toEqual(['cart']);
});

it('forgets a product only once all of it has left the cart, together with all others of its size', () => {
  for (const product of [tea, sized('2', '20 Bags'), sized('3', '1 kg'), tea]) logger.didSelectProducts(product, shelf);
  expect(storedRecords()).toEqual(['2', '3', '1']);
  logger.didRemoveProductFromCart(tea, 0, 1, 0, 3);
  expect(storedRecords()).toEqual(['2', '3', '1']);
  logger.didRemoveProductFromCart(tea, 0, 3, 0, 3);
  expect(storedRecords()).toEqual(['3']);
  logger.didPurchaseProducts({ entries: [{ product: { code: '9' } }, { product: {} }] });
  expect(storedRecords()).toEqual(['3']);
  logger.didPurchaseProducts({ entries: [{ product: { code: '3' } }] });
  expect(storedRecords()).toEqual([]);
});

it('uses the same list for all items of an additional order', () => {
  logger.didSelectProducts(tea, shelf);
  logger.didBeginToCheckoutWithProducts({ cartUsage: 'ADDITIONAL_ORDER', entries: [{ product: tea }, {}] });
  expect(creditedLists()).toEqual(['additional', 'additional']);
});

it("reports a purchase even if the device's storage is full", () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const full = { ...storage, set: () => expect.fail('no room') };
  recorder.clear();
  createMmkvProductLogger(full).didPurchaseProducts({ entries: [{ product: tea }] });
  expect(creditedLists()).toEqual(['others']);
});

const record = (hoursAgo: number) => ({ timestamp: NOW - hoursAgo * HOUR, product: { item_id: String(hoursAgo) } });
it.each([
  ['the first cleanup', undefined, [record(26), record(1)], ['1']],
  ['a wrapped list', undefined, { data: [record(26), record(1)] }, ['1']],
  ['a clock that was set back', NOW + HOUR, [record(26)], []],
  ['a recent cleanup', NOW - HOUR, [record(26)], ['26']],
  ['unreadable records', undefined, 'x', []],
])('deletes old records at startup, at most once a day: %s', (_, lastTime, saved, left) => {
  storage.set('records', typeof saved === 'string' ? saved : JSON.stringify(saved));
  if (lastTime) storage.set('lastClearedTimestamp', String(lastTime));
  createMmkvProductLogger(storage).clearMmkvProductOutdatedRecords();
  expect(storedRecords()).toEqual(left);
});
