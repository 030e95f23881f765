/*
 * Loads the products behind the viewed codes, which come from NexoClient or from the store
 * depending on the shop's configuration. Failures end as an empty list, so the hook needs no error
 * state.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import type { ApiError } from '@/services/http/options';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { getViewedProductList } from './getViewedProductList';

async function viewedCodes() {
  const { base, search } = AppStore.getState();
  if (base.buConfig?.NEXO?.RECENTLY_VIEW_ENABLE !== true) return search.viewedProductsCode;
  const codes = (await NexoClient.getRecentlyView().catch(() => undefined))?.productCode ?? [];
  // The codes can arrive as one string: 'a,,b' becomes ['a', 'b'], without the empty part.
  return typeof codes === 'string' ? codes.split(',').filter(Boolean) : codes;
}

async function load() {
  const codes = await viewedCodes();
  if (codes.length === 0) return [];
  const request = { currentPage: 0, pageSize: 20, query: codes.join(' '), ignoreSort: true, filterOOS: false };
  try {
    return getViewedProductList(await ProductApi.searchProductList({ ...request, sort: 'productCode' }), codes);
  } catch (error) {
    const { message, code } = error as ApiError;
    FAEventLogger.sendErrorMessageEventLog({ message, error_code: code });
    return [];
  }
}

/** What a member has looked at last, asked for anew whenever the screen is in front. */
export function useRecentlyViewed() {
  const isFocused = useIsFocused();
  const isWanted = useSelector(
    ({ base }: RootState) => base.isLogin === true && Boolean(base.buConfig?.SEARCH?.RECENTLY_VIEW_ENABLE),
  );
  const [products, setProducts] = useState<readonly Product[]>([]);
  useEffect(() => {
    if (!isWanted || !isFocused) return undefined;
    // The cleanup clears this flag, so an answer that arrives after the screen has lost focus is
    // ignored. An empty answer is ignored too, which keeps the earlier products in view after a
    // failed request.
    let isNewest = true;
    void load().then((viewed) => isNewest && viewed.length > 0 && setProducts(viewed));
    return () => void (isNewest = false);
  }, [isWanted, isFocused]);
  // The state outlives a logout, so the products are withheld here.
  return isWanted ? products : [];
}
