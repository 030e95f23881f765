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

const people = data.people.split(', ');
const remarks = new Map(Object.entries<Record<string, string[]>>(data.remarks));

const SOLD_PER_REVIEW = 150;

/**
 * Generated reviews of a product, newest first. Each remark about its group or shelf is used once, by a different person
 * for each product. When there is none left for a rating, the review has only stars.
 */
export function reviewsOf(product: Product): Review[] {
  const { code, age, categories, sold } = product;
  const known = categories.flatMap((category) =>
    Object.entries(remarks.get(category.code) ?? {}).flatMap(([stars, texts]) =>
      texts.map((text) => ({ text, stars: Number(stars) })),
    ),
  );
  const unused = new Set(known.toSorted((a, b) => seededRandom(code, a.text) - seededRandom(code, b.text)));
  const position = products.indexOf(product);
  const opinion = seededRandom(code, 'taste');
  // At most one a day, and none is older than the product.
  const count = Math.min(Math.floor(sold / SOLD_PER_REVIEW), age);
  const daysBetween = age / count;
  return Array.from({ length: count }, (_, index) => {
    const randomFor = (purpose: string) => seededRandom(code, `${purpose}${index}`);
    const rating = Math.max(2, 5 - Math.floor(randomFor('rating') * (1.4 + opinion * 2.4)));
    const remark = [...unused].find(({ stars }) => stars === rating);
    if (remark) unused.delete(remark);
    const person = position + (remark ? known.indexOf(remark) : known.length + index);
    return {
      id: `${stripBpPrefix(code)}${index}`,
      alias: people[person % people.length] ?? '',
      rating,
      comment: remark?.text ?? '',
      date: midnightAfterStart(0) - Math.floor((index + randomFor('date')) * daysBetween * DAY),
      isAnswered: rating < 3 && Boolean(remark),
    };
  });
}

export function summaryOf(reviews: readonly Review[]) {
  const average = reviews.reduce((sum, { rating }) => sum + rating, 0) / (reviews.length || 1);
  return { count: reviews.length, average: Math.round(average * 10) / 10 };
}
const summaries = new Map(products.map((product) => [product, summaryOf(reviewsOf(product))]));
export const reviewSummary = (product: Product) => summaries.get(product) ?? { count: 0, average: 0 };
