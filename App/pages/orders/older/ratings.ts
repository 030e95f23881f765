import type { DeliveredProduct } from '@/services/orders/records';

/** The member's input for a product. */
export interface Rating {
  /** From 1 to 5; undefined until the member changes it. */
  score?: number;
  labels: readonly string[];
  comment: string;
}
export const UNRATED: Rating = { labels: [], comment: '' };
/** Products that the member does not rate get five stars. */
const BEST = 5;

/** The ratings of an order in the shop's format, which joins labels and comment into one text. */
export const ratingCommentsOf = (
  products: readonly DeliveredProduct[],
  ratings: Readonly<Record<string, Rating | undefined>>,
  author: string,
) =>
  products.map(({ itemCode = '', name: itemName }) => {
    const { score = BEST, labels, comment } = ratings[itemCode] ?? UNRATED;
    return { author, content: [...labels, comment].join('.'), itemCode, score, itemName };
  });
