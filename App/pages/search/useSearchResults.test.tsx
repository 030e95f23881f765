import { act, render, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { setToastView } from '@/components/toast/Toast';
import { NavigationService } from '@/navigation/NavigationService';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { appliedSortOf } from '@/utils/listing/appliedSortOf';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { useSearchResults } from './useSearchResults';

const shop = openSandbox();
const EAST = { code: 'C1', selectedDistrict: 'EAST', deliveryMode: { code: 'HomeDelivery-zuvar' } };
beforeEach(() => {
  Object.assign(shop, { failure: '', requests: [] });
  store.dispatch(CartActions.setCurrentCart(EAST));
});

let occasion = 0;
const next = (failure: string) => void (shop.failure = `${failure}&path=/products/search&times=1&for=${++occasion}`);
const searches = () =>
  shop.requests
    .map(({ url }) => new URL(url))
    .filter(({ pathname }) => pathname.endsWith('/products/search'))
    .map(({ searchParams }) => Object.fromEntries(searchParams));

function open(words: string, more: Partial<Parameters<typeof useSearchResults>[0]> = {}) {
  const results: { now?: ReturnType<typeof useSearchResults> } = {};
  const Page = () => {
    results.now = useSearchResults({ words, isInStore: false, ...more });
    return null;
  };
  const Elsewhere = () => null;
  render(
    <Provider store={store}>
      <Screens of={{ Search: Page, ProductListing: Elsewhere }} />
    </Provider>,
  );
  const now = () => {
    if (!results.now) throw new Error('The page has not been drawn');
    return results.now;
  };
  const codes = () => now().products?.map(({ code }) => code) ?? [];
  const sortBy = (sort: string) => act(() => now().grid.onChangeSorterFilter({ sort }));
  const loadMore = () => act(() => now().loadMore());
  /** Waits until the list has this sort order. */
  const isSorted = async (sort: string) =>
    waitFor(() => expect([appliedSortOf(now().response), codes().length > 0]).toEqual([sort, true]));
  return { now, codes, sortBy, loadMore, isSorted };
}

it('keeps words, filter, sort order and page consistent, whatever arrives late', async () => {
  const { now, codes, sortBy, loadMore, isSorted } = open('milk');
  await waitFor(() => expect(codes()).toHaveLength(10));
  const dairy = now().response?.facets?.find(({ code }) => code === 'category')?.values?.[0];
  const narrowed = await fetchAnswer(dairy?.query?.query?.value);
  act(() => now().grid.onApply(narrowed));
  await waitFor(() => expect(now().response?.currentQuery).toEqual(narrowed.currentQuery));

  // The next page in the old sort order arrives after the list has been sorted again.
  next('delay=100');
  loadMore();
  loadMore();
  sortBy('price-asc');
  await isSorted('price-asc');
  const sorted = codes();
  await act(() => shop.rest());
  expect(codes()).toEqual(sorted);

  loadMore();
  await waitFor(() => expect(codes().length).toBeGreaterThan(10));
  expect(new Set(codes()).size).toBe(codes().length);
  expect(searches().at(-1)).toMatchObject({
    query: expect.stringMatching(/^milk:.*:category:/),
    sort: 'price-asc',
    currentPage: '1',
  });
  expect(searches().filter(({ currentPage }) => currentPage === '1')).toHaveLength(2);
});

async function fetchAnswer(query = '') {
  const { GoodsApi } = await import('@/services/product/GoodsApi');
  const { data } = await GoodsApi.getFilterGoodsList({ query, cameFrom: 'search', sort: 'mostRelevant' });
  return data ?? {};
}

it('offers a retry for each request that fails, and keeps the products until then', async () => {
  next('status=500');
  const { now, codes, sortBy, loadMore, isSorted } = open('a');
  await waitFor(() => expect(now().hasFailed).toBe(true));
  loadMore();
  await waitFor(() => expect(codes()).toHaveLength(10));
  const before = codes();

  next('status=500');
  sortBy('price-asc');
  expect(codes()).toEqual([]);
  await waitFor(() => expect(codes()).toEqual(before));
  const showToast = vi.fn();
  setToastView({ show: showToast, hide: vi.fn() });
  next('lost=1');
  sortBy('price-asc');
  await waitFor(() =>
    expect(showToast).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/^Something/), expect.anything()),
  );
  expect(codes()).toEqual(before);
  next('lost=1');
  loadMore();
  await waitFor(() => expect(now().grid.hasLoadMoreFailed).toBe(true));
  expect([now().choice.sort, codes()]).toEqual(['mostRelevant', before]);
  loadMore();
  await waitFor(() => expect(codes()).toHaveLength(20));

  next('lost=1');
  loadMore();
  await waitFor(() => expect(now().grid.hasLoadMoreFailed).toBe(true));
  sortBy('price-asc');
  await isSorted('price-asc');
  expect(now().grid.hasLoadMoreFailed).toBe(false);
});

it('keeps the chosen sort order and category while others are still loading', async () => {
  const { now, codes, sortBy } = open('milk', { categoryCode: '03010100' });
  await waitFor(() => expect(codes()).toHaveLength(10));
  const category = (code: string) =>
    now()
      .response?.facets?.find((facet) => facet.code === 'category')
      ?.values?.find((value) => value.code === code) ?? {};
  const tick = (code: string) =>
    act(() => now().choose({ ...now().choice, query: category(code).query?.query?.value }));
  next('delay=80');
  sortBy('price-asc');
  tick('03010100');
  await waitFor(() => expect(codes()).toHaveLength(10));
  expect([appliedSortOf(now().response), category('03010100').selected]).toEqual(['price-asc', false]);
  // The filter offers the facets of the whole search again, not only those of the category.
  expect(now().wholeOf()).toBe(now().response);

  tick('03010100');
  await waitFor(() => expect(category('03010100').selected).toBe(true));
  expect(now().wholeOf()?.pagination?.totalResults).toBeGreaterThan(10);
  expect(searches().at(-1)).toMatchObject({ query: 'milk:price-asc:category:03010100', sort: 'price-asc' });
});

it('searches only once if the cart is still loading, but does not wait long for it', async () => {
  act(() => void store.dispatch(CartActions.resetCartInfo()));
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  open('milk');
  await act(() => vi.advanceTimersByTimeAsync(100));
  vi.useRealTimers();
  act(() => void store.dispatch(CartActions.setCurrentCart(EAST)));
  await waitFor(() => expect(searches()).toMatchObject([{ district: 'EAST' }]));

  act(() => void store.dispatch(CartActions.resetCartInfo()));
  open('tea');
  await waitFor(() => expect(searches().map(({ query }) => query)).toContain('tea:mostRelevant'));
});

it('searches only once more when the language changes, although the cart is reloaded, too', async () => {
  const { now } = open('milk');
  await waitFor(() => expect(now().response).toBeDefined());
  const dispatch = (action: Parameters<typeof store.dispatch>[0]) => act(() => void store.dispatch(action));
  dispatch(BaseActions.changeLanguageSuccess({ lang: 'ZT' }));
  dispatch(CartActions.resetCartInfo());
  dispatch(CartActions.setCurrentCart(EAST));
  await waitFor(() => expect(searches()).toHaveLength(2));
  await waitFor(() => expect(now().products?.[0]?.name).toMatch(/奶/));
  dispatch(BaseActions.changeLanguageSuccess({ lang: 'EN' }));
});

it('searches only within the store that it was opened from', async () => {
  open('milk', { isInStore: true, storeCode: 'S1' });
  await waitFor(() => expect(searches()[0]?.query).toBe('milk:mostRelevant:flagshipStore:S1'));
});

it('follows the redirect for some words, and sends all others exactly as typed', async () => {
  open('vouchers');
  await waitFor(() => expect(NavigationService.navigationRef.getCurrentRoute()?.name).toBe('ProductListing'));
  expect(NavigationService.navigationRef.getCurrentRoute()?.params).toEqual({ categoryCode: '14010200' });

  const typed = ['100%', 'M&M', '#', '../', 'B+C', '100%25', '🍜', '牛奶', ' tea '];
  for (const words of typed) open(words);
  await waitFor(() => expect(searches()).toHaveLength(typed.length + 1));
  expect(
    searches()
      .slice(1)
      .map(({ query }) => query),
  ).toEqual(typed.map((words) => `${words.trim()}:mostRelevant`));
});
