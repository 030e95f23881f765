import type { DeliveredProduct } from '@/services/orders/records';

/** What the member has put in for a product. */
export interface Rating {
  /** From 1 to 5; nothing while it is untouched. */
  score?: number;
  labels: readonly string[];
  comment: string;
}
export const UNRATED: Rating = { labels: [], comment: '' };
/** A product that is left alone gets all stars. */
const BEST = 5;

/** The ratings of an order as the shop takes them: labels and words are one text. */
export const commentsOf = (
  products: readonly DeliveredProduct[],
  ratings: Readonly<Record<string, Rating | undefined>>,
  author: string,
) =>
  products.map(({ itemCode = '', name: itemName }) => {
    const { score = BEST, labels, comment } = ratings[itemCode] ?? UNRATED;
    return { author, content: [...labels, comment].join('.'), itemCode, score, itemName };
  });
