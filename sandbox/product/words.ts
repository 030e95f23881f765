import { products, type Product } from './catalogue';

const CHINESE = /\p{Script=Han}/u;

/** Lower case, without accents, and in the singular. */
const fold = (word: string) =>
  word
    .replace(/ies$/, 'y')
    .replace(/oes$/, 'o')
    .replace(/([^s])s$/, '$1');

/** "100%" and "A+" are words; a lone "&" is not. */
const wordsIn = (text: string) =>
  text
    .normalize('NFKD')
    .replace(/\p{Mark}/gu, '')
    .toLowerCase()
    .split(/[^\p{Letter}\p{Number}%+]+/u)
    .filter((word) => /[\p{Letter}\p{Number}]/u.test(word))
    .map(fold);

/** What is said of a product, the most telling first. */
const said = new Map(
  products.map((product) => {
    const { name, brand, categories, size } = product;
    return [
      product,
      [name, brand, ...categories.slice(-1), size].map(({ EN, ZT }) => ({
        words: wordsIn(`${EN} ${ZT}`),
        chinese: wordsIn(ZT).join(''),
      })),
    ];
  }),
);

/** How well the word fits: the name counts most, the size least, a whole word more than its beginning; 0 is not at all. */
function fit(word: string, product: Product) {
  const texts = said.get(product) ?? [];
  return texts.reduce((sum, { words, chinese }, index) => {
    const weight = 2 ** (texts.length - index);
    if (words.includes(word)) return sum + weight;
    const isPart = CHINESE.test(word) ? chinese.includes(word) : words.some((one) => one.startsWith(word));
    return isPart ? sum + weight / 2 : sum;
  }, 0);
}

/** The products that answer to every word, with how well they do. */
export function find(text: string) {
  const words = wordsIn(text);
  const found = new Map<Product, number>();
  if (words.length === 0) return found;
  for (const product of products) {
    const fits = words.map((word) => fit(word, product));
    if (!fits.includes(0))
      found.set(
        product,
        fits.reduce((sum, one) => sum + one, 0),
      );
  }
  return found;
}

/** How many letters must change to turn one word into the other. Two that have changed places count once. */
function distance(from: string, to: string) {
  let before: number[] = [];
  let row = Array.from({ length: to.length + 1 }, (_, index) => index);
  for (const [index, letter] of Array.from(from).entries()) {
    const next = [index + 1];
    for (let column = 1; column <= to.length; column += 1) {
      const isSwapped = index > 0 && column > 1 && to[column - 2] === letter && to[column - 1] === from[index - 1];
      next.push(
        Math.min(
          (next[column - 1] ?? 0) + 1,
          (row[column] ?? 0) + 1,
          (row[column - 1] ?? 0) + (to[column - 1] === letter ? 0 : 1),
          isSwapped ? (before[column - 2] ?? 0) + 1 : Infinity,
        ),
      );
    }
    before = row;
    row = next;
  }
  return row.at(-1) ?? 0;
}

const vocabulary = new Set(products.flatMap(({ name, brand }) => wordsIn(`${name.EN} ${brand.EN}`)));

/** The text with each unknown English word replaced by the nearest known one; nothing when there is none near enough. */
export function respell(text: string) {
  const words = wordsIn(text).map((word) => {
    if (CHINESE.test(word) || word.length < 4 || vocabulary.has(word)) return word;
    const near = [...vocabulary].map((known) => ({ known, far: distance(word, known) }));
    const [best] = near.toSorted((a, b) => a.far - b.far);
    return best && best.far <= (word.length > 6 ? 2 : 1) ? best.known : word;
  });
  const corrected = words.join(' ');
  return corrected === wordsIn(text).join(' ') ? undefined : corrected;
}
