import type { Product } from './catalogue';
import promotions from './promotions.json';

/** The promotions that a product takes part in follow from its deals. */
export const promotionsOf = (product: Product) =>
  promotions.filter(({ deal }) => {
    const value = product[deal as keyof Product];
    return Array.isArray(value) ? value.length > 0 : Boolean(value);
  });
