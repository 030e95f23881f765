import { expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import SearchActions, { INITIAL_STATE, reducer, type SearchState } from './slice';

const stateAfter = (actions: readonly { type: string }[], state: SearchState = INITIAL_STATE) =>
  actions.reduce(reducer, state);
const products = (...codes: string[]) => codes.map((code) => ({ code }));

it('appends the further pages of a search, and replaces the list for the next search', () => {
  vi.spyOn(FeatureFlags, 'facetCategoryCode').mockReturnValue(['category']);
  const facets = [{ code: 'brand' }, { code: 'category' }];
  const searchResult = (refresh: boolean, url?: string, ...codes: string[]) =>
    SearchActions.searchProductListSuccess(products(...codes), { currentPage: 1 }, refresh, facets, url);
  const two = stateAfter([searchResult(true, undefined, 'a'), searchResult(false, undefined, 'b')]);
  expect([two.productDataList, two.categoryFilterList]).toEqual([products('a', 'b'), [{ code: 'category' }]]);
  expect(stateAfter([searchResult(true, undefined, 'c')], two).productDataList).toEqual(products('c'));
  expect(stateAfter([searchResult(true, '/c/1', 'c')], two)).toMatchObject({
    productDataList: [],
    keywordRedirectUrl: '/c/1',
    facets,
    pageInformation: { currentPage: 0 },
  });
});

it('keeps the ten most recent entries, without duplicates', () => {
  const viewed = ['BP_123', '456', undefined, 'BP_123'].map((code) => SearchActions.setViewedProductCode(code));
  expect(stateAfter(viewed).viewedProductsCode).toEqual(['BP_123', 'BP_456']);
  const words = Array.from({ length: 11 }, (_, index) => ` ${index} `);
  expect(stateAfter(words.map(SearchActions.setExpressSearchHistory)).expressSearchHistory).toEqual([
    '10',
    '9',
    '8',
    '7',
    '6',
    '5',
    '4',
    '3',
    '2',
    '1',
  ]);
});

it('caches a page for each tab, and uses the current tab’s for the promotion day reminder', () => {
  const requestPage = (cacheKey: string) =>
    SearchActions.getCmsResponseByPage({ cacheKey, pageLabelOrId: cacheKey, lang: '' });
  const receivePage = (cacheKey: string, title = cacheKey) =>
    SearchActions.getCmsResponseByPageSuccess({ cacheKey, cmsResponse: { title } });
  const general = SearchActions.getCmsResponseSuccess({ cmsResponse: { title: 'first' } });
  expect(stateAfter([general]).promotionDayReminderCms).toEqual({ title: 'first' });

  const state = stateAfter([general, requestPage('a'), requestPage('b'), receivePage('b'), receivePage('a'), general]);
  expect(state.promotionDayReminderCms).toEqual({ title: 'b' });
  expect(stateAfter([requestPage('a')], state).cmsResponseByPage.a).toEqual({
    data: { title: 'a' },
    loading: false,
    refreshing: true,
  });
  const failed = stateAfter([requestPage('c'), SearchActions.getCmsResponseByPageFailure({ cacheKey: 'c' })], state);
  expect(failed.cmsResponseByPage.c).toEqual({ loading: false, refreshing: false });
});
