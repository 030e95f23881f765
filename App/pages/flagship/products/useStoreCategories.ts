import { skipToken } from '@reduxjs/toolkit/query/react';
import { useEffect } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { useGetFlagshipStoreProductsByCategoryQuery } from '@/store/product/productApi';
import type { StoreId } from '../useFlagshipStore';

interface Question extends StoreId {
  /** If undefined, the whole store. */
  categoryCode?: string;
  /** The destination of the cart. Nothing is requested until it is known. */
  destination?: string;
}

/** The subcategories of a category, or the categories of a whole store, that contain products. */
export function useStoreCategories({ storeCode, storeMode, categoryCode, destination }: Question) {
  const { currentData, error, isError, refetch } = useGetFlagshipStoreProductsByCategoryQuery(
    destination === undefined ? skipToken : { storeCode, storeMode, categoryCode, destination, pageSize: 1 },
    { refetchOnMountOrArgChange: true },
  );
  useEffect(() => {
    if (error) FAEventLogger.sendErrorMessageEventLog({ message: error.message, error_code: error.code });
  }, [error]);
  return { answer: currentData, hasFailed: isError, refresh: refetch };
}
export type StoreCategories = ReturnType<typeof useStoreCategories>;
