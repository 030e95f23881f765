import { put, select } from 'typed-redux-saga';
import type { Facet } from '@/services/product/records';
import { filterLists } from '@/utils/listing/filterLists';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import ItemFilterActions, { CURRENT_LIST_CACHE_KEY } from './slice';

let onScreen: readonly Facet[] | undefined;

/** Called by the workers that load product lists: makes the filter panels offer the options in these facets. */
export function* setFilterCacheByFacets(facets: readonly Facet[], isSDD?: boolean) {
  onScreen = facets;
  yield* put(ItemFilterActions.setCacheAndUseThis(CURRENT_LIST_CACHE_KEY, filterLists(facets, isSDD)));
}

export function* setFilterCacheByFacetsByAction({
  filter,
}: ReturnType<typeof ItemFilterActions.setFilterCacheByFacetsByAction>) {
  const cached = yield* select(({ itemFilter }: RootState) => itemFilter.cache[CURRENT_LIST_CACHE_KEY]);
  // After a visit to a facet's own page, the cached selection is newer than the list's.
  if (filter && !(cached && filter === onScreen)) yield* setFilterCacheByFacets(filter);
}

export const workers = { setFilterCacheByFacetsByAction } satisfies Workers<typeof ItemFilterActions>;
