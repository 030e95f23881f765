/*
 * Loads a store's categories in batches, with a few products for each, and returns them as one
 * growing list. `usePagedList` keeps the list and calls `load` with the index of the first
 * category of a batch. Sections left in the Redux cache are shown first, and the effect then
 * refreshes them.
 */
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

/**
 * Stands in for the answer of a category whose request failed.
 */
const NO_SECTIONS = { products: [], categories: [] };
/**
 * Counts categories per batch, whereas `PRODUCTS` is the number of products requested for each of
 * them.
 */
const PAGE_SIZE = 4;
const PRODUCTS = 10;

/** The best sellers of each category. Those further down are requested when the shopper scrolls near them. */
export function useStoreSections(
  { storeCode, storeMode, destination = '' }: StoreId & { destination?: string },
  categories: readonly StoreCategory[],
) {
  const [fetchProducts] = useLazyGetFlagshipStoreProductsByCategoryQuery();
  const queryArgs = ({ code: categoryCode }: StoreCategory) => ({
    storeCode,
    storeMode,
    categoryCode,
    destination,
    pageSize: PRODUCTS,
  });
  /** The cached sections from the last visit. */
  const [cachedSections] = useState(() => {
    const { select } = productEndpoints.getFlagshipStoreProductsByCategory;
    const sections = categories.slice(0, PAGE_SIZE).flatMap((category): Section[] => {
      const { data } = select(queryArgs(category))(AppStore.getState());
      return data ? [{ category, ...data }] : [];
    });
    // All or nothing: of six categories the first four must be cached, of two both. A partial set
    // is dropped, since it would leave gaps in the order.
    return sections.length === Math.min(PAGE_SIZE, categories.length) ? sections : undefined;
  });
  const { refresh, ...list } = usePagedList<Section, number>({
    key: categories.map(({ code }) => code).join(' '),
    isPublic: true,
    initialItems: cachedSections,
    load(from = 0, resolve) {
      // With six categories, the first batch covers 0 to 3 and continues at 4. The second covers 4
      // and 5, and as 8 is past the end, `next` becomes undefined.
      const next = from + PAGE_SIZE;
      const nextCategories = categories.slice(from, next);
      // These triggers resolve with an `error` instead of rejecting, so one failure doesn't
      // discard the other answers.
      void Promise.all(nextCategories.map((category) => fetchProducts(queryArgs(category)))).then((answers) => {
        // A category that fails to load keeps its heading, which leads to all its products.
        const items = nextCategories.map((category, index) => ({ category, ...(answers[index]?.data ?? NO_SECTIONS) }));
        // The batch counts as failed only if no category has answered.
        if (answers.some(({ data }) => data)) resolve({ items, next: next < categories.length ? next : undefined });
        else resolve();
      });
    },
    idOf: ({ category }) => category.code,
  });
  useEffect(() => {
    if (categories.length > 0) refresh();
  }, [categories, refresh]);
  return list;
}
