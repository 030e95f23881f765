import { useEffect } from 'react';
import { usePagedList } from '@/components/kit/usePagedList';
import {
  categoryValuesOf,
  getFlagshipStoreProductsByPage,
  getStoreCategories,
  type StoreCategory,
} from '@/services/flagship/storeProducts';
import type { Product } from '@/services/product/records';
import { prepared } from '@/store/product/prepared';
import type { StoreId } from '../useStore';

interface Section {
  category: StoreCategory;
  products: readonly Product[];
  /** What the category is divided into. */
  categories: readonly StoreCategory[];
}

const AT_ONCE = 4;
const PRODUCTS = 10;

/** The best of each category. Those further down are asked for when the shopper comes near. */
export function useStoreSections({ storeCode, storeMode }: StoreId, categories: readonly StoreCategory[]) {
  async function load(category: StoreCategory): Promise<Section> {
    const { code: categoryCode } = category;
    const found = await getFlagshipStoreProductsByPage({ storeCode, storeMode, categoryCode, pageSize: PRODUCTS });
    const below = await getStoreCategories(categoryValuesOf(found), categoryCode).catch(() => []);
    return { category, products: prepared(found).products ?? [], categories: below };
  }
  const { refresh, ...list } = usePagedList<Section, number>({
    key: categories.map(({ code }) => code).join(' '),
    isPublic: true,
    load(from = 0, end) {
      const next = from + AT_ONCE;
      void Promise.all(categories.slice(from, next).map(load)).then(
        (items) => end({ items, next: next < categories.length ? next : undefined }),
        () => end(),
      );
    },
    idOf: ({ category }) => category.code,
  });
  useEffect(() => {
    if (categories.length > 0) refresh();
  }, [categories, refresh]);
  return list;
}
