import { put } from 'typed-redux-saga';
import type { Facet } from '@/services/product/records';
import { filterLists } from '@/utils/listing/filterLists';
import ItemFilterActions from './slice';
import type { Workers } from '../watch';

/** The filters of the list on screen stand under this name. */
const ON_SCREEN = 'cached';

/** A step of the loaders: from now on the filter panels offer what these facets hold. */
export function* setFilterCacheByFacets(facets: readonly Facet[], isSDD?: boolean) {
  yield* put(ItemFilterActions.setCacheAndUseThis(ON_SCREEN, filterLists(facets, isSDD)));
}

export function* setFilterCacheByFacetsByAction({
  filter,
}: ReturnType<typeof ItemFilterActions.setFilterCacheByFacetsByAction>) {
  if (filter) yield* setFilterCacheByFacets(filter);
}

export const workers = { setFilterCacheByFacetsByAction } satisfies Workers<typeof ItemFilterActions>;
