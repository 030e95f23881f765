/*
 * Exercises the paged list of awaited products: removing while pages are still outstanding,
 * ignoring double taps, retrying after a failure and sorting by stock. The first test runs as one
 * story in which each step relies on the counts left by the one before.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { products } from '../../../sandbox/product/catalogue';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { useStockAlertProducts } from './useStockAlertProducts';

const shop = openSandbox();

it('shows each product once, even if some were removed between two pages', async () => {
  const session = await goShopping(shop, { isMember: true });
  // With 28 products and pages of 20, the first page is full and 8 products remain for later.
  const awaited = products.filter(({ isOption }) => !isOption).slice(0, 28);
  for (const { code } of awaited) await WishlistApi.createProductInterest('current', code);
  const { result } = renderHook(useStockAlertProducts, {
    wrapper: ({ children }) => <Provider store={session.store}>{children}</Provider>,
  });
  const codes = () => result.current.products?.map(({ code }) => code) ?? [];
  await waitFor(() => expect(codes()).toHaveLength(20));
  // The clock is controlled because double taps are told apart by time alone.
  const clock = vi.spyOn(Date, 'now');
  const removed = result.current.products?.slice(0, 3) ?? [];
  for (const [at, product] of removed.entries()) {
    // The times are 1000, 2000 and 3000. Both calls of a round see the same time, so the second
    // counts as a double tap, while the next round comes 1000 later and counts as a new tap.
    clock.mockReturnValue((at + 1) * 1000);
    await act(() => result.current.remove(product));
    // The second tap of a double tap hits the next product.
    await act(() => result.current.remove(result.current.products?.[0] ?? {}));
  }
  clock.mockRestore();
  // Three of the 20 are gone, not six, because the second call of each round was ignored.
  expect(codes()).toHaveLength(17);

  shop.failure = 'status=500';
  act(() => result.current.loadMore());
  await waitFor(() => expect(result.current.state).toBe('failed'));
  shop.failure = '';
  // 25 products are left on the server. With 17 shown, the first page is asked for again and
  // brings 3 new ones, making 20; then the second page brings the last 5.
  for (const count of [20, 25]) {
    act(() => result.current.loadMore());
    await waitFor(() => expect(codes()).toHaveLength(count));
  }
  expect(new Set(codes()).size).toBe(25);
  expect(result.current.hasMore).toBe(false);
});

it('lists products as back in stock even if only a few are left', async () => {
  const { store } = await goShopping(shop, { isMember: true });
  // Each product uses its stock status as its code, so the expectation below names the status
  // directly.
  const results = ['inStock', 'lowStock', 'lowInStock', 'outOfStock'].map((stockLevelStatus) => ({
    product: { code: stockLevelStatus, stock: { stockLevelStatus } },
  }));
  vi.spyOn(WishlistApi, 'getNotifyMe').mockResolvedValueOnce({ data: { results }, errorCode: 200, success: true });
  const { result } = renderHook(useStockAlertProducts, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.out.map(({ code }) => code)).toEqual(['outOfStock']));
});
