import { useRoute, type RouteProp } from '@react-navigation/native';
import { usePagedList, type Page } from '@/components/kit/usePagedList';
import type { RouteParams } from '@/navigation/params';
import { FilterOriginApi } from '@/services/filters/FilterOriginApi';
import AppStore from '@/store/AppStore';
import type { ItemFilterOption } from '@/utils/listing/filterData';
import { FacetPicker } from './FacetPicker';

const PAGE_SIZE = 20;

/**
 * Loads the next origins that the panel doesn't have yet. Skips pages without any, because the list would stop there.
 */
async function findMore(type: string, value: string, pageNo: number): Promise<Page<ItemFilterOption, number>> {
  const { data = [], totalCount = 0 } = await FilterOriginApi.getFilterOrigins(type, value, pageNo, PAGE_SIZE);
  const knownNames = new Set(AppStore.getState().itemFilter.itemOrigins.map(({ name }) => name));
  const items = data
    .filter(({ name }) => !knownNames.has(name))
    .map(({ countryCode: queryCode, ...origin }) => ({ conditionCode: 'zuduCountryOfOrigin', queryCode, ...origin }));
  const next = pageNo * PAGE_SIZE < totalCount ? pageNo + 1 : undefined;
  return items.length === 0 && next ? findMore(type, value, next) : { items, next };
}

/** Starts with the panel's origins, and requests more at the end of the list. */
export default function OriginPicker() {
  const { type, value = '' } = useRoute<RouteProp<RouteParams, 'SelectAllOrigins'>>().params ?? {};
  const { items, refresh, loadMore } = usePagedList<ItemFilterOption, number>({
    isPublic: true,
    load: (pageNo = 1, resolve) =>
      void (type ? findMore(type, value, pageNo).then(resolve, () => resolve()) : resolve({})),
    idOf: ({ queryCode }) => queryCode,
  });
  return <FacetPicker list="itemOrigins" title="allOrigins" more={items} onEndReached={items ? loadMore : refresh} />;
}
