/*
 * Runs `useStoreProducts` against the sandbox and the app's real Redux store, to check paging,
 * sorting, filtering and caching together. `open` mounts a page that only calls the hook, and
 * returns a function for reading its latest result. The tests share the store and so its cache,
 * which the second and third rely on within themselves when they open the same list twice.
 */
import { act, cleanup, render, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it } from 'vitest';
import { GoodsApi } from '@/services/product/GoodsApi';
import { store } from '@/store';
import { StoreMode } from '@/utils/flagship/storeQuery';
import { openSandbox } from '../../../../tests/sandbox';
import { useStoreProducts } from './useStoreProducts';

const shop = openSandbox();
// The sandbox is shared by the tests, so a failure left over from one must not reach the next.
beforeEach(() => void (shop.failure = ''));

let occasion = 0;
/**
 * Sets up a failure for a single product search. The running number makes each string differ from
 * the one before, even if the same failure is wanted twice.
 */
const next = (failure: string) => void (shop.failure = `${failure}&path=/products/search&times=1&for=${++occasion}`);

function open() {
  // Each render overwrites `now`, so the tests must call `now()` again after every change. A
  // result kept in a variable would be that of an older render.
  const list: { now?: ReturnType<typeof useStoreProducts> } = {};
  const Page = () => {
    list.now = useStoreProducts({
      storeCode: 'hearthlin',
      storeMode: StoreMode.FlagshipStore,
      categoryCode: '09000000',
      destination: 'anywhere',
    });
    return null;
  };
  render(<Page />, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });
  const now = () => {
    if (!list.now) throw new Error('The list has not been drawn');
    return list.now;
  };
  return now;
}

it('neither loses, repeats nor mixes products when pages, sort orders and filters arrive out of order', async () => {
  const now = open();
  await waitFor(() => expect(now().products).toHaveLength(10));
  // The next page in the old sort order arrives after the order has changed.
  next('delay=100');
  // The three actions need separate `act` calls, so that each one sees the state that the previous
  // one has rendered.
  act(() => now().loadMore());
  act(() => now().grid.onChangeSorterFilter({ sort: 'new' }));
  act(() => now().grid.onChangeSorterFilter({ sort: 'price-desc' }));
  await act(() => shop.rest());
  // Ten products are the first page of the new order alone. Twenty would mean that the late page
  // had been appended to it.
  expect(now().products).toHaveLength(10);

  next('status=500');
  act(() => now().loadMore());
  await waitFor(() => expect(now().grid.hasLoadMoreFailed).toBe(true));
  // The first round repeats the page that has just failed, giving 20 and not 30, which shows that
  // no page was skipped. The second round loads the third and last page.
  for (const length of [20, 30]) {
    act(() => now().loadMore());
    await waitFor(() => expect(now().products).toHaveLength(length));
  }
  expect(now().grid.hasMore).toBe(false);

  const { currentQuery, facets } = now().response ?? {};
  const brand = facets
    ?.find(({ code }) => code === 'masterBrandName')
    ?.values?.find(({ name }) => name === 'Pell & Dorrit');
  // Narrows the brand's own query by a price range, so that both kinds of filter have to survive
  // in the query that the hook builds from the response.
  const query = `${brand?.query?.query?.value}:priceValue:[20 TO 40]`;
  const { data } = await GoodsApi.getFilterGoodsList({ query, sort: 'price-desc' });
  expect(data?.pagination?.totalResults).toBeGreaterThan(0);
  act(() => now().grid.onApply(data ?? {}));
  // The facets in the response are compared through `currentQuery`, which changes only once the
  // filtered answer has replaced the old one.
  await waitFor(() => expect(now().response?.currentQuery).not.toEqual(currentQuery));
  expect(now().products?.map(({ code }) => code)).toEqual(data?.products?.map(({ code }) => code));

  // Another category has other brands, but keeps the sort order.
  act(() => now().choose({ ...now().choice, code: '09010000', query: undefined }));
  // The total identifies the new category here, because the number of products on the first page
  // could be the same in both.
  await waitFor(() => expect(now().response?.pagination?.totalResults).toBe(19));
  expect(now().choice.sort).toBe('price-desc');
});

it('shows the cached products when it is opened again, and then reloads them', async () => {
  const now = open();
  await waitFor(() => expect(now().products).toHaveLength(10));
  await act(() => shop.rest());
  cleanup();
  // Forgets the requests of the first visit, so that only those of the second are counted below.
  shop.requests.length = 0;
  // There is deliberately no waiting here: the products must be there in the first render,
  // straight from the cache.
  expect(open()().products).toHaveLength(10);
  await act(() => shop.rest());
  expect(shop.requests.filter(({ url }) => url.includes('/products/search'))).toHaveLength(1);
});

it('continues its list after the same one was opened on another page', async () => {
  const now = open();
  await act(() => shop.rest());
  expect(now().products).toHaveLength(10);
  act(() => now().loadMore());
  await waitFor(() => expect(now().products).toHaveLength(20));
  // Both pages use the same arguments and therefore the same cache entry. Opening the second one
  // reloads that entry, while the first page still shows 20 products.
  const other = open();
  await act(() => shop.rest());
  expect(other().products).toHaveLength(10);
  // The first page now asks for page index 2. With only index 0 in the cache, one forward fetch
  // gives index 1, and the loop in `load` needs another to reach index 2.
  act(() => now().loadMore());
  await act(() => shop.rest());
  expect([now().products?.length, now().grid.hasLoadMoreFailed]).toEqual([30, false]);
});
