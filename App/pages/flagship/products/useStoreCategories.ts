import { skipToken } from '@reduxjs/toolkit/query/react';
import { useEffect } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { useGetFlagshipStoreProductsByCategoryQuery } from '@/store/product/productApi';
import type { StoreId } from '../useFlagshipStore';

interface Question extends StoreId {
  /** Without one it is the whole store. */
  categoryCode?: string;
  /** Where the cart goes; nothing is asked before that is known. */
  destination?: string;
}

/** The categories below one, or below none, in which a store has products. */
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
