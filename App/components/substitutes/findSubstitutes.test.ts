/*
 * Checks `findSubstitutes` with the sandbox as the backend and the app's real store. Each test
 * starts with `goShopping`, and the test of the limit replaces only the search, so its recommended
 * codes still have to come from the sandbox.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { findSubstitutes } from './findSubstitutes';

const APPLES = 'BP_101200';
const shop = openSandbox();
beforeEach(async () => {
  await goShopping(shop);
});

it('finds substitutes for a sold-out product', async () => {
  const found = await findSubstitutes(APPLES);
  expect(found.length).toBeGreaterThan(2);
  expect(found.map(({ code }) => code)).not.toContain(APPLES);
});

// The first lookup is the control: it shows that the product is a substitute until a store is
// chosen. The cart is read anew on each call, so the same code then gives another list.
it('suggests nothing that the chosen pick-up store lacks', async () => {
  const codes = async () => (await findSubstitutes('BP_101700')).map(({ code }) => code);
  expect(await codes()).toContain('BP_102200');
  await dispatchAsync((end) => CartActions.setPickUpStore({ storeId: 'LM101', zuduPayCollect: true }, end));
  const inStore = await codes();
  // Without this, an empty list would pass the next check too.
  expect(inStore.length).toBeGreaterThan(0);
  expect(inStore).not.toContain('BP_102200');
});

// Of 14 products, one has no stock and one may not be ordered. The other 12 have no stock record
// and count as available, and the first ten of them, codes 10 to 19, remain.
it('returns at most ten products, only available ones, and reports them', async () => {
  const event = vi.spyOn(FAEventLogger, 'sendGeneralViewItemListEventLog');
  const product = (code: number, more: Product = {}) => ({ code: String(code), ...more });
  const soldOut = [product(1, { stock: { stockLevel: 0 } }), product(2, { zuduMaxOrderQuantity: 0 })];
  const products = [...soldOut, ...Array.from({ length: 12 }, (_, at) => product(10 + at))];
  vi.spyOn(ProductApi, 'searchProductList').mockResolvedValueOnce({ products });
  const found = await findSubstitutes(APPLES);
  expect(found).toEqual(products.slice(2, 12));
  expect(event.mock.lastCall?.[0]).toMatchObject({ item_list_id: 'cart_unavailable_similar product', products: found });
});

it('returns nothing if there are no substitutes or the request fails', async () => {
  expect(await findSubstitutes('BP_9')).toEqual([]);
  shop.failure = 'status=500';
  expect(await findSubstitutes(APPLES)).toEqual([]);
});
