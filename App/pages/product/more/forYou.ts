import type { Product, ProductSearchResult } from '@/services/product/records';
import { checkIsOutOfStock } from '@/utils/product/stock';

export interface ForYou {
  /** What others have bought with the product, what makes a set with it, and what is like it. */
  productsArr1?: ProductSearchResult;
  productsArr2?: readonly Product[];
  productsArr3?: readonly Product[];
}

/** The one that is offered together with the product of the page. The service's last choice is too weak to be offered. */
export const togetherWith = ({ products = [] }: ProductSearchResult = {}) =>
  products.slice(0, -1).find((product) => product.code && !checkIsOutOfStock(product));

export const hasAnythingForYou = ({ productsArr1, productsArr2, productsArr3 }: ForYou) =>
  Boolean(togetherWith(productsArr1) || productsArr2?.length || productsArr3?.length);
