import type { Hono } from 'hono';
import settings from '../../settings.json';
import { memberHashOf, type Members } from '../account/members';
import { languageOf } from '../language';
import type { PurchaseHistory } from '../orders/purchaseHistory';
import { stripBpPrefix, brands, findProduct, products, type Product } from './catalogue';
import { seededRandom } from './deals';
import goesWith from './goesWith.json';
import data from './search.json';
import { wordsIn } from './words';

const SHELF = 2;

/** Each word that two names share counts twice, and the same brand once. */
function similarityOf(one: Product, other: Product) {
  const words = wordsIn(other.name.EN);
  return 2 * wordsIn(one.name.EN).filter((word) => words.includes(word)).length + Number(one.brand === other.brand);
}

/**
 * Ten other products from the same department (0), group (1) or shelf (2), always the same ones for the same purpose.
 * Those from the same shelf are offered as similar, so the most similar ones come first.
 */
export function neighbours(product: Product, level: number, purpose: string) {
  const rank = (other: Product) =>
    (level === SHELF ? similarityOf(product, other) : 0) - seededRandom(other.code + product.code, purpose);
  return products
    .filter((other) => other !== product && !other.isOption && other.categories[level] === product.categories[level])
    .map((other) => ({ other, rank: rank(other) }))
    .toSorted((a, b) => b.rank - a.rank)
    .slice(0, 10)
    .map(({ other }) => other);
}

/** The parts of what people make or do with products. Each lists categories, or products without their kind and size. */
const occasions = Object.values(goesWith).map((parts) =>
  parts.map((part) => {
    const codes = part.split(' ');
    return products.filter(
      ({ code, categories }) =>
        codes.includes(stripBpPrefix(code).slice(0, -2)) ||
        categories.some((category) => codes.includes(category.code)),
    );
  }),
);

/**
 * Ten products that are used together with this one, in one size each. They begin with one of each part. Without any,
 * others from the same group.
 */
function companions(product: Product, purpose: string) {
  const order = (other: Product) => seededRandom(other.code + product.code, purpose);
  const found = occasions
    .filter((parts) => parts.some((part) => part.includes(product)))
    .flatMap((parts) => parts.filter((part) => !part.includes(product)))
    .flatMap((part) => part.toSorted((a, b) => order(a) - order(b)).map((other, turn) => ({ other, turn })))
    .toSorted((a, b) => a.turn - b.turn)
    .flatMap(({ other }) => (other.isOption ? [] : other));
  const names = found.map(({ name }) => name.EN);
  const companionProducts = found.filter((_, at) => names.indexOf(names[at] ?? '') === at).slice(0, 10);
  return companionProducts.length ? companionProducts : neighbours(product, 1, purpose);
}

/** The lists of the service, and which category level their products share; without one, they are used together. */
const LISTS: [path: string, level?: number][] = [
  ['/prodrecomm/v3/zuvar/products', 1],
  ['/v3/prodrecomm/comboset/zuvar/product'],
  ['/v3/frequentlyBuyTogether/zuvar'],
  ['/v3/similarityProductRecommendation/zuvar/products', 2],
  ['/v3/prodrecomm/substitutional/zuvar/product', 2],
];

export function recommendationRoutes(app: Hono, members: Members, purchaseHistory: PurchaseHistory) {
  const service = app.basePath('/ai');
  const goodsOf = (memberNumber: string) => {
    const member = members.findByNumber(memberNumber);
    return member ? purchaseHistory.goodsOf(member) : [];
  };
  type Goods = ReturnType<typeof goodsOf>;
  /** Sorts a list by how many of the member's purchases are related to each entry. */
  function sortByPurchases<One>(list: readonly One[], goods: Goods, hasToDo: (one: One, product: Product) => boolean) {
    const countPurchases = (one: One) => goods.filter(({ product }) => hasToDo(one, product)).length;
    return list
      .map((one) => ({ one, weight: countPurchases(one) }))
      .toSorted((a, b) => b.weight - a.weight)
      .map(({ one }) => one);
  }
  service.use(async (c, next) =>
    c.req.header('apikey') === settings.recommendationKey.test ? next() : c.json({ message: 'Invalid API key' }, 401),
  );

  for (const [path, level] of LISTS)
    service.get(`${path}/:code`, (c) => {
      const product = findProduct(c.req.param('code'));
      const recommended = product && (level ? neighbours(product, level, path) : companions(product, path));
      return c.json({
        recommendation_id: `sandbox-${c.req.param('code')}`,
        recommends: (recommended ?? []).map(({ code }) => ({ base_product_code: code })),
      });
    });

  service.get('/v3/prodrecomm/relatedTags/zuvar/category/:category/product/:code', (c) => {
    const { category, code } = c.req.param();
    const product = findProduct(code);
    const tags = product ? [product.brand, ...product.categories.slice(1)] : [];
    const inLanguage = (language: 'EN' | 'ZT') =>
      tags.map((tag) => ({
        original: tag[language],
        display: tag[language],
        products: products
          .filter(({ brand, categories }) => brand === tag || categories.some((one) => one === tag))
          .slice(0, 20)
          .map((one) => one.code),
      }));
    return c.json({
      recommendation_id: `sandbox-tags-${code}`,
      category_code: category,
      product_code: code,
      tags_en: inLanguage('EN'),
      tags_zh_hk: inLanguage('ZT'),
    });
  });

  service.get('/v3/hotKeywords/zuvar', (c) =>
    c.json({
      keywords: data.hotKeywords.map(({ trend, ...keyword }, index) => ({
        modifykeyword: keyword[languageOf(c)],
        rank: index + 1,
        trend,
      })),
    }),
  );

  service.post('/v3/personalizedBrandRecommendation/category/zuvar', async (c) => {
    const { memberNumber = '' } = await c.req.json<{ memberNumber?: string }>();
    const some = brands.toSorted((a, b) => seededRandom(a.code, memberNumber) - seededRandom(b.code, memberNumber));
    const purchases = goodsOf(memberNumber);
    const favourites = sortByPurchases(some, purchases, (brand, product) => product.brand === brand).slice(0, 6);
    return c.json({
      recommendation_id: 'sandbox-brands',
      // Members without purchases get the general favourites.
      customer_id: purchases.length ? memberNumber : '-1',
      categories: [
        { brands: favourites.map(({ code, EN, ZT }) => ({ brand: code, brand_name_en: EN, brand_name_zh_hk: ZT })) },
      ],
    });
  });

  // Members have viewed at least the products that they have bought.
  service.post('/v3/browsingHistory/recentlyView/zuvar', async (c) => {
    const { 'X-JWT-HASH': hash } = await c.req.json<{ 'X-JWT-HASH'?: string }>();
    const member = members.members.find((one) => memberHashOf(one) === hash);
    return c.json({ productCode: member ? purchaseHistory.goodsOf(member).map(({ product }) => product.code) : [] });
  });

  service.post('/v3/personalizedProductRecommendation/orderHistory/zuvar', async (c) => {
    const { memberNumber = '' } = await c.req.json<{ memberNumber?: string }>();
    // Empty without purchases, because the app presents these products as based on them.
    const goods = goodsOf(memberNumber);
    const offered = products.filter(({ memberPrice, isOption }) => goods.length && memberPrice && !isOption);
    const sameCategory = sortByPurchases(
      offered,
      goods,
      (one, { categories }) => one.categories[1] === categories[1],
    ).slice(0, Number(c.req.query('pageSize')) || 20);
    return c.json({
      recommendation_id: 'sandbox-exclusive',
      recommends: sameCategory.map(({ code }) => stripBpPrefix(code)),
      products: sameCategory.map(({ code }) => ({ base_product: code })),
    });
  });
}
