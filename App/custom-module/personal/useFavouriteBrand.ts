import { useEffect, useRef, useState } from 'react';
import type { Product } from '@/services/product/records';
import type { FavoriteBrand } from '@/services/product/searchRecords';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import AppStore from '@/store/AppStore';
import { useRetryKey } from '@/store/base/useRetryKey';
import type { CustomModuleProps } from '../props';
import { getBrandProducts, type Stock } from './tileProducts';

interface Drawn {
  brand: FavoriteBrand;
  products: readonly Product[];
}

async function pickBrand(memberNumber: string): Promise<FavoriteBrand | undefined> {
  const { veltraToken = '', buConfig } = AppStore.getState().base;
  const answer = await PromotionApi.getFavoriteBrands({ memberNumber, 'X-JWT-HASH': veltraToken }, buConfig);
  const brands =
    answer?.categories?.flatMap(({ brands: categoryBrands }) => categoryBrands ?? []).filter(({ brand }) => brand) ??
    [];
  return brands[Math.floor(Math.random() * brands.length)];
}

interface Wanted extends Pick<CustomModuleProps, 'isFocus' | 'isHomeRouteFocused'> {
  memberNumber: string;
  /** The member and delivery place to load for; undefined while nothing has to be loaded. */
  loadKey?: string;
  stock?: Stock;
}

/**
 * One of the brands that a member buys most, chosen at random, with its best sellers. After a visit to another tab, the
 * choice is made again.
 */
export function useFavouriteBrand({ isFocus, isHomeRouteFocused, memberNumber, loadKey, stock }: Wanted) {
  const [drawn, setDrawn] = useState<Drawn>();
  const lastLoad = useRef<{ key?: string }>({});
  const retryKey = useRetryKey();
  useEffect(
    () => () => {
      lastLoad.current = {};
    },
    [],
  );
  useEffect(() => {
    if (!isFocus) {
      if (isHomeRouteFocused) lastLoad.current = {};
      return;
    }
    if (!loadKey || !stock || lastLoad.current.key === loadKey) return;
    const load: { key?: string } = { key: loadKey };
    lastLoad.current = load;
    const isNewest = () => lastLoad.current === load;
    void (async () => {
      try {
        const brand = await pickBrand(memberNumber);
        if (!brand?.brand || !isNewest()) return;
        const products = await getBrandProducts(brand.brand, stock);
        if (products.length > 0 && isNewest()) setDrawn({ brand, products });
      } catch {
        // The next visit tries again, or the return of the connection.
        load.key = undefined;
      }
    })();
  }, [isFocus, isHomeRouteFocused, memberNumber, loadKey, stock, retryKey]);
  return drawn;
}
