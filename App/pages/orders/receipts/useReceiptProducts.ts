import { useCallback, useRef, useState } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ApiError } from '@/services/http/options';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';

type Found = Readonly<Record<string, Product | null | undefined>>;

/**
 * The products of receipts as the online shop sells them; null for those that it does not sell. Each product is
 * requested when it is first rendered, together with the others that appear at the same time.
 */
export function useReceiptProducts() {
  const [products, setProducts] = useState<Found>({});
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
      setProducts((all) => ({ ...all, ...Object.fromEntries(numbers.map((number) => [number, productOf(number)])) }));
    } catch (error) {
      const { message, code } = error as ApiError;
      FAEventLogger.sendErrorMessageEventLog({ message, error_code: code });
      // They are requested again when their rows mount again.
      for (const number of numbers) asked.current.delete(number);
    }
  }, []);
  const want = useCallback(
    (number = '') => {
      if (!number || asked.current.has(number)) return;
      asked.current.add(number);
      if (!waiting.current.length) setTimeout(() => void look());
      waiting.current.push(number);
    },
    [look],
  );
  return { products, want };
}
