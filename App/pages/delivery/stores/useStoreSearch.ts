import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { usePagedList } from '@/components/kit/usePagedList';
import type { Store } from '@/services/delivery/records';
import { StoreApi } from '@/services/delivery/StoreApi';
import type { Position } from '@/store/base/slice';
import type { BrandFilter } from '@/store/delivery/brandSlice';
import type { RootState } from '@/store/reducers';
import { btoa } from '@/utils/Base64Codec';
import type { StoreArea } from './useStoreDistricts';

export interface StoreSearch extends StoreArea {
  keyword: string;
  /** The brands and facilities to filter by. */
  filter?: BrandFilter;
}

/** Brand names in Base64, as the server expects them: as Latin-1 if possible, otherwise as UTF-8. */
export function encodeBrandNames(names: readonly string[]) {
  const text = names.join(',');
  return btoa(/[^ -\xff]/.test(text) ? String.fromCharCode(...new TextEncoder().encode(text)) : text);
}

const queryOf = ({ keyword, region = '', district = '', filter = {} }: StoreSearch, position?: Position) => ({
  keyword: keyword.trim(),
  region,
  district,
  brands: encodeBrandNames(Object.keys(filter.selectBrandMap ?? {})),
  service: Object.keys(filter.selectOptonMap ?? {}).join(','),
  latitude: position?.latitude ?? '',
  longitude: position?.longitude ?? '',
  curr: 'HKD',
  fields: 'FULL',
});

/** The matching stores, page by page. Each search has its own list, so results are never mixed. */
export function useStoreSearch(search: StoreSearch, conditions: object) {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const position = useSelector(({ base }: RootState) => base.latitudeAndLongitude);
  const query = { ...queryOf(search, position), ...conditions };
  const key = JSON.stringify([lang, query]);
  const list = usePagedList<Store, number>({
    key,
    isPublic: true,
    load: (currentPage = 0, resolve) =>
      void StoreApi.getStoreList({ ...query, currentPage }).then(
        ({ stores, pagination }) =>
          resolve({
            items: stores,
            next: currentPage + 1 < (pagination?.totalPages ?? 0) ? currentPage + 1 : undefined,
          }),
        () => resolve(),
      ),
    idOf: ({ zuduStoreNumber }) => zuduStoreNumber,
  });
  const { refresh } = list;
  useEffect(refresh, [refresh]);
  return { ...list, key };
}
