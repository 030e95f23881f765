import { useCallback, useRef, useState } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ApiError } from '@/services/http/options';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';

export type ReceiptProducts = Readonly<Record<string, Product | null | undefined>>;

/**
 * The products of receipts as the online shop sells them; null for those that it does not sell. Each product is
 * requested when it is first rendered, together with the others that appear at the same time.
 */
export function useReceiptProducts() {
  const [products, setProducts] = useState<ReceiptProducts>({});
  const requestedNumbers = useRef(new Set<string>());
  const pendingNumbers = useRef<string[]>([]);

  const loadProducts = useCallback(async () => {
    const numbers = pendingNumbers.current;
    pendingNumbers.current = [];
    try {
      const search = { query: numbers.join(','), fields: 'FULL', curr: 'HKD', pageSize: numbers.length };
      const { products: foundProducts = [] } = await ProductApi.searchProductList(search);
      const productOf = (number: string) =>
        foundProducts.find(({ defaultVariantCode }) => defaultVariantCode === number) ?? null;
      setProducts((all) => ({ ...all, ...Object.fromEntries(numbers.map((number) => [number, productOf(number)])) }));
    } catch (error) {
      const { message, code } = error as ApiError;
      FAEventLogger.sendErrorMessageEventLog({ message, error_code: code });
      // They are requested again when their rows mount again.
      for (const number of numbers) requestedNumbers.current.delete(number);
    }
  }, []);
  const requestProduct = useCallback(
    (number = '') => {
      if (!number || requestedNumbers.current.has(number)) return;
      requestedNumbers.current.add(number);
      if (!pendingNumbers.current.length) setTimeout(() => void loadProducts());
      pendingNumbers.current.push(number);
    },
    [loadProducts],
  );
  return { products, requestProduct };
}
