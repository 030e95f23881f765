import { useSelector } from 'react-redux';
import { useAnswer } from '@/components/kit/useAnswer';
import type { Product } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { normalizeSearchResult } from '@/store/product/normalizeSearchResult';
import type { RootState } from '@/store/reducers';

interface Bought {
  products: readonly Product[];
  /** How many there are, including those that the shop no longer sells. */
  total?: number;
}

const noPurchases: Bought = { products: [] };

async function loadPurchases(maxNoOfProducts: number): Promise<Bought> {
  const { data } = await WishlistApi.getBuyItAgainList({ maxNoOfProducts });
  const { products = [] } = data?.products ? normalizeSearchResult(data) : noPurchases;
  return { products, total: data?.pagination?.totalResults };
}

/** Products that the member has bought before, at most this many. Guests have none. */
export function useBoughtBefore(maxNoOfProducts: number) {
  const isLogin = useSelector(({ base }: RootState) => Boolean(base.isLogin));
  const { answer = noPurchases, state } = useAnswer({
    key: isLogin ? String(maxNoOfProducts) : undefined,
    request: () => loadPurchases(maxNoOfProducts),
  });
  return { ...answer, state: isLogin ? state : 'loaded' };
}
