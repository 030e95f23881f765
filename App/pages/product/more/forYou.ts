import type { Product, ProductSearchResult } from '@/services/product/records';
import { checkIsOutOfStock } from '@/utils/product/stock';

export interface ForYou {
  /** Products that are often bought with this one, that form a set with it, and that are similar. */
  productsArr1?: ProductSearchResult;
  productsArr2?: readonly Product[];
  productsArr3?: readonly Product[];
}

/**
 * The product to offer together with the page's product: the first one in stock. The last recommendation is never
 * offered.
 */
export const boughtTogetherProduct = ({ products = [] }: ProductSearchResult = {}) =>
  products.slice(0, -1).find((product) => product.code && !checkIsOutOfStock(product));

export const hasAnythingForYou = ({ productsArr1, productsArr2, productsArr3 }: ForYou) =>
  Boolean(boughtTogetherProduct(productsArr1) || productsArr2?.length || productsArr3?.length);
