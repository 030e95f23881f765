import type { Product } from './catalogue';
import promotions from './promotions.json';

/** Whether a product has such a deal. */
export function takesPart(product: Product, deal: string) {
  const value = product[deal as keyof Product];
  return Array.isArray(value) ? value.length > 0 : Boolean(value);
}

/** The promotions that a product takes part in follow from its deals. */
export const promotionsOf = (product: Product) => promotions.filter(({ deal }) => takesPart(product, deal));
