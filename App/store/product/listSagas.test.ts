/*
 * Sends product-list requests through the app's store and checks which answers reach the list
 * under a category's key and which reach only the caller. `load` turns the request's two callbacks
 * into a promise, so a test can await one load or let several overlap. The tests share one store,
 * so the cart and the lists are reset before each. Within a test the order counts: a good page is
 * usually loaded first, and `shop.failure` is set just before the requests that it should affect.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { ProductSearchResult } from '@/services/product/records';
import { store } from '@/store';
import { openSandbox } from '../../../tests/sandbox';
import CartActions from '../cart/slice';
import GoodsActions, { type GoodsListRequest } from './slice';

const shop = openSandbox();
beforeEach(() => {
  shop.failure = '';
  store.dispatch(CartActions.resetCartInfo());
  store.dispatch(GoodsActions.resetCategoryCodeToGoodsListMap());
});

const DAIRY = '03010000';
const goods = () => store.getState().goods;
const list = (key = DAIRY) => goods().categoryCodeToGoodsListMap[key];
/**
 * Resolves with the whole answer, the second argument of `onSuccess`, and rejects with whatever
 * `onFailure` gets. `data` is spread last, so a test can replace the default `cameFrom`.
 */
const load = (data: GoodsListRequest) =>
  new Promise<ProductSearchResult>((resolve, reject) =>
    store.dispatch(
      GoodsActions.getGoodsList({ cameFrom: 'category', ...data }, (_, response) => resolve(response), reject),
    ),
  );
const page = (currentPage: number, more: GoodsListRequest = {}) => load({ categoryCode: DAIRY, currentPage, ...more });
/**
 * Makes each delay setting a different text, even if two tests delay the same number of requests.
 */
let occasion = 0;
/** Delays this many of the next requests, and none after them. */
const delayNext = (times: number) => void (shop.failure = `delay=50&times=${times}&occasion=${++occasion}`);
/**
 * The sort that the answer marks as selected tells which request it belongs to.
 */
const sortOf = (response?: ProductSearchResult) => response?.sorts?.find(({ selected }) => selected)?.code;

it('joins the pages of a list in order', async () => {
  // Array elements are evaluated in order, so page 2 is stored before page 1 is requested.
  const [first, third, second] = [await page(0), await page(2), await page(1)];
  const products = [first, second, third].flatMap((response) => response.products);
  expect(list()?.goodsList).toEqual(products);
  // `currentPage` is 1 because that page came last, although page 2 is also there.
  expect(list()).toMatchObject({ currentPage: 1, hasMore: true, totalCount: first.pagination?.totalResults });
  expect(list()?.goodsList[0]?.itemCode).toBe(products[0]?.code);
  expect([goods().fetching, store.getState().itemFilter.curCacheKey]).toEqual([false, 'cached']);
});

it('shows a product only once if it has moved to the next page meanwhile', () => {
  const show = (currentPage: number, ...codes: string[]) =>
    store.dispatch(
      GoodsActions.getGoodsListSuccess(
        codes.map((code) => ({ code })),
        { currentPage, pageSize: 2, totalResults: 4 },
        DAIRY,
      ),
    );
  show(0, 'milk', 'butter');
  // Butter has moved from the first page to the second, so four received products make three shown
  // ones.
  show(1, 'butter', 'cream');
  expect(list()?.goodsList.map(({ code }) => code)).toEqual(['milk', 'butter', 'cream']);
});

it('keeps the list that was requested last, and gives each caller its own answer', async () => {
  await page(0);
  delayNext(2);
  // Both delayed requests lose to the one below: page 0 is no longer the newest first page, and
  // page 1 was requested when another first page was stored.
  const old = [page(0, { sortType: 'new' }), page(1, { sortType: 'new' })];
  await page(0, { sortType: 'price-asc' });
  expect((await Promise.all(old)).map(sortOf)).toEqual(['new', 'new']);
  expect([sortOf(list()?.response), Object.keys(list()?.pages ?? {})]).toEqual(['price-asc', ['0']]);
});

it('does not append a page to a list that is being sorted again', async () => {
  await page(0);
  delayNext(2);
  const sorted = page(0, { sortType: 'price-asc' });
  // Requested while the old first page is still stored. Once the sorted page has replaced that,
  // the beginnings differ and this answer is dropped, which leaves only page 0.
  const further = page(1);
  await sorted;
  await further;
  expect([sortOf(list()?.response), Object.keys(list()?.pages ?? {})]).toEqual(['price-asc', ['0']]);
});

it('repeats a load in progress when the cart’s destination changes', async () => {
  await page(0);
  delayNext(2);
  // The first page of the other category is requested again after the lists are cleared. Page 1 of
  // the dairy list is not, as there is no list left to extend, so only "07010000" has an entry at
  // the end.
  const loading = [page(0, { categoryCode: '07010000' }), page(1)];
  const cart = { deliveryMode: { code: 'HomeDelivery-zuvar' }, selectedDistrict: 'SHATIN' };
  store.dispatch(CartActions.setCurrentCart(cart));
  store.dispatch(GoodsActions.resetCategoryCodeToGoodsListMap());
  await Promise.all(loading);
  expect(shop.requests.at(-1)?.url).toContain('district=SHATIN');
  expect(Object.keys(goods().categoryCodeToGoodsListMap)).toEqual(['07010000']);
});

it.each(['status=500', 'code=E1', 'lost=1'])('keeps its list when a request fails with %s', async (failure) => {
  await page(0);
  const previousList = list();
  shop.failure = failure;
  await expect(page(0)).rejects.toBeDefined();
  // The setting has no limit on its number of uses, so a further page fails as well as a first
  // one.
  await expect(page(1)).rejects.toBeDefined();
  expect([list(), goods().fetching]).toEqual([previousList, false]);
});

it('remembers the unfiltered list while a filtered one is shown', async () => {
  const whole = await page(0);
  const brand = whole.facets?.find(({ code }) => code === 'masterBrandName')?.values?.[0];
  // The request has no category code, so without `goodListCurrentCode` its answer would be stored
  // under "all".
  const request = { isFilter: true, query: brand?.query?.query?.value, goodListCurrentCode: DAIRY };
  // A filter's first page without a ready answer is only a preview: the caller gets the brand's
  // count, and the list stays unfiltered.
  const previewed = await load({ ...request, currentPage: 0 });
  expect([previewed.pagination?.totalResults, list()?.isFilter]).toEqual([brand?.count, false]);
  // Handing the previewed answer back stores it as the filtered list.
  await load({ ...request, filterResponse: previewed });
  expect(list()).toMatchObject({ isFilter: true, totalCount: brand?.count });
  expect(list()?.orgResponse?.pagination).toEqual(whole.pagination);
  await page(0);
  expect(list()?.orgResponse).toBeUndefined();
});

it('passes a keyword search on to the search screen, and requests best sellers separately', async () => {
  await load({ keyword: 'milk', cameFrom: 'search', currentPage: 0, refresh: true });
  const { productDataList, pageInformation } = store.getState().search;
  expect([productDataList.length, pageInformation.currentPage]).toEqual([10, 0]);
  // Without `refresh`, the second page is appended: 10 and 10 products make 20.
  await load({ keyword: 'milk', cameFrom: 'search', currentPage: 1 });
  expect(store.getState().search.productDataList).toHaveLength(20);
  await page(0, { ranking: true });
  expect(new URL(shop.requests.at(-1)?.url ?? '').pathname).toMatch(/topRanking$/);
  await vi.waitFor(() => expect(list()?.goodsList).toHaveLength(10));
});
