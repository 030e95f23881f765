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
const nothing: Bought = { products: [], state: 'known' };

/** Products that the member has bought before, at most this many. Guests have none. */
export function useBoughtBefore(maxNoOfProducts: number): Bought {
  const isLogin = useSelector(({ base }: RootState) => Boolean(base.isLogin));
  const [bought, setBought] = useState(loading);
  useEffect(() => {
    if (!isLogin) return undefined;
    let isWanted = true;
    const keep = (found: Bought) => {
      if (isWanted) setBought(found);
    };
    WishlistApi.getBuyItAgainList({ maxNoOfProducts }).then(
      ({ data }) =>
        keep({
          products: data?.products ? (normalizeSearchResult(data).products ?? []) : [],
          total: data?.pagination?.totalResults,
          state: 'known',
        }),
      () => keep({ products: [], state: 'failed' }),
    );
    return () => {
      isWanted = false;
      // The next member must not see it.
      setBought(loading);
    };
  }, [isLogin, maxNoOfProducts]);
  return isLogin ? bought : nothing;
}
