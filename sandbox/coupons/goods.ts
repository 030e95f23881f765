import data from '../checkout/offers/data.json';
import type { Product } from '../product/catalogue';

interface Limits {
  /** The code of a brand, or of a category. */
  brand?: string;
  category?: string;
}

interface Limited {
  collect?: Limits;
}

/** Whether a coupon is good for a product. Most are for everything. */
export const isGoodFor = ({ collect }: Limited, { brand, categories }: Product) =>
  (!collect?.brand || collect.brand === brand.code) &&
  (!collect?.category || categories.some(({ code }) => code === collect.category));

/** The coupons to collect that are good for a product. */
export const couponsFor = (product: Product) => data.coupons.filter((one) => one.collect && isGoodFor(one, product));

/** Whether it is good for something in a cart. */
export const isOfUse = (coupon: Limited, lines: readonly { product: Product }[]) =>
  lines.length === 0 || lines.some(({ product }) => isGoodFor(coupon, product));
