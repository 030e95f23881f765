import tree from '../category/data.json';
import type { Language } from '../language';
import { visitorSetting } from '../visitor';
import brandList from './brands.json';
import { dealsFor, seededRandom, noDeals, type Deals } from './deals';
import demand from './demand.json';
import ingredientLists from './ingredients.json';
import { shelves } from './shelves';
import tints from './tints.json';

export type Text = Record<Language, string>;

export interface Brand extends Text {
  code: string;
  colour: string;
}

export interface Category extends Text {
  /** Two digits for each of the three levels, then "00": 04010200. */
  code: string;
  art: string;
  children?: Category[];
}

/** Attributes of the product page, by the platform's own names. */
type Facts = Record<string, string | Text | undefined>;

/** Properties that the data files give a product, or all products on a shelf. */
interface Traits {
  /** The description. */
  about?: Text;
  brand?: string;
  origin?: string;
  /** The Chinese word for "pcs". */
  unit?: string;
  /** The kind of pack in its image; packs.ts draws these. */
  pack?: string;
  art?: string;
  colour?: string;
  marks?: string[];
  facts?: Facts;
  /** Generated if missing. */
  stock?: number;
  /** The maximum quantity per order. By default, it depends on the price. */
  limit?: number;
  /** The product looks like any other, but can't be added to a cart: every attempt returns this status code. */
  refusal?: string;
  /** "colour" or "size": the variants are chosen on one page, and lists show only the first one. */
  choose?: string;
  /** "express", "standard", "collect" (from a store only), "supplier" (sent by the supplier) or "voucher" (a code). */
  delivery?: string;
}

/** An entry of a data file. Each combination of kind and size is a product. */
interface Family extends Text, Traits {
  id: number;
  /** Each size with its price: "500g $19.9, 1kg $35.9". */
  sizes: string;
  kinds?: (Text & { art?: string; colour?: string })[];
}

export interface Shelf extends Traits {
  about: Text;
  products: Family[];
}

export interface Product extends Deals {
  /** With the prefix "BP_", as in lists and pages. Carts leave it out. */
  code: string;
  name: Text;
  /** The variety, such as a flavour or a colour. The name includes it. */
  kind?: Text;
  brand: Brand;
  size: Text;
  about: Text;
  /** From the department down to the lowest category. */
  categories: Category[];
  origin: string;
  marks: string[];
  facts: Facts;
  stock: number;
  maxOrderQuantity: number;
  refusal?: string;
  delivery: string;
  sold: number;
  /** Days since it was added to the shop. */
  age: number;
  picture: { pack: string; art: string; colour: string; /** 0 for the smallest size. */ step: number };
  options?: { by: string; codes: string[] };
  /** A variant that is chosen on another product's page, so it can be bought but is not listed. */
  isOption: boolean;
}

export const brands: readonly Brand[] = brandList;
export const categories: readonly Category[] = tree;

/** By shelf, or by product where the things on a shelf differ. */
const ingredients: Readonly<Record<string, Text | undefined>> = ingredientLists;

/** The colour of the pack tells the flavours of a product apart. */
const tintOf = (art: string) => Object.entries(tints).find(([flavour]) => flavour === art)?.[1];

/** Items sold of a category's best seller. The lowest category that is listed counts. */
const demandByCategory: Readonly<Record<string, number | undefined>> = demand;

/** The stock after a new delivery. */
const RESTOCKED = 40;

export const stripBpPrefix = (code: string) => code.replace('BP_', '');

const UNITS = {
  pieces: '片',
  sheets: '片',
  slices: '片',
  packs: '包',
  bags: '包',
  rolls: '卷',
  boxes: '盒',
  pairs: '對',
  eggs: '隻',
  tablets: '粒',
  capsules: '粒',
  lb: '磅',
};
const sizeText = (size: string, unit = '件'): Text => ({
  EN: size,
  ZT: Object.entries({ pcs: unit, pc: unit, ...UNITS }).reduce(
    (text, [english, chinese]) => text.replace(` ${english}`, chinese),
    size,
  ),
});

/** Marks products that the food bank accepts: those with a long shelf life. */
export const DONATABLE_MARK = 'zuduIsDonateIcon';
const CUPBOARD = '04000000';

function productsOf(family: Family, shelf: Shelf, path: Category[]): Product[] {
  const traits = { ...shelf, ...family };
  const brand = brands.find(({ code }) => code === traits.brand);
  if (!brand) throw new Error(`${family.EN} (${family.id}) has no known brand.`);

  const variants = (family.kinds ?? [undefined]).flatMap((kind, kindIndex) =>
    family.sizes.split(', ').map((text, step) => {
      const [size = '', price] = text.split(' $');
      return { code: `BP_${family.id}${kindIndex}${step}`, kind, size, price: Number(price), step };
    }),
  );
  const codes = variants.map(({ code }) => code);
  const bestSold = path.map((category) => demandByCategory[category.code]).findLast(Boolean) ?? 0;

  return variants.map(({ code, kind, size, price, step }, variantIndex) => {
    const { art = path.at(-1)?.art ?? '', pack = 'loose', colour = brand.colour } = { ...traits, ...kind };
    const hasFlavour = !kind?.colour && (kind || pack === 'loose');
    const age = Math.floor(seededRandom(code, 'age') * 700);
    // What most people buy comes first on each shelf.
    const place = shelf.products.indexOf(family) + variantIndex;
    const soldCount = Math.floor((bestSold * (0.7 + seededRandom(code, 'sold') * 0.6)) / (1 + place / 2));
    const isSoldOut = seededRandom(code, 'gone') < 0.03;
    const stock = traits.stock ?? (isSoldOut ? 0 : 20 + Math.floor(seededRandom(code, 'stock') * 200));
    const hasExpress = seededRandom(code, 'express') < 0.75;
    return {
      // Vouchers are as good as money, so they have no discounts.
      ...(traits.delivery === 'voucher' ? noDeals(price) : dealsFor(code, price)),
      code,
      name: { EN: kind ? `${kind.EN} ${family.EN}` : family.EN, ZT: `${kind?.ZT ?? ''}${family.ZT}` },
      kind,
      brand,
      size: sizeText(size, traits.unit),
      about: traits.about,
      categories: path,
      origin: traits.origin ?? 'HK',
      marks: [
        ...(age < 40 ? ['zuduNewInIcon'] : []),
        ...(soldCount > 2000 ? ['zudubestSellerIcon'] : []),
        ...(traits.marks ?? []),
        ...(path[0]?.code === CUPBOARD ? [DONATABLE_MARK] : []),
      ],
      facts: {
        zuduIngredients: ingredients[family.id] ?? ingredients[path.at(-1)?.code ?? ''],
        ...shelf.facts,
        ...family.facts,
      },
      get stock() {
        const isRestocked = visitorSetting('restocked')?.split(',').includes(stripBpPrefix(code));
        return stock || (isRestocked ? RESTOCKED : 0);
      },
      maxOrderQuantity: traits.limit ?? (price > 300 ? 6 : 24),
      refusal: traits.refusal,
      delivery: traits.delivery ?? (hasExpress ? 'express' : 'standard'),
      sold: soldCount,
      age,
      picture: { pack, art, colour: (hasFlavour && tintOf(art)) || colour, step },
      options: traits.choose ? { by: traits.choose, codes } : undefined,
      isOption: Boolean(traits.choose) && code !== codes[0],
    };
  });
}

const createProducts = (category: Category, above: Category[] = []): Product[] => {
  const path = [...above, category];
  const shelf = shelves[category.code];
  return [
    ...(shelf?.products.flatMap((family) => productsOf(family, shelf, path)) ?? []),
    ...(category.children?.flatMap((child) => createProducts(child, path)) ?? []),
  ];
};

export const products: readonly Product[] = categories.flatMap((department) => createProducts(department));

const byCode = new Map(products.map((product) => [stripBpPrefix(product.code), product]));

/** Takes a code with or without its "BP_". */
export const findProduct = (code: string) => byCode.get(stripBpPrefix(code));
