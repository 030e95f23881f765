import { stripBpPrefix, products, type Product } from '../product/catalogue';
import { seededRandom } from '../product/deals';

/** Products that people buy regularly, even if they are sold out today. */
const groceries = products.filter(
  ({ isOption, refusal, delivery }) => !isOption && !refusal && (delivery === 'express' || delivery === 'standard'),
);

/** Random products, always the same ones for the same `code`. */
export const sampleProducts = (code: string, count: number, from: readonly Product[] = groceries) =>
  Array.from({ length: count }, (_, at) => from[Math.floor(seededRandom(code, `product${at}`) * from.length)]!);

const COUNT = 488;
const LATEST = 90_900_000;

/** The orders of a member who has shopped here for years. With those in data.json, there are 500. */
export const earlierOrders = Array.from({ length: COUNT }, (_, index) => {
  const number = String(LATEST - index * 7);
  const lines = sampleProducts(number, 1 + Math.floor(seededRandom(number, 'lines') * 12)).map(
    ({ code }, line) => [stripBpPrefix(code), 1 + Math.floor(seededRandom(number, `pieces${line}`) * 3)] as const,
  );
  return {
    uid: 'tse.mei.ling@larchmart.example',
    number,
    daysAgo: 27 + index * 3,
    status: seededRandom(number, 'status') < 0.05 ? 'Cancelled' : 'Completed',
    lines: Object.fromEntries(lines),
  };
});
