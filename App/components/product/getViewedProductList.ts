import type { Product, ProductSearchResult } from '@/services/product/records';
import { withoutPrefix } from '@/utils/cart/ids';

/** The products that were found, in the order in which they were looked at. */
export function getViewedProductList({ products = [] }: ProductSearchResult, codes: readonly string[] = []) {
  const byCode = new Map<string, Product>();
  for (const product of products) {
    const code = withoutPrefix(product.code ?? '');
    if (!byCode.has(code)) byCode.set(code, product);
  }
  return [...new Set(codes.map(withoutPrefix))].flatMap((code) => byCode.get(code) ?? []);
}
