import { DAY, midnightAfterStart } from '../clock';
import { stripBpPrefix, products, type Product } from './catalogue';
import { seededRandom } from './deals';
import data from './reviews.json';

export interface Review {
  id: string;
  alias: string;
  rating: number;
  comment: string;
  /** In milliseconds. */
  date: number;
  isAnswered: boolean;
}

const pick = <Item>(list: readonly Item[], at: number): Item | undefined => list[Math.floor(at * list.length)];
const reviewWords: Record<string, string[]> = data.words;

/** Days between two reviews, on average. */
const DAYS_BETWEEN_REVIEWS = 9;

/** Generated reviews of a product, newest first. */
export function reviewsOf({ code, age }: Product): Review[] {
  const opinion = seededRandom(code, 'taste');
  // None is older than the product.
  const count = Math.min(Math.floor(seededRandom(code, 'reviews') ** 3 * 80), Math.floor(age / DAYS_BETWEEN_REVIEWS));
  return Array.from({ length: count }, (_, index) => {
    const randomFor = (purpose: string) => seededRandom(code, `${purpose}${index}`);
    const rating = Math.max(2, 5 - Math.floor(randomFor('rating') * (1.4 + opinion * 2.4)));
    return {
      id: `${stripBpPrefix(code)}${index}`,
      alias: pick(data.people, (opinion + index / data.people.length) % 1) ?? '',
      rating,
      comment: pick(reviewWords[rating] ?? [], randomFor('comment')) ?? '',
      date: midnightAfterStart(0) - Math.floor((index + randomFor('date')) * DAYS_BETWEEN_REVIEWS * DAY),
      isAnswered: rating < 3,
    };
  });
}

export function summaryOf(reviews: readonly Review[]) {
  const average = reviews.reduce((sum, { rating }) => sum + rating, 0) / (reviews.length || 1);
  return { count: reviews.length, average: Math.round(average * 10) / 10 };
}
const summaries = new Map(products.map((product) => [product, summaryOf(reviewsOf(product))]));
export const reviewSummary = (product: Product) => summaries.get(product) ?? { count: 0, average: 0 };
