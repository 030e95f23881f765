import { useAnswer } from '@/components/kit/useAnswer';
import {
  categoryValuesOf,
  getFlagshipStoreProductsByPage,
  getStoreCategories,
} from '@/services/flagship/storeProducts';
import { getFacetByfacetCode } from '@/utils/filters/categoryFacet';
import type { StoreId } from '../useStore';

interface Question extends StoreId {
  /** Without one it is the whole store. */
  categoryCode?: string;
  /** Where the cart goes; nothing is asked before that is known. */
  destination?: string;
}

/** The categories below one, or below none, in which a store has products. */
export function useStoreCategories({ storeCode, storeMode, categoryCode, destination }: Question) {
  return useAnswer({
    key: destination === undefined ? undefined : [storeMode, storeCode, categoryCode].join(' '),
    again: destination,
    isPublic: true,
    async ask() {
      const found = await getFlagshipStoreProductsByPage({ storeCode, storeMode, categoryCode, pageSize: 1 });
      return {
        categories: await getStoreCategories(categoryValuesOf(found), categoryCode),
        /** The one that a store without pages for its categories begins with. */
        first: getFacetByfacetCode(found.facets).values?.[0]?.code?.toString(),
      };
    },
  });
}
export type StoreCategories = ReturnType<typeof useStoreCategories>;
