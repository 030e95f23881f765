import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { useLazyGetBriefRecentlyViewedProductListQuery } from '@/store/product/productApi';
import type { RootState } from '@/store/reducers';
import { getViewedProductList } from './getViewedProductList';

/** The codes of the recently viewed products, newest first, from the recommendation service or this device. */
export async function fetchRecentlyViewedCodes() {
  const { base, search } = AppStore.getState();
  if (base.buConfig?.NEXO?.RECENTLY_VIEW_ENABLE !== true) return search.viewedProductsCode;
  const codes = (await NexoClient.getRecentlyView())?.productCode ?? [];
  return typeof codes === 'string' ? codes.split(',').filter(Boolean) : codes;
}

interface Viewed {
  products: readonly Product[];
  /** The total number, if known: `products` has only the last of them. */
  total?: number;
}

const UNKNOWN: Viewed = { products: [] };

type Find = ReturnType<typeof useLazyGetBriefRecentlyViewedProductListQuery>[0];
async function loadViewed(find: Find): Promise<Viewed | undefined> {
  const codes = await fetchRecentlyViewedCodes();
  if (codes.length === 0) return { products: [], total: 0 };
  const { data, error } = await find(codes);
  if (data) return { products: getViewedProductList(data, codes), total: data.totalCount };
  if (error && 'code' in error)
    FAEventLogger.sendErrorMessageEventLog({ message: error.message, error_code: error.code });
  return undefined;
}

/**
 * The member's recently viewed products, reloaded whenever the screen is focused. The shop can turn them off for each
 * `place`.
 */
export function useRecentlyViewed(place: 'SEARCH' | 'MYLIST') {
  const isFocused = useIsFocused();
  const isWanted = useSelector(
    ({ base }: RootState) => base.isLogin === true && Boolean(base.buConfig?.[place]?.RECENTLY_VIEW_ENABLE),
  );
  const [fetchProducts] = useLazyGetBriefRecentlyViewedProductListQuery();
  const [viewedProducts, setViewedProducts] = useState(UNKNOWN);
  useEffect(() => {
    if (!isWanted || !isFocused) return undefined;
    let isNewest = true;
    loadViewed(fetchProducts).then(
      (found) => isNewest && found && setViewedProducts(found),
      () => undefined,
    );
    return () => {
      isNewest = false;
    };
  }, [isWanted, isFocused, fetchProducts]);
  return isWanted ? viewedProducts : undefined;
}
