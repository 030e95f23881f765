/*
 * Tests the search for products through the real store: each test dispatches search actions, lets
 * the sandbox answer, and then checks the state, the requests that were sent, or both. The store
 * and the sandbox are shared by all tests, so what one leaves behind is reset before the next. The
 * helpers turn the callbacks of an action into a promise, which lets a test wait for one
 * particular search.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ProductSearchResult } from '@/services/product/records';
import { store } from '@/store';
import { openSandbox } from '../../../tests/sandbox';
import CartActions from '../cart/slice';
import type { GoodsListRequest } from '../product/slice';
import SearchActions from './slice';

const shop = openSandbox();
beforeEach(() => {
  // The tests count requests and read the last one, so the record has to start empty.
  Object.assign(shop, { failure: '', requests: [] });
  // The cart's delivery mode affects the search parameters, so it must not carry over.
  store.dispatch(CartActions.resetCartInfo());
  store.dispatch(SearchActions.resetProductDataList());
});

const onScreen = () => store.getState().search;
/**
 * It resolves with the response given to the callback, even if the store ignores that response for
 * being late.
 */
const search = (data: GoodsListRequest) =>
  new Promise<ProductSearchResult>((resolve, reject) =>
    store.dispatch(
      SearchActions.searchGoodsList({ cameFrom: 'search', ...data }, (_, response) => resolve(response), reject),
    ),
  );
const first = (keyword: string) => search({ keyword, sortType: 'mostRelevant', currentPage: 0, refresh: true });
/**
 * If nothing has been requested, `new URL` throws on the empty text and the test fails.
 */
const lastParams = () => Object.fromEntries(new URL(shop.requests.at(-1)?.url ?? '').searchParams);

it('shows the results of the last search, even if an older one is answered later', async () => {
  const answerApples = shop.hold('apple');
  const apples = first('apple:mostRelevant');
  const milk = await first('milk:mostRelevant');
  // The milk is already listed, but the search for apples is still being held back, so loading
  // goes on.
  expect(onScreen().loading).toBe(true);
  answerApples();
  expect((await apples).products?.[0]?.name).toMatch(/apple/i);
  expect(onScreen().productDataList).toEqual(milk.products);
  await vi.waitFor(() => expect(onScreen().loading).toBe(false));
});

it('sends one request for two identical searches at the same time, and a new one later', async () => {
  const searches = () => shop.requests.filter(({ url }) => url.includes('/products/search'));
  const [one, other] = await Promise.all([first('tea:mostRelevant'), first('tea:mostRelevant')]);
  expect(one.products).toEqual(other.products);
  expect(searches()).toHaveLength(1);
  await first('tea:mostRelevant');
  // The first two searches shared one request and this one adds the second, so a finished answer
  // isn't reused.
  expect(searches()).toHaveLength(2);
});

it('stores nothing when a filter is previewed, and reuses the preview when it is applied', async () => {
  const whole = await first('apple:mostRelevant');
  const query = whole.facets?.find(({ code }) => code === 'masterBrandName')?.values?.[0]?.query?.query?.value;
  const narrowed = await search({ isFilter: true, query });
  expect(onScreen().productDataList).toEqual(whole.products);
  const before = shop.requests.length;
  // Passing the previewed response takes the place of a request, so the count stays the same.
  const applied = await search({ isFilter: true, filterResponse: narrowed });
  expect([shop.requests.length, applied.isFilter]).toEqual([before, true]);
  expect(onScreen().totalCount).toBe(narrowed.pagination?.totalResults);
  await search({ isFilter: true, query, currentPage: 1, sort: 'price-asc' });
  expect(lastParams()).toMatchObject({
    currentPage: '1',
    sort: 'price-asc',
    query: expect.stringContaining('masterBrandName'),
  });
});

const district = { selectedDistrict: 'SHATIN' };
const pickupStore = { zuduPayCollect: true, zuduStoreNumber: '0012' };
// The last column holds the expected store number and district. In the first row the cart has
// both, and only the store is sent.
it.each([
  ['HomeExpressDelivery-zuvar', { ...district, pickupStore }, ['0012', undefined]],
  ['HomeDelivery-zuvar', district, [undefined, 'SHATIN']],
  [
    'PickupDelivery-zuvar',
    { pickupStore: { zuduSelfPickIsland: true, zuduStoreNumber: '0034' } },
    [undefined, undefined],
  ],
])('searches the stock for the cart’s delivery mode: %s, %o', async (code, cart, where) => {
  store.dispatch(CartActions.setCurrentCart({ deliveryMode: { code }, ...cart }));
  await first('tea:mostRelevant');
  expect([lastParams().storeNumber, lastParams().district]).toEqual(where);
});

it('ends the loading state when a search fails, and reports keywords without results', async () => {
  const report = vi.spyOn(FAEventLogger, 'sendSearchKeywordNoResultEventLog');
  await first('caf%C3%A9%20xyzzy:mostRelevant');
  // The keyword is reported in decoded form, with its sort suffix.
  expect(report).toHaveBeenCalledExactlyOnceWith('café xyzzy:mostRelevant');
  shop.failure = 'status=500';
  await expect(first('tea:mostRelevant')).rejects.toBeDefined();
  // The promise may be rejected before the loading state ends, hence the wait.
  await vi.waitFor(() => expect(onScreen().loading).toBe(false));
});
