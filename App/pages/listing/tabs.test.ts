import { expect, it } from 'vitest';
import { buildTabRequestOptions, normalizeCachedTabData, shouldRequestTab } from './tabs';

const sorted = (code: string) => ({ response: { sorts: [{ code: 'new' }, { code, selected: true }] } });
it.each([
  ['that was never opened', undefined, true],
  ['that was sorted differently', sorted('bestSeller'), true],
  ['whose sort order is unknown', { response: { sorts: [{ code: 'price-asc' }] } }, true],
  ['only until it has loaded', sorted('price-asc'), false],
])('requests a tab %s: %j', (_, entry, isWanted) =>
  expect(shouldRequestTab({ cachedData: normalizeCachedTabData(entry), currentSortType: 'price-asc' })).toBe(isWanted),
);

it.each([
  [{}, 'bestSeller', 'bestSeller'],
  [{ sortType: 'new' }, 'new', 'new'],
  [{ sortType: 'new', sort: 'price-asc' }, 'new', 'price-asc'],
])('sorts a tab by %j', (selectedSorting, sortType, sort) =>
  expect(buildTabRequestOptions({ categoryCode: '04', defaultSortType: 'bestSeller', selectedSorting })).toEqual({
    categoryCode: '04',
    currentPage: 0,
    sortType,
    sort,
    originalPathValue: undefined,
  }),
);
