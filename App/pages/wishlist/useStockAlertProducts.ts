/*
 * Loads the products a member wants to be told about, page by page, and splits them into those
 * back in stock and those still out. Removed products are hidden by their code instead of
 * reloading the list. The products still visible are mirrored in a ref, from which load works out
 * the next page, so removals shift the paging along with the server's list.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { usePagedList } from '@/components/kit/usePagedList';
import { removeStockAlert } from '@/components/wishlist/notifyMe';
import type { Product } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import type { RootState } from '@/store/reducers';
import { useDoubleTaps } from './useDoubleTaps';

const pageSize = 20;
const maxNoOfProducts = 100;
/**
 * Low stock still counts as available. Any other status, or none at all, puts a product among
 * those that are out.
 */
const IN_STOCK = ['inStock', 'lowStock', 'lowInStock'];

/** The products that the member waits for, page by page, and which of them are back in stock. */
export function useStockAlertProducts() {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const [removedCodes, setRemovedCodes] = useState<ReadonlySet<unknown>>(new Set());
  // Lets load read the latest visible products when it is called, without depending on the render
  // in which it was created.
  const shownProducts = useRef<readonly Product[]>([]);
  const { items, refresh, ...list } = usePagedList<Product, 'more'>({
    key: lang,
    idOf: ({ code }) => code,
    load(next, resolve) {
      // Without a next marker the list starts afresh, so nothing counts as already shown and page
      // 0 is requested.
      const previousProducts = next ? shownProducts.current : [];
      // After removals, later products have moved up to earlier pages.
      const queryParam = { currentPage: Math.floor(previousProducts.length / pageSize), pageSize, maxNoOfProducts };
      WishlistApi.getNotifyMe({ userId: 'current', queryParam }).then(
        ({ data }) => {
          const products = data?.results?.flatMap(({ product }) => product ?? []) ?? [];
          // Counts only products not yet shown, since a page requested again after removals
          // repeats some. With 17 shown and a page of 20 that contains them, 3 are new; at a total
          // of 25, 20 < 25 keeps the list open. A page with nothing new ends it, as asking again
          // would bring the same page.
          const newCount = products.filter(({ code }) => !previousProducts.some((other) => other.code === code)).length;
          const total = data?.pagination?.totalCount;
          resolve({
            items: products,
            total,
            next: newCount && previousProducts.length + newCount < (total ?? 0) ? 'more' : undefined,
          });
        },
        () => resolve(),
      );
    },
  });
  useEffect(refresh, [refresh]);

  const products = useMemo(() => items?.filter(({ code }) => !removedCodes.has(code)), [items, removedCodes]);
  useEffect(() => {
    shownProducts.current = products ?? [];
  }, [products]);

  const isSecondTap = useDoubleTaps();
  // Resolves without a change when the tap is ignored or the alert could not be removed, so the
  // product stays visible.
  const remove = useCallback(
    async (product: Product) => {
      const { code = '', defaultVariantCode = code } = product;
      // The tap check must come first: it also records the time of the tap, and it has to stop the
      // second tap before a request is sent.
      if (isSecondTap() || !(await removeStockAlert(product, defaultVariantCode))) return;
      // Builds a new Set, because React would not notice a change made to the existing one.
      setRemovedCodes((all) => new Set([...all, code]));
    },
    [isSecondTap],
  );
  const isBackInStock = ({ stock }: Product) => IN_STOCK.includes(stock?.stockLevelStatus ?? '');
  return {
    ...list,
    refresh,
    products,
    back: products?.filter(isBackInStock) ?? [],
    out: products?.filter((product) => !isBackInStock(product)) ?? [],
    remove,
  };
}
