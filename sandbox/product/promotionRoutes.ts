import type { Context } from 'hono';
import { K7_SCHEMA, WP_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { storePathOf, storesOf } from '../flagship/stores';
import { bannerPath as photoPath, bannerHeadline } from '../home/expand';
import { languageOf, type Language } from '../language';
import brandTexts from '../promotions/brands.json';
import { bundleItems, bundlePrice } from './bundles';
import { brands, categories, products, type Brand, type Category, type Product } from './catalogue';
import { findCollection } from './collections';
import { listingBannerPath, logoPath } from './media';
import { promotionsOf } from './promotions';
import promotions from './promotions.json';
import { listedRecord, moneyRecord } from './record';
import { search } from './search';

const ITEMS = '/item/v1.0.0/app';
const TERMS: Record<Language, string> = {
  EN: 'While stocks last. Larchmart may change or end an offer at any time.',
  ZT: '優惠數量有限，售完即止。Larchmart保留更改或終止優惠的權利。',
};

const CHOSEN: Record<Language, string> = {
  EN: 'What our buyers put into their own baskets.',
  ZT: '採購員自己也會買的心水貨品。',
};

function findCategory(code: string, within: readonly Category[] = categories): Category | undefined {
  for (const category of within) {
    const found = category.code === code ? category : findCategory(code, category.children ?? []);
    if (found) return found;
  }
  return undefined;
}
const findBrand = (text: string) => brands.find(({ code, EN, ZT }) => [code, EN, ZT].includes(text));

interface Asked {
  pageNo?: number;
  pageSize?: number;
}
/** A page of a product list, in the format of the app's own back end. */
async function sendProducts(c: Context, all: readonly Product[]) {
  const { pageNo = 1, pageSize = 20 } = await c.req.json<Asked>();
  const soldProducts = all.filter(({ isOption }) => !isOption);
  return c.json({
    success: true,
    data: soldProducts
      .slice((pageNo - 1) * pageSize, pageNo * pageSize)
      .map((product) => listedRecord(product, languageOf(c))),
    pageNo,
    pageSize,
    totalCount: soldProducts.length,
  });
}

/** Sets of products by time of day, each with its colour's number in the app. */
const MEALS = [
  { EN: 'Dinner tonight', ZT: '今晚食咩好', color: 1, sets: ['hotpot', 'pasta'] },
  { EN: 'Breakfast and tea', ZT: '早餐及下午茶', color: 2, sets: ['breakfast', 'tea'] },
];

function bundleRecord(name: string, language: Language) {
  const items = bundleItems(name);
  const { before, now } = bundlePrice(name);
  return {
    bundleName: bannerHeadline(name, language),
    imageUrl: photoPath(name, 'set'),
    promoPrice: moneyRecord(now).value,
    normalPrice: moneyRecord(before).value,
    currency: '$',
    stockStatus: Number(items.every(({ product, quantity }) => product.stock >= quantity)),
    items: items.map(({ product, quantity }) => ({
      itemCode: product.code,
      quantity,
      brandName: product.brand[language],
      name: product.name[language],
      itemSizeUnit: product.size[language],
    })),
  };
}

/** The descriptions and topics that a few brands have. */
function brandDescriptionOf({ code }: Brand, language: Language) {
  const texts = (brandTexts as Readonly<Record<string, (typeof brandTexts)['newmoor'] | undefined>>)[code];
  return {
    brandDesc: texts?.[language],
    bgImage: texts && { url: `/medias/home/${texts.banner}.svg` },
    topics: texts?.topics.flatMap((topic) => {
      const { EN: en, ZT: zt } = findCategory(topic) ?? {};
      return { queryStr: JSON.stringify([{ id: topic, name: 'CAT' }]), title: { en, zt } };
    }),
  };
}

const brandRecord = (brand: Brand, language: Language) => ({
  brandCode: brand.code,
  name: brand[language],
  url: logoPath(brand),
  ...brandDescriptionOf(brand, language),
});

const flagshipOf = (brand: Brand, logoUrl: string) =>
  storesOf(brand).map((store) => ({ code: store.code, webUrl: storePathOf(store), logoUrl }));

/** Product lists of a promotion, brand or topic, and the texts above them. */
export function promotionRoutes({ app, commerce }: Hosts) {
  const bestFirst = products.toSorted((a, b) => b.sold - a.sold);
  const newestFirst = products.toSorted((a, b) => a.age - b.age);
  const productsInCollection = (code: string, all: readonly Product[]) =>
    all.filter((one) => findCollection(code)?.holds(one));
  const shop = commerce.basePath(K7_SCHEMA);
  shop.post(`${ITEMS}/items/best_seller`, (c) => sendProducts(c, productsInCollection('bestSeller', bestFirst)));
  shop.post(`${ITEMS}/items/newlines`, (c) => sendProducts(c, productsInCollection('newIn', newestFirst)));
  shop.post(`${ITEMS}/promos/:code/item_list`, (c) =>
    sendProducts(
      c,
      bestFirst.filter((product) => promotionsOf(product).some(({ code }) => code === c.req.param('code'))),
    ),
  );
  shop.get(`${ITEMS}/promos/:code`, (c) => {
    const language = languageOf(c);
    const promotion = promotions.find(({ code }) => code === c.req.param('code'));
    return c.json(
      promotion
        ? {
            success: true,
            data: {
              name: promotion[language],
              url: listingBannerPath(promotion.code, language),
              promoDesc: promotion.text[language],
              promoTerms: TERMS[language],
            },
          }
        : { success: false },
    );
  });
  shop.get('/item_topic/:id', (c) => {
    const topic = findCategory(c.req.param('id'));
    const coverImageUrl = listingBannerPath(c.req.param('id'), languageOf(c));
    return c.json(
      topic ? { success: true, data: { coverImageUrl, description: CHOSEN[languageOf(c)] } } : { success: false },
    );
  });
  shop.get('/mtool/v1.0.0/app/bundles', (c) =>
    c.json({
      success: true,
      data: {
        terms: TERMS[languageOf(c)],
        bundleGroups: MEALS.map(({ color, sets, ...name }) => ({
          name: name[languageOf(c)],
          color,
          bundles: sets.map((set) => bundleRecord(set, languageOf(c))),
        })),
      },
    }),
  );

  // The older search, whose path contains a category or a brand instead of a product.
  shop.get('/products/:id', (c, next) => {
    const id = c.req.param('id');
    const { type = 'Cat', query = '', sort, currentPage, pageSize } = c.req.query();
    const isBrand = type.toLowerCase() === 'brand';
    const language = languageOf(c);
    const name = (isBrand ? findBrand(id) : findCategory(id))?.[language];
    if (!name) return next();
    const condition = `${isBrand ? 'productBrandCode' : 'category'}:${id}`;
    const result = search(
      {
        query: `${query || ':bestSeller'}:${condition}`,
        sort,
        currentPage: Number(currentPage) || 0,
        pageSize: Number(pageSize) || 20,
        ignoreSort: false,
        filterOOS: false,
        ignoreSpellCheck: false,
      },
      language,
    );
    return Promise.resolve(c.json({ ...result, categoryHierarchyData: { name } }));
  });

  shop.get('/brands/:code', (c, next) => {
    const brand = findBrand(c.req.param('code'));
    if (!brand) return next();
    const { name, url, bgImage } = brandRecord(brand, languageOf(c));
    return Promise.resolve(
      c.json({
        code: brand.code,
        name,
        gtmName: brand.EN,
        smallLogo: { url },
        bgImage,
        flagshipStores: flagshipOf(brand, url),
      }),
    );
  });
  const backEnd = app.basePath(`${WP_SCHEMA}${ITEMS}/brands`);
  backEnd.get('/name/:name', (c) => {
    const brand = findBrand(c.req.param('name'));
    return c.json(brand ? { success: true, data: { brandCode: brand.code } } : { success: false });
  });
  backEnd.get('/:code', (c) => {
    const brand = findBrand(c.req.param('code'));
    return c.json(brand ? { success: true, data: brandRecord(brand, languageOf(c)) } : { success: false });
  });
}
