import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import type { Product } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { normalizeSearchResult } from '@/store/product/normalizeSearchResult';
import type { RootState } from '@/store/reducers';

interface Bought {
  products: readonly Product[];
  /** How many there are, including those that the shop no longer sells. */
  total?: number;
  state: 'loading' | 'known' | 'failed';
}

const loading: Bought = { products: [], state: 'loading' };
const noPurchases: Bought = { products: [], state: 'known' };

/** Products that the member has bought before, at most this many. Guests have none. */
export function useBoughtBefore(maxNoOfProducts: number): Bought {
  const isLogin = useSelector(({ base }: RootState) => Boolean(base.isLogin));
  const [purchases, setPurchases] = useState(loading);
  useEffect(() => {
    if (!isLogin) return undefined;
    let isWanted = true;
    const handleResult = (found: Bought) => {
      if (isWanted) setPurchases(found);
    };
    WishlistApi.getBuyItAgainList({ maxNoOfProducts }).then(
      ({ data }) =>
        handleResult({
          products: data?.products ? (normalizeSearchResult(data).products ?? []) : [],
          total: data?.pagination?.totalResults,
          state: 'known',
        }),
      () => handleResult({ products: [], state: 'failed' }),
    );
    return () => {
      isWanted = false;
      // The next member must not see it.
      setPurchases(loading);
    };
  }, [isLogin, maxNoOfProducts]);
  return isLogin ? purchases : noPurchases;
}
