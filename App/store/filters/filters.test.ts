import { beforeEach, expect, it } from 'vitest';
import type { Facet } from '@/services/product/records';
import { store } from '@/store';
import ItemFilterActions from './slice';

const value = (code: string, selected = false) => ({
  code,
  name: code,
  selected,
  query: { query: { value: `q:${code}` } },
});
const facets: Facet[] = [
  { code: 'masterBrandName', name: 'Brand', values: [value('A', true), value('B'), value('C')] },
  { code: 'priceValue', name: '價格', values: ['12.5', '3', '40'].map((code) => value(code)) },
  { code: 'isSDD', name: 'Delivery Options', values: [value('true')] },
  { code: 'other', name: 'brand', values: [value('X')] },
  { code: 'category', name: 'Category', values: [] },
];

const filter = () => store.getState().itemFilter;
const { dispatch } = store;
beforeEach(() => {
  dispatch(ItemFilterActions.setTotalCheckedCount());
  dispatch(ItemFilterActions.setFilterCacheByFacetsByAction(facets));
});

const tickB = () => filter().itemBrands.map((brand) => (brand.name === 'B' ? { ...brand, checked: true } : brand));

it('derives the filter options from the facets of a search', () => {
  expect(filter()).toMatchObject({
    itemBrandsCheckCount: 1,
    totalCheckedCount: 0,
    initialBrandsLength: 3,
    itemCategories: [],
    priceRange: { min: 3, max: 40 },
    isSDD: false,
    curCacheKey: 'cached',
  });
  expect(filter().itemBrands[0]).toMatchObject({
    name: 'A',
    checked: true,
    brandCode: 'q:A',
    query: 'q:A',
    queryCode: 'A',
    conditionCode: 'masterBrandName',
  });
});

it('keeps the selected filters until they are reset', () => {
  dispatch(ItemFilterActions.updateFilter('itemBrands', tickB()));
  expect([filter().tempQuery, filter().cache.cached?.totalCheckedCount]).toEqual(['q:B', 2]);
  // The same list is focused again.
  dispatch(ItemFilterActions.setFilterCacheByFacetsByAction(facets));
  dispatch(ItemFilterActions.useFilter('cached'));
  expect([filter().itemBrandsCheckCount, filter().totalCheckedCount]).toEqual([2, 2]);
  dispatch(ItemFilterActions.resetBrands());
  expect(filter().itemBrands.map(({ checked }) => checked)).toEqual([true, false, false]);
  dispatch(ItemFilterActions.updateFilter('itemBrands', tickB()));
  dispatch(ItemFilterActions.useInitialFilter('cached'));
  expect([filter().itemBrandsCheckCount, filter().cache.cached?.itemBrandsCheckCount]).toEqual([1, 1]);
  dispatch(ItemFilterActions.clearCurrFilter('cached'));
  expect([filter().itemBrands, filter().cache.cached, filter().initialCache.cached?.itemBrandsCheckCount]).toEqual([
    [],
    undefined,
    1,
  ]);
});

it.each([
  ['itemTypesCheckCount', 'itemTypesCheckCount', 4, 5],
  ['advancedOptionCheckCount', 'itemAdvancedOptionCheckCount', 2, 3],
  // A category narrows a list without counting as a filter.
  ['itemCategoriesCheckCount', 'itemCategoriesCheckCount', 2, 1],
] as const)('updates the counts when a panel reports %s', (belong, field, count, total) => {
  dispatch(ItemFilterActions.updateFilterCheckCount(belong, count));
  expect([filter()[field], filter().totalCheckedCount]).toEqual([count, total]);
});

it('ignores the count of an unknown field', () => {
  const before = filter();
  dispatch(ItemFilterActions.updateFilterCheckCount('cache', 1));
  expect(filter()).toBe(before);
});
