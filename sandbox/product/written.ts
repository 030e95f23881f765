import type { Member } from '../account/members';
import { now } from '../clock';
import type { Product } from './catalogue';
import { reviewsOf, type Review } from './reviews';

export interface WrittenReview extends Review {
  product: Product;
  /** Missing for what was written on a product's page. */
  owner?: Member;
  /** The order or receipt that the product came with. */
  orderId?: string;
}

/** What shoppers have written since the shop opened, the newest first. */
export function createWritten() {
  let all: readonly WrittenReview[] = [];
  let last = 0;
  return {
    /** What a member says of a product takes the place of what they have said before. */
    add(review: Omit<WrittenReview, 'id' | 'date' | 'isAnswered'>) {
      const { owner, product } = review;
      const written = { ...review, id: `new${++last}`, date: now(), isAnswered: false };
      all = [written, ...all.filter((one) => !owner || one.owner !== owner || one.product !== product)];
      return written;
    },
    /** With those from before. */
    about: (wanted: Product): Review[] => [...all.filter(({ product }) => product === wanted), ...reviewsOf(wanted)],
    by: (member: Member) => all.filter(({ owner }) => owner === member),
  };
}
export type ReviewsWritten = ReturnType<typeof createWritten>;
