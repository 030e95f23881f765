import type { Member } from '../account/members';
import { now } from '../clock';
import type { Product } from './catalogue';
import { reviewsOf, type Review } from './reviews';

export interface WrittenReview extends Review {
  product: Product;
  /** Missing for reviews that were written on a product's page. */
  owner?: Member;
  /** The order or receipt that includes the product. */
  orderId?: string;
}

/** Reviews that were written since the sandbox started, newest first. */
export function createWrittenReviews() {
  let all: readonly WrittenReview[] = [];
  let lastId = 0;
  return {
    /** A member's new review of a product replaces their previous one. */
    add(review: Omit<WrittenReview, 'id' | 'date' | 'isAnswered'>) {
      const { owner, product } = review;
      const written = { ...review, id: `new${++lastId}`, date: now(), isAnswered: false };
      all = [written, ...all.filter((one) => !owner || one.owner !== owner || one.product !== product)];
      return written;
    },
    /** Includes the generated reviews. */
    about: (wanted: Product): Review[] => [...all.filter(({ product }) => product === wanted), ...reviewsOf(wanted)],
    by: (member: Member) => all.filter(({ owner }) => owner === member),
  };
}
export type WrittenReviews = ReturnType<typeof createWrittenReviews>;
