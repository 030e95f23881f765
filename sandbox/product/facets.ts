import { couponsFor } from '../coupons/goods';
import { storesOf } from '../flagship/stores';
import { products, type Product, type Text } from './catalogue';
import { lineTotal } from './deals';
import markNames from './marks.json';
import { promotionsOf } from './promotions';
import { reviewSummary } from './reviews';

export interface Value extends Text {
  /** The codes that queries use for the value. Defaults to its name. */
  codes?: string[];
}

export const hasName = ({ codes = [], EN, ZT }: Value, name: string) => [...codes, EN, ZT].includes(name);

export interface Facet extends Text {
  code: string;
  /** Other names of the facet in queries. */
  aliases?: string[];
  valuesOf: (product: Product, collects?: boolean) => Value[];
}

const region = (language: string) => new Intl.DisplayNames(language, { type: 'region' });
const english = region('en');
const chinese = region('zh-HK');
const origins = new Map(
  products.map(({ origin }) => [origin, { EN: english.of(origin) ?? origin, ZT: chinese.of(origin) ?? origin }]),
).set('HK', { EN: 'Hong Kong', ZT: '香港' });
export const originOf = ({ origin }: Product): Text => origins.get(origin) ?? { EN: origin, ZT: origin };

const SUPPLIER = { EN: 'Supplier Direct Delivery', ZT: '商戶直送' };
const isSupplied = ({ delivery }: Product) => delivery === 'supplier';

/** The large price on a price tag, which is the member price even for guests. */
export const sellingPrice = (product: Product, collects = false) => lineTotal(product, 1, { isMember: true, collects });

export const facets: Facet[] = [
  {
    code: 'category',
    aliases: ['allCategories', 'searchCategory'],
    EN: 'Category',
    ZT: '種類',
    valuesOf: ({ categories }) => categories.map(({ code, EN, ZT }) => ({ codes: [code], EN, ZT })),
  },
  {
    code: 'masterBrandName',
    EN: 'Brand',
    ZT: '品牌',
    valuesOf: ({ brand }) => [{ EN: brand.EN, ZT: brand.ZT }],
  },
  {
    code: 'priceValue',
    EN: 'Price',
    ZT: '價格',
    valuesOf: (product, collects) => {
      const price = `${sellingPrice(product, collects)}`;
      return [{ codes: [price], EN: `$${price}`, ZT: `$${price}` }];
    },
  },
  {
    code: 'allPromotions',
    aliases: ['allPromotionCodes', 'promotionTagCodes'],
    EN: 'Promotion',
    ZT: '推廣優惠',
    valuesOf: (product) => promotionsOf(product).map(({ code, tag, EN, ZT }) => ({ codes: [code, tag], EN, ZT })),
  },
  { code: 'zuduCountryOfOrigin', EN: 'Origin', ZT: '原產地', valuesOf: (product) => [originOf(product)] },
  {
    code: 'zuduAdvancedOptions',
    EN: 'Advanced Options',
    ZT: '進階選項',
    valuesOf: (product) => [
      ...Object.entries(markNames).flatMap(([mark, name]) => (product.marks.includes(mark) ? [name] : [])),
      ...(isSupplied(product) ? [SUPPLIER] : []),
    ],
  },
  {
    code: 'reviewRating',
    EN: 'Review',
    ZT: '評分',
    valuesOf: (product) =>
      [4, 3]
        .filter((stars) => reviewSummary(product).average >= stars)
        .map((stars) => ({ codes: [`${stars}`], EN: `${stars} stars and up`, ZT: `${stars} 星或以上` })),
  },
  {
    code: 'isSDD',
    EN: 'Delivery Options',
    ZT: '送貨方式',
    valuesOf: (product) => (isSupplied(product) ? [{ codes: ['true'], ...SUPPLIER }] : []),
  },
];

/** Lists are opened by a brand's code, whereas the filter uses its name. */
const brandCodeFacet: Facet = {
  code: 'productBrandCode',
  EN: 'Brand',
  ZT: '品牌',
  valuesOf: ({ brand }) => [{ codes: [brand.code], EN: brand.EN, ZT: brand.ZT }],
};

/** Only for the search box, not a filter. */
export const storeFacet: Facet = {
  code: 'flagshipStore',
  EN: 'Store',
  ZT: '旗艦店',
  valuesOf: ({ brand }) => storesOf(brand).map(({ code, EN, ZT }) => ({ codes: [code], EN, ZT })),
};

/** A coupon's page links to the products that it is valid for. */
const couponFacet: Facet = {
  code: 'redeemDigitalCoupon',
  EN: 'Coupon',
  ZT: '優惠券',
  valuesOf: (product) => couponsFor(product).map(({ code = '', name }) => ({ codes: [code], ...name })),
};

export const findFacet = (code: string) =>
  [...facets, brandCodeFacet, storeFacet, couponFacet].find(
    (facet) => facet.code === code || facet.aliases?.includes(code),
  );
