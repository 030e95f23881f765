import { put, select } from 'typed-redux-saga';
import type { Facet } from '@/services/product/records';
import { filterLists } from '@/utils/listing/filterLists';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import ItemFilterActions, { ON_SCREEN } from './slice';

let onScreen: readonly Facet[] | undefined;

/** A step of the loaders: from now on the filter panels offer what these facets hold. */
export function* setFilterCacheByFacets(facets: readonly Facet[], isSDD?: boolean) {
  onScreen = facets;
  yield* put(ItemFilterActions.setCacheAndUseThis(ON_SCREEN, filterLists(facets, isSDD)));
}

export function* setFilterCacheByFacetsByAction({
  filter,
}: ReturnType<typeof ItemFilterActions.setFilterCacheByFacetsByAction>) {
  const cached = yield* select(({ itemFilter }: RootState) => itemFilter.cache[ON_SCREEN]);
  // After a visit to a facet's own page the cached ticks are newer than the list's.
  if (filter && !(cached && filter === onScreen)) yield* setFilterCacheByFacets(filter);
}

export const workers = { setFilterCacheByFacetsByAction } satisfies Workers<typeof ItemFilterActions>;
