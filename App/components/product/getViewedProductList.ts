import type { Product, ProductSearchResult } from '@/services/product/records';
import { stripBpPrefix } from '@/utils/cart/ids';

/** The products found, in the order in which they were viewed. */
export function getViewedProductList({ products = [] }: ProductSearchResult, codes: readonly string[] = []) {
  const byCode = new Map<string, Product>();
  for (const product of products) {
    const code = stripBpPrefix(product.code ?? '');
    if (!byCode.has(code)) byCode.set(code, product);
  }
  return [...new Set(codes.map(stripBpPrefix))].flatMap((code) => byCode.get(code) ?? []);
}
