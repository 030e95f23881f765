import { useCallback, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ApiError } from '@/services/http/options';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import type { RootState } from '@/store/reducers';

type Found = Readonly<Record<string, Product | null | undefined>>;
const NONE: Found = {};

/**
 * What stands on receipts, as the online shop sells it: null for what it does not have. Each product is looked for when
 * it is first drawn; those that are drawn together are asked for together.
 */
export function useShopProducts() {
  const lang = useSelector(({ base }: RootState) => base.session?.lang) ?? '';
  const [products, setProducts] = useState<Readonly<Record<string, Found | undefined>>>({});
  const asked = useRef(new Set<string>());
  const waiting = useRef<string[]>([]);

  const look = useCallback(async () => {
    const numbers = waiting.current;
    waiting.current = [];
    try {
      const search = { query: numbers.join(','), fields: 'FULL', curr: 'HKD', pageSize: numbers.length };
      const { products: found = [] } = await ProductApi.searchProductList(search);
      const productOf = (number: string) =>
        found.find(({ defaultVariantCode }) => defaultVariantCode === number) ?? null;
      const answers = Object.fromEntries(numbers.map((number) => [number, productOf(number)]));
      setProducts((all) => ({ ...all, [lang]: { ...all[lang], ...answers } }));
    } catch (error) {
      const { message, code } = error as ApiError;
      FAEventLogger.sendErrorMessageEventLog({ message, error_code: code });
      // Whoever comes to them again has another try.
      for (const number of numbers) asked.current.delete(lang + number);
    }
  }, [lang]);
  const want = useCallback(
    (number = '') => {
      if (!number || asked.current.has(lang + number)) return;
      asked.current.add(lang + number);
      if (!waiting.current.length) setTimeout(() => void look());
      waiting.current.push(number);
    },
    [look, lang],
  );
  return { products: products[lang] ?? NONE, want };
}
