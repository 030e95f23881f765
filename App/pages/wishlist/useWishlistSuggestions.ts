import { useSelector } from 'react-redux';
import { useAnswer } from '@/components/kit/useAnswer';
import { useDestination } from '@/components/listing/useDestination';
import { searchProducts } from '@/custom-module/products/sources';
import { memberNumberOf } from '@/services/http/headers';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';

const noProducts: readonly Product[] = [];
export const SUGGESTION_COUNT = 2;

/** Some of the products, chosen at random at each visit. */
function pickProducts(products: readonly Product[]) {
  const remainingProducts = [...products];
  return Array.from({ length: SUGGESTION_COUNT }, () =>
    remainingProducts.splice(Math.floor(Math.random() * remainingProducts.length), 1),
  ).flat();
}

/** Products that the member may like, based on earlier purchases; `undefined` while loading. */
export function useWishlistSuggestions() {
  const member = useSelector(({ base }: RootState) => memberNumberOf(base.profileInfo));
  const destination = useDestination();
  const { answer, state } = useAnswer({
    key: member && destination !== undefined ? String(member) : undefined,
    refreshKey: destination,
    async request() {
      const { buConfig } = AppStore.getState().base;
      if (buConfig?.NEXO?.MYLIST_EXCLUSIVE_ENABLE === false) return noProducts;
      const chosen = await ProductApi.getExclusiveProducts({ buConfig, memberNumber: String(member) });
      const { products = [] } = chosen ?? {};
      const codes = products.flatMap((product) =>
        typeof product === 'string' ? product : (product.base_product ?? []),
      );
      if (codes.length < SUGGESTION_COUNT) return noProducts;
      return pickProducts(
        await new Promise<readonly Product[]>((resolve, onFailure) => {
          searchProducts({ productCodes: codes }, resolve, { onFailure });
        }),
      );
    },
  });
  return answer ?? (member && state !== 'failed' ? undefined : noProducts);
}
