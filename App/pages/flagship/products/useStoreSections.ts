import { useEffect, useState } from 'react';
import { usePagedList } from '@/components/kit/usePagedList';
import type { StoreCategory } from '@/services/flagship/storeProducts';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { productEndpoints, useLazyGetFlagshipStoreProductsByCategoryQuery } from '@/store/product/productApi';
import type { StoreId } from '../useFlagshipStore';

interface Section {
  category: StoreCategory;
  products: readonly Product[];
  /** The subcategories of the category. */
  categories: readonly StoreCategory[];
}

const NOTHING = { products: [], categories: [] };
const AT_ONCE = 4;
const PRODUCTS = 10;

/** The best sellers of each category. Those further down are requested when the shopper scrolls near them. */
export function useStoreSections(
  { storeCode, storeMode, destination = '' }: StoreId & { destination?: string },
  categories: readonly StoreCategory[],
) {
  const [ask] = useLazyGetFlagshipStoreProductsByCategoryQuery();
  const about = ({ code: categoryCode }: StoreCategory) => ({
    storeCode,
    storeMode,
    categoryCode,
    destination,
    pageSize: PRODUCTS,
  });
  /** The cached sections from the last visit. */
  const [known] = useState(() => {
    const { select } = productEndpoints.getFlagshipStoreProductsByCategory;
    const sections = categories.slice(0, AT_ONCE).flatMap((category): Section[] => {
      const { data } = select(about(category))(AppStore.getState());
      return data ? [{ category, ...data }] : [];
    });
    return sections.length === Math.min(AT_ONCE, categories.length) ? sections : undefined;
  });
  const { refresh, ...list } = usePagedList<Section, number>({
    key: categories.map(({ code }) => code).join(' '),
    isPublic: true,
    known,
    load(from = 0, end) {
      const next = from + AT_ONCE;
      const wanted = categories.slice(from, next);
      void Promise.all(wanted.map((category) => ask(about(category)))).then((answers) => {
        // A category that fails to load keeps its heading, which leads to all its products.
        const items = wanted.map((category, at) => ({ category, ...(answers[at]?.data ?? NOTHING) }));
        if (answers.some(({ data }) => data)) end({ items, next: next < categories.length ? next : undefined });
        else end();
      });
    },
    idOf: ({ category }) => category.code,
  });
  useEffect(() => {
    if (categories.length > 0) refresh();
  }, [categories, refresh]);
  return list;
}
