/*
 * Runs the search workers one at a time or side by side against a sandbox shop, then checks the
 * store, the callbacks and the requests that were sent. `shop.failure` describes which requests
 * fail or are delayed, and for how long. Tests about outdated answers depend on when it is
 * changed, so the order of those lines matters.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ProductApi } from '@/services/product/ProductApi';
import type { Pagination, Product } from '@/services/product/records';
import { openSandbox } from '../../../tests/sandbox';
import { startSession } from '../../../tests/session';
import BaseActions from '../base/slice';
import CartActions from '../cart/slice';
import { initMaterialToken } from '../session/startUpSteps';
import type { Section } from './requestsSlice';
import { workers } from './sagas';
import SearchActions from './slice';

const shop = openSandbox();
let session: ReturnType<typeof startSession>;
const search = () => session.store.getState().search;
beforeEach(() => {
  // The shop is shared by all tests, so a failure set by one would otherwise reach the next. The
  // session is created anew.
  shop.failure = '';
  session = startSession(shop);
  session.store.dispatch(BaseActions.changeLanguageSuccess({ lang: 'EN' }));
});

const DIM_SUM = ['BP_501000', 'BP_501100', 'BP_501200', 'BP_501300'];
const ICE_CREAM = '05020300';
/**
 * The values come from the address of the request and are therefore strings, such as '6'.
 */
const searches = () => session.sent('/products/search').map(({ url }) => Object.fromEntries(new URL(url).searchParams));

describe('a list of given products and the best of some categories', () => {
  // Returns one entry for each call of `onSuccess`: an empty array means that it was never called,
  // while `[[[], null]]` means one call without products.
  const fill = async (...args: Parameters<typeof SearchActions.multiSearchProductList>) => {
    // The fourth argument is skipped, because the helper supplies its own callback there.
    const [productCodes, categoryCodes, pageSize, , ...flags] = args;
    const onSuccess = vi.fn<(products: readonly Product[], pagination: Pagination | null) => void>();
    await session.run(
      workers.multiSearchProductList,
      SearchActions.multiSearchProductList(productCodes, categoryCodes, pageSize, onSuccess, ...flags),
    );
    return onSuccess.mock.calls.map(
      ([products, pagination]) => [products.map(({ itemCode }) => itemCode), pagination] as const,
    );
  };

  it('starts with the given products, and is no longer than requested', async () => {
    const codes = (await fill(DIM_SUM, [ICE_CREAM], 6, undefined, false, true))[0]?.[0];
    expect([codes?.slice(0, 4), codes?.length]).toEqual([DIM_SUM, 6]);
    // The four given products leave 6 - 4 = 2 for the categories.
    expect(searches().map(({ pageSize }) => pageSize)).toEqual(['6', '2']);
    // Carousel searches must not touch the list of the search page.
    expect(search().productDataList).toEqual([]);
  });

  it('has products of the categories if the given ones are sold out', async () => {
    // Replaces the first search only. An answer with a page but no products counts as a valid
    // empty result, so the category search still runs and fills both places.
    vi.spyOn(ProductApi, 'searchProductList').mockResolvedValueOnce({ pagination: { totalResults: 0 } });
    expect((await fill(DIM_SUM, [ICE_CREAM], 2))[0]?.[0]).toHaveLength(2);
  });

  it('sends no request once it is full, or if no products or categories are given', async () => {
    // Four given products fill a list of 4, so the category search is not sent.
    await fill(DIM_SUM, [ICE_CREAM], 4);
    expect(searches()).toHaveLength(1);
    // An empty and an absent list are treated alike, and the callback still comes, with no
    // pagination. The count below stays at 1, as nothing new was sent.
    expect(await fill([], undefined)).toEqual([[[], null]]);
    expect(searches()).toHaveLength(1);
  });

  it('is not returned half-filled when a search fails', async () => {
    // Only one request fails, so a worker that carried on with the categories would deliver a list
    // and break the expectation.
    shop.failure = 'status=500&path=/products/search&times=1';
    expect(await fill(DIM_SUM, [ICE_CREAM], 6)).toEqual([]);
  });
});

it('loads the next page of a combined list only from the parts that have one', async () => {
  // The codes only have to be non-empty; the query is what is sent.
  const section = (id: string, query: string, paging?: Pagination): Section => ({ id, codes: 'x', query, paging });
  const onSuccess = vi.fn();
  await session.run(
    workers.multiSearchVerticalProductList,
    SearchActions.multiSearchVerticalProductList(
      section('productCodes', DIM_SUM.join(' '), { currentPage: 2, pageSize: 20, totalResults: 60 }),
      section('categoryCodes', `::category:${ICE_CREAM}`, { currentPage: 0, pageSize: 5, totalResults: 14 }),
      5,
      onSuccess,
    ),
  );
  // The products are finished, as (2 + 1) * 20 is not below 60. The categories have loaded page 0,
  // so page 1 is the single request.
  expect(searches()).toMatchObject([{ currentPage: '1', sort: 'bestSeller', filterOOS: 'true' }]);
  expect(onSuccess.mock.calls[0]).toMatchObject([{ paginations: { categoryCodes: { currentPage: 1 } } }]);
});

/**
 * Both places are used with the same delivery mode code below, so it is the kind of place that
 * decides whether the store number is sent.
 */
const point = { zuduSelfPickIsland: true, zuduStoreNumber: '0034' };
const store = { zuduPayCollect: true, zuduStoreNumber: '0012' };
// The last column holds the expected store number and district, in that order.
it.each([
  ['PickupStandardDelivery-zuvar', store, ['0012', undefined]],
  ['PickupStandardDelivery-zuvar', point, [undefined, undefined]],
  ['HomeDelivery-zuvar', undefined, [undefined, 'SHATIN']],
])('searches the stock for the cart’s delivery mode: %s, %o', async (code, pickupStore, where) => {
  // The district is set in every case, which also shows that it is left out when the order is
  // picked up.
  session.store.dispatch(
    CartActions.setCurrentCart({ deliveryMode: { code }, pickupStore, selectedDistrict: 'SHATIN' }),
  );
  const onSuccess = vi.fn();
  await session.run(workers.searchProductList, SearchActions.searchProductList(0, 3, 'tea', onSuccess));
  // The default lets a missing request fail at the comparison below instead of while
  // destructuring.
  const [{ storeNumber, district } = {}] = searches();
  expect([storeNumber, district]).toEqual(where);
  // Guards against a second delivery, since `search` and `searchProductList` could both call the
  // callback.
  expect(onSuccess).toHaveBeenCalledTimes(1);
  expect(search().productDataList).toHaveLength(3);
});

it('drops a further page if a new search has replaced its list', async () => {
  // Page 0 is sent as a refresh, which starts a new list; other pages continue the current one.
  const find = (page: number, word: string) =>
    session.run(workers.searchProductList, SearchActions.searchProductList(page, 10, word, undefined, page === 0));
  await find(0, 'tea');
  shop.failure = 'delay=60&path=/products/search';
  const milk = find(0, 'milk');
  // Changed after the first search has started, so 'milk' is answered after 60 and the further
  // page of 'tea' after 120. The late page finds a list that is no longer its own.
  shop.failure = 'delay=120&path=/products/search';
  await Promise.all([milk, find(1, 'tea')]);
  const names = search().productDataList.map(({ name }) => name);
  // The set contains only true if every name matches and the list is not empty; an empty list
  // would give an empty set.
  expect([...new Set(names.map((name) => /milk/i.test(name ?? '')))]).toEqual([true]);
});

it('searches by keyword, page by page', async () => {
  const find = (pageNo: number, refresh?: boolean) =>
    session.run(
      workers.searchProductList,
      SearchActions.searchProductList({ keyword: 'milk', pageNo, pageSize: 3, cameFrom: 'search' }, refresh),
    );
  // The refresh outweighs the page number: page 4 is asked for, but page 0 is requested and page 1
  // is reported.
  await find(4, true);
  expect(search().pageInfo).toMatchObject({ pageNo: 1, pageSize: 3 });
  await find(2);
  expect(searches()).toMatchObject([
    { query: 'milk', currentPage: '0' },
    { query: 'milk', currentPage: '1' },
  ]);
  // The second page is added to the first, 3 + 3 = 6.
  expect([search().goodList.length, search().pageInfo.pageNo, search().loading]).toEqual([6, 2, false]);
});

it('hides the loading overlay whether the recommendations load or fail', async () => {
  const onSuccess = vi.fn();
  const requestProducts = () =>
    session.run(workers.getExclusiveProducts, SearchActions.getExclusiveProducts('7001000001', onSuccess));
  // The empty setting lets the request succeed, and the second one makes it fail.
  for (const failure of ['', 'status=500']) {
    shop.failure = failure;
    // Opened again in each round, as the round before has closed it.
    session.overlay.isOpen = true;
    await requestProducts();
    expect(session.overlay.isOpen).toBe(false);
  }
  session.store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ NEXO: { MYLIST_EXCLUSIVE_ENABLE: false } }));
  shop.failure = '';
  await requestProducts();
  // Counts over the whole test: the one success called it, the failure and the disabled setting
  // did not.
  expect(onSuccess).toHaveBeenCalledTimes(1);
});

describe('keywords', () => {
  const load = () => session.run(workers.getHotKeywords);
  // The shop's own keywords are read from the stored CMS response, so it has to be loaded before
  // them.
  beforeEach(() => session.run(workers.getCmsResponse));

  it('are the shop’s own, with advertised ones after the first four', async () => {
    await load();
    const ownKeywords = search().hotKeywords;
    expect(ownKeywords).toEqual(['hot pot', 'salmon', 'ice cream', 'strawberries', 'coffee', 'dumplings', 'cat food']);
    session.store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { SEARCH_HOTKEY_ENABLE: true } }));
    // The setting alone is not enough; without a token no advertisements are requested.
    await session.run(initMaterialToken);
    await load();
    // Loading twice shows that the advertised keyword is replaced and not added again.
    await load();
    expect(search().hotKeywords).toEqual([...ownKeywords.slice(0, 4), 'A good bowl', ...ownKeywords.slice(4)]);
    // Among the components the advertised one comes last, unlike among the names.
    expect(search().hotKeywordComponents.at(-1)).toMatchObject({
      linkName: 'A good bowl',
      accessToken: session.base().materialToken,
    });
  });

  it('are only the shop’s own until the advertised ones have arrived', async () => {
    session.store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { SEARCH_HOTKEY_ENABLE: true } }));
    await session.run(initMaterialToken);
    // Delays the advertisements alone.
    shop.failure = 'delay=60&path=/mp/';
    const loading = load();
    // Checked without waiting: the worker stores the shop's seven keywords before its first
    // request, so they are there as soon as it has started.
    expect(search().hotKeywords).toHaveLength(7);
    await loading;
    expect(search().hotKeywords).toHaveLength(8);
  });

  it('are suggested for the text that was typed last', async () => {
    const type = (text: string) =>
      session.run(workers.getProductSearchKeyword, SearchActions.getProductSearchKeyword({ text }));
    // Only the older text is slow, so its answer arrives after that of 'milk' and must be dropped.
    shop.failure = 'delay=60&path=/autocomplete/tea';
    await Promise.all([type('tea'), type('milk')]);
    expect(
      search()
        .keywordsSuggestion.map(({ term }) => term)
        .join(),
    ).toContain('milk');
  });
});

it('stores the outcome of each page’s request', async () => {
  const load = (pageLabelOrId: string) => {
    const action = SearchActions.getCmsResponseByPage({ cacheKey: pageLabelOrId, pageLabelOrId, lang: 'en_HK' });
    // The reducer sees an action before a worker does, so the store receives it first here as
    // well.
    session.store.dispatch(action);
    return session.run(workers.getCmsResponseByPage, action);
  };
  // Run side by side to show that one page's failure leaves the other's content alone.
  await Promise.all([load('home-fresh'), load('no-such-page')]);
  expect(search().cmsResponseByPage).toMatchObject({
    'home-fresh': { data: { title: 'Fresh' }, loading: false },
    'no-such-page': { loading: false },
  });
});

it('ends the loading state when the search fails', async () => {
  shop.failure = 'status=500';
  await session.run(workers.searchByAssociation, SearchActions.searchByAssociation(' milk '));
  // The spaces around the word are not part of the path that is requested, and the loading state
  // ends although that request failed.
  expect([search().loading, session.sent('/search/milk/suggest').length]).toEqual([false, 1]);
});
