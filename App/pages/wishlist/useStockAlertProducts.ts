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
const IN_STOCK = ['inStock', 'lowStock'];

/** The products that the member waits for, page by page, and which of them are back in stock. */
export function useStockAlertProducts() {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const [gone, setGone] = useState<ReadonlySet<unknown>>(new Set());
  const shown = useRef<readonly Product[]>([]);
  const { items, refresh, ...list } = usePagedList<Product, 'more'>({
    key: lang,
    idOf: ({ code }) => code,
    load(next, end) {
      const before = next ? shown.current : [];
      // After removals, later products have moved up to earlier pages.
      const queryParam = { currentPage: Math.floor(before.length / pageSize), pageSize, maxNoOfProducts };
      WishlistApi.getNotifyMe({ userId: 'current', queryParam }).then(
        ({ data }) => {
          const products = data?.results?.flatMap(({ product }) => product ?? []) ?? [];
          const added = products.filter(({ code }) => !before.some((known) => known.code === code)).length;
          const total = data?.pagination?.totalCount;
          end({ items: products, total, next: added && before.length + added < (total ?? 0) ? 'more' : undefined });
        },
        () => end(),
      );
    },
  });
  useEffect(refresh, [refresh]);

  const products = useMemo(() => items?.filter(({ code }) => !gone.has(code)), [items, gone]);
  useEffect(() => {
    shown.current = products ?? [];
  }, [products]);

  const isSecondTap = useDoubleTaps();
  const remove = useCallback(
    async (product: Product) => {
      const { code = '', defaultVariantCode = code } = product;
      if (isSecondTap() || !(await removeStockAlert(product, defaultVariantCode))) return;
      setGone((all) => new Set([...all, code]));
    },
    [isSecondTap],
  );
  const isBack = ({ stock }: Product) => IN_STOCK.includes(stock?.stockLevelStatus ?? '');
  return {
    ...list,
    refresh,
    products,
    back: products?.filter(isBack) ?? [],
    out: products?.filter((product) => !isBack(product)) ?? [],
    remove,
  };
}
