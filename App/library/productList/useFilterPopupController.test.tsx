/*
 * Tests the filter popup's state through its hook, with a fake shop whose answers are held back
 * until a test releases them. `open` renders the hook with shared settings, and `shown` and
 * `range` reduce its state to short lists that are easy to compare. Each choice adds an entry to
 * `calls`, in order, and a test ends these entries in whatever order it needs. The recorded calls
 * and spies are shared by all tests, so they are emptied before each one.
 */
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import type { FacetValue, ProductSearchResult } from '@/services/product/records';
import { useFilterPopupController, type FilterPopupOptions } from './useFilterPopupController';

const SORTED = 'milk:relevance';
/**
 * Builds a response whose query is the sorted search plus the given conditions. Brand A is
 * selected if they contain ":A", and the prices become the values of the price facet.
 */
const answer = (conditions: string, prices: string[] = ['12.4', '0', '48']): ProductSearchResult => ({
  currentQuery: { query: { value: SORTED + conditions } },
  facets: [
    { name: 'Category', code: 'category', priority: 9, values: [{ name: 'Dairy', selected: true }] },
    { name: 'Price', code: 'priceValue', priority: 1, values: prices.map((code) => ({ code })) },
    {
      name: 'Brand',
      code: 'brand',
      priority: 5,
      values: [{ name: 'A', count: 3, selected: conditions.includes(':A') }],
    },
    { name: 'Organic', code: 'organic' },
  ],
});

const calls: { query?: string; end: (result?: ProductSearchResult) => Promise<void> }[] = [];
const operations = {
  callAPI: ({ query }: { query?: string }) =>
    new Promise<ProductSearchResult>((resolve, reject) => {
      // Settling inside an async `act` lets the hook finish its state updates before the test goes
      // on. Without a result, the request fails.
      const end = (result?: ProductSearchResult) =>
        act(async () => (result ? resolve(result) : reject(new Error('The shop is away'))));
      calls.push({ query, end });
    }),
  onApplyBtnClick: vi.fn(),
  saveSliderData: vi.fn(),
};
beforeEach(() => {
  calls.length = 0;
  vi.clearAllMocks();
});

const first = answer('');
/**
 * `firstTimeSelected: false` starts on the list of categories, so tests that need an open facet
 * click one first.
 */
const settings: Omit<FilterPopupOptions, keyof typeof operations> = {
  apiData: first,
  firstTimeApiData: first,
  firstTimeSelected: false,
  hiddenFilterItem: ['category'],
  setFilterItemToSlider: [{ name: 'Price', code: 'priceValue' }],
  combineFilterItem: [{ name: 'Diet', code: 'diet', targetFilters: ['organic', 'vegan'] }],
  getCallApiLoadingFromReRender: true,
};
function open(more: Partial<FilterPopupOptions> = {}) {
  const { result } = renderHook(() => useFilterPopupController({ ...operations, ...settings, ...more }));
  // Reads the hook's state afresh each time, because handlers taken from an earlier render would
  // still see the old query.
  const now = () => result.current;
  const shown = () =>
    now().filterCategoryItemNameList.map(({ name, selectedValues }) => [
      name,
      ...selectedValues.map((one) => one.name),
    ]);
  return { now, shown };
}
const range = (lists: ReturnType<ReturnType<typeof open>['now']>) =>
  [lists.selectedMinMaxRange, lists.totalMinMaxRange].map(([entry]) => entry?.range);

it('lists the categories with their selected values', () => {
  // Category is hidden despite the highest priority, and Organic appears only within Diet. Price
  // shows 10 - 50 from the query, while both ranges are 12 to 48: 12.4 is rounded down, and the
  // price 0 does not lower the minimum.
  const { now, shown } = open({ apiData: answer(':brand:A:priceValue:%5B10+TO+50%5D:organic:true') });
  expect(shown()).toEqual([
    ['Brand', 'A'],
    ['Price', '10 - 50'],
    ['Diet', 'organic'],
  ]);
  expect(range(now())).toEqual([
    [12, 48],
    [12, 48],
  ]);
  expect(first.facets?.[0]?.name).toBe('Category');
});

it.each([
  ['', `${SORTED}:priceValue:%5B10%20TO%2050%5D`],
  [':priceValue:[5 TO 80]:brand:A', `${SORTED}:priceValue:%5B10%20TO%2050%5D:brand:A`],
])('adds or replaces a price range in "%s"', (conditions, query) => {
  const { now } = open({ apiData: answer(conditions) });
  act(() => now().onSliderChange('priceValue', [10, 50]));
  expect(calls.map((call) => call.query)).toEqual([query]);
  // The new range shows before any response has arrived, even though it goes beyond the total of
  // 12 to 48.
  expect(range(now())[0]).toEqual([10, 50]);
});

it('previews a value whose query is a string or an object', () => {
  const { now } = open();
  for (const query of ['a', { query: { value: 'b' } }]) act(() => now().onCategoryItemClick({ query } as FacetValue));
  expect(calls.map((call) => call.query)).toEqual(['a', 'b']);
});

it('clears one facet, but keeps a value with the same name', () => {
  // The conditions are pairs: maker=brand, brand=A, maker=AB and brand=AB. Both brand pairs must
  // go, while "brand" as the value of maker has to stay.
  const { now } = open({ apiData: answer(':maker:brand:brand:A:maker:AB:brand:AB') });
  act(() => now().resetTargetFacetData('brand'));
  expect(calls[0]?.query).toBe(`${SORTED}:maker:brand:maker:AB`);
});

it('ignores outdated responses, and stops loading when a request fails', async () => {
  const { now, shown } = open();
  const choose = (query: string) => act(() => now().onCategoryItemClick({ query: { query: { value: query } } }));
  choose('old');
  choose('new');
  // The newer request is answered first. The older answer that follows must neither replace Brand
  // A nor start the loading state again.
  await calls[1]?.end(answer(':brand:A'));
  expect(now().isLoading).toBe(false);
  await calls[0]?.end(answer(':brand:old'));
  expect(shown()[0]).toEqual(['Brand', 'A']);

  choose('lost');
  expect(now().isLoading).toBe(true);
  await calls[2]?.end();
  expect([now().isLoading, shown()[0]]).toEqual([false, ['Brand', 'A']]);

  choose('late');
  // A reset while a preview is pending goes back to the first response, so the late answer with
  // Brand A has no effect.
  act(() => now().resetFilterData());
  await calls[3]?.end(answer(':brand:A'));
  expect([now().isLoading, shown()[0]]).toEqual([false, ['Brand']]);
});

it('returns from a category to the list first, then applies the changes', async () => {
  const { now } = open();
  act(() => now().onFilterApply());
  // Nothing has changed yet, so the popup is applied without a result.
  expect(operations.onApplyBtnClick.mock.calls).toEqual([[]]);

  act(() => now().onCategoryBtnClick({ name: 'Brand', code: 'brand' }));
  act(() => now().onCategoryItemClick({ query: { query: { value: 'brand' } } }));
  const result = answer(':brand:A');
  await calls[0]?.end(result);
  expect([now().selectedFacet?.name, now().subFilterIsSelected]).toEqual(['Brand', true]);
  // With a facet open, the first press only closes it. The second one saves the ranges and hands
  // over the result.
  act(() => now().onFilterApply());
  expect(now().selectedFacet).toBeUndefined();
  expect(operations.saveSliderData).not.toHaveBeenCalled();
  act(() => now().onFilterApply());
  expect(operations.onApplyBtnClick).toHaveBeenLastCalledWith(result);
  expect(operations.saveSliderData).toHaveBeenCalledOnce();
});

it.each([
  [true, [12, 90]],
  [false, [12, 48]],
])('extends a range with later responses: %s', async (canGrow, total) => {
  const { now } = open({ sliderItemDontUpdateMinMax: canGrow });
  act(() => now().resetTargetFacetData('priceValue'));
  await calls[0]?.end(answer('', ['20', '89.5']));
  expect(range(now())).toEqual([total, total]);
});

it('discards the choices in a category when going back', async () => {
  const { now, shown } = open();
  act(() => now().onCategoryBtnClick({ name: 'Brand', code: 'brand' }));
  act(() => now().onCategoryItemClick({ query: { query: { value: 'brand' } } }));
  await calls[0]?.end(answer(':brand:A'));
  // The popup started on the list of categories, so going back restores the response that was
  // current when Brand was opened.
  act(() => now().lv2goBackToNonSelectedFacet());
  expect([now().selectedFacet, shown()[0]]).toEqual([undefined, ['Brand']]);
});
