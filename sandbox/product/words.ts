import { products, type Product } from './catalogue';
import everyday from './synonyms.json';

const CHINESE = /\p{Script=Han}/u;

/** The singular of a word. */
const singularOf = (word: string) =>
  word
    .replace(/(?<=...)ies?$/, 'y')
    .replace(/oes$/, 'o')
    .replace(/(?<=ch|x)es$/, '')
    .replace(/(?<=..[^s])s$/, '');

/** Chinese and Latin words are separate even without a space. */
const BETWEEN_WORDS = /[^\p{Letter}\p{Number}%+]+|(?<=\p{Script=Han})(?=[a-z\d])|(?<=[a-z\d%+])(?=\p{Script=Han})/u;

/** The words of a text, in lower case and without accents. "100%" and "A+" are words; a lone "&" is not. */
const spelledIn = (text: string) =>
  text
    .normalize('NFKD')
    .replace(/\p{Mark}/gu, '')
    .toLowerCase()
    .split(BETWEEN_WORDS)
    .filter((word) => /[\p{Letter}\p{Number}]/u.test(word));
export const wordsIn = (text: string) => spelledIn(text).map(singularOf);

interface Text {
  words: readonly string[];
  english: readonly string[];
  chinese: string;
}
const textOf = ({ EN, ZT }: Product['name']): Text => ({
  words: wordsIn(`${EN} ${ZT}`),
  english: wordsIn(EN),
  chinese: wordsIn(ZT).join(''),
});

/** In combined categories such as "Beer, Wine & Spirits": the subcategories, or the products if there are none. */
const subcategoryWords = new Map<string, Map<string, Text>>();
for (const { name, categories } of products)
  for (const [at, { EN }] of categories.entries())
    if (EN.includes('&'))
      for (const inner of at === categories.length - 1 ? [name] : categories.slice(at + 1))
        subcategoryWords.set(EN, new Map(subcategoryWords.get(EN)).set(inner.EN, textOf(inner)));

/** What most products in a lowest category are: beer in "Beer & Cider". */
const mainPart = ({ EN, ZT }: Product['name']) =>
  textOf({ EN: EN.split(/, | & /)[0] ?? '', ZT: ZT.split(/[、及]/)[0] ?? '' });

/** A product's texts, the most relevant first. */
const productTexts = new Map(
  products.map((product) => {
    const { name, brand, categories, size } = product;
    return [
      product,
      [name, brand, ...categories.slice(-1), size, ...categories.slice(0, -1)].map((one) => ({
        ...textOf(one),
        parts: [...(subcategoryWords.get(one.EN)?.values() ?? [])],
        main: one === categories.at(-1) ? mainPart(one) : undefined,
        isSize: one === size,
      })),
    ];
  }),
);

/**
 * How well a word matches a product; 0 is no match. The name counts most and the size least. In both languages, a name
 * ends with the kind of product: milk chocolate is not milk, and salmon cat food even less salmon.
 */
function matchWord(word: string, product: Product, isUnfinished: boolean) {
  const texts = productTexts.get(product) ?? [];
  const isChinese = CHINESE.test(word);
  // "cherri" is the beginning of "cherries", which is stored as "cherry".
  const begun = word.replace(/i$/, 'y');
  const isWord = (one: string) => one === word || (isUnfinished && (one.startsWith(word) || one.startsWith(begun)));
  const isIn = ({ chinese, words }: Text) => (isChinese ? chinese.includes(word) : words.some(isWord));
  const most = 2 ** texts.length;
  let score = 0;
  let isKind = false;
  for (const [index, text] of texts.entries()) {
    // "pie" is not the beginning of "50 pieces".
    if (!isIn(text) || (text.isSize && !text.words.includes(word))) continue;
    // A combined category doesn't count if something in it matches: a search for wine must not find beer, and one for
    // cider no lager. But a search for beer finds lager, too.
    const isMain = text.main !== undefined && isIn(text.main);
    if (!isMain && text.parts.some(isIn)) continue;
    const { english, chinese } = text;
    if (index === 0) {
      const after = isChinese
        ? chinese.length - chinese.lastIndexOf(word) - word.length
        : english.length - 1 - english.findLastIndex(isWord);
      score += (2 * most) / (1 + after);
      // Otherwise, 晚餐 would find every kind of dumpling before pork chops, because dumplings have their own category.
      if (isChinese && chinese === word) score += most / 2;
      isKind = after === 0;
    } else {
      const weight = 2 ** (texts.length - index);
      score += text.words.includes(word) ? weight : weight / 2;
      // Apples are in the category "Fruit", so they are found before fruit drops.
      isKind ||= chinese === word || english.join(' ') === word;
    }
  }
  return isKind ? score + most : score;
}

const synonyms = Object.entries(everyday).map(([said, meant]) => ({
  said: wordsIn(said).join(' '),
  meant: meant.map((text) => wordsIn(text).join(' ')),
}));

/** No product says how many people it is for. */
const FOR_HOW_MANY = /\bfor (?:\d+|two|three|four|six)(?: people)?\b|[\d一二兩三四六]人/gi;

/** The text as it was typed, and with everyday words replaced by those in product names. */
function readingsOf(text: string) {
  const typedWords = wordsIn(text.replace(FOR_HOW_MANY, ' ')).join(' ');
  const wordBoundary = (said: string) => (CHINESE.test(said) ? '' : ' ');
  const found = synonyms.filter(({ said }) =>
    ` ${typedWords} `.includes(wordBoundary(said) + said + wordBoundary(said)),
  );
  return [typedWords, ...found.flatMap(({ said, meant }) => meant.map((word) => typedWords.replace(said, word)))];
}

/** The products that match every word, with their scores. Words only count as unfinished if nothing has them whole. */
export function findByWords(text: string, isUnfinished = false): Map<Product, number> {
  const scores = new Map<Product, number>();
  for (const reading of readingsOf(text)) {
    const words = reading.split(' ').filter(Boolean);
    for (const product of words.length > 0 ? products : []) {
      const fits = words.map((word) => matchWord(word, product, isUnfinished));
      const sum = fits.reduce((total, one) => total + one, 0);
      if (!fits.includes(0) && !product.isOption) scores.set(product, Math.max(sum, scores.get(product) ?? 0));
    }
  }
  if (scores.size > 0) return scores;
  if (!isUnfinished) return findByWords(text, true);
  // No product has "dinner" in its name, so "dinn" is only the beginning of an everyday word.
  const typed = wordsIn(text).join(' ');
  const finished = synonyms.find(({ said }) => typed && said !== typed && said.startsWith(typed));
  return finished ? findByWords(finished.said) : scores;
}

/** The edit distance between two words. Two swapped letters count as one change. */
function editDistance(from: string, to: string) {
  let previousRow: number[] = [];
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
          isSwapped ? (previousRow[column - 2] ?? 0) + 1 : Infinity,
        ),
      );
    }
    previousRow = row;
    row = next;
  }
  return row.at(-1) ?? 0;
}

/** All known words, with the spelling in product names. */
const vocabulary = new Map(
  [...Object.keys(everyday), ...products.map(({ name, brand }) => `${name.EN} ${brand.EN}`)]
    .flatMap(spelledIn)
    .map((word) => [singularOf(word), word]),
);

/** The text with each unknown English word replaced by the most similar known one; undefined if nothing has changed. */
export function correctSpelling(text: string) {
  const typedText = spelledIn(text);
  const words = typedText.map((word) => {
    if (CHINESE.test(word) || word.length < 4 || vocabulary.has(singularOf(word))) return word;
    const near = [...vocabulary].map(([known, spelled]) => ({ spelled, far: editDistance(singularOf(word), known) }));
    const [best] = near.toSorted((a, b) => a.far - b.far);
    const mostMistakes = word.length > 6 ? 2 : 1;
    return best && best.far <= mostMistakes ? best.spelled : word;
  });
  const corrected = words.join(' ');
  return corrected === typedText.join(' ') ? undefined : corrected;
}

/**
 * The kind of product that a text asks for: its last word, as in "quick dinner". Chinese has no spaces, but most of its
 * words have two characters.
 */
export function kindIn(text: string) {
  const last = spelledIn(text).findLast((word) => !/\d/.test(word)) ?? '';
  return CHINESE.test(last) ? last.slice(-2) : last;
}
