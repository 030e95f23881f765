import { bareCode, type Product } from './catalogue';
import { DAY, midnight } from './clock';
import { luck } from './deals';
import data from './reviews.json';

export interface Review {
  id: string;
  alias: string;
  rating: number;
  comment: string;
  /** Milliseconds. */
  date: number;
  isAnswered: boolean;
}

const pick = <Item>(list: readonly Item[], at: number): Item | undefined => list[Math.floor(at * list.length)];
const words: Record<string, string[]> = data.words;

/** What shoppers wrote of a product, the newest first. */
export function reviewsOf({ code }: Product): Review[] {
  const taste = luck(code, 'taste');
  return Array.from({ length: Math.floor(luck(code, 'reviews') ** 3 * 80) }, (_, index) => {
    const at = (purpose: string) => luck(code, `${purpose}${index}`);
    const rating = Math.max(2, 5 - Math.floor(at('rating') * (1.4 + taste * 2.4)));
    return {
      id: `${bareCode(code)}${index}`,
      alias: pick(data.people, at('alias')) ?? '',
      rating,
      comment: pick(words[rating] ?? [], at('comment')) ?? '',
      date: midnight(0) - Math.floor((index + at('date')) * 9 * DAY),
      isAnswered: rating < 3,
    };
  });
}

const summaries = new Map<Product, { count: number; average: number }>();
export function reviewSummary(product: Product) {
  const known = summaries.get(product);
  if (known) return known;
  const ratings = reviewsOf(product).map(({ rating }) => rating);
  const sum = ratings.reduce((total, rating) => total + rating, 0);
  const summary = { count: ratings.length, average: ratings.length ? Math.round((sum / ratings.length) * 10) / 10 : 0 };
  summaries.set(product, summary);
  return summary;
}
