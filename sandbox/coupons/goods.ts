import data from '../checkout/offers/data.json';
import { HOUR, midnight, now } from '../clock';
import type { Product } from '../product/catalogue';

export interface Limits {
  /** The code of a brand, or of a category. */
  brand?: string;
  category?: string;
  /** The hour before which it has to be chosen. */
  until?: number;
}

/** Whether a coupon is good for a product. Most are for everything. */
export const isGoodFor = (coupon: Limits, { brand, categories }: Product) =>
  (!coupon.brand || coupon.brand === brand.code) &&
  (!coupon.category || categories.some(({ code }) => code === coupon.category));

/** The coupons to collect that are good for a product. */
export const couponsFor = (product: Product) => data.coupons.filter((one) => one.collect && isGoodFor(one, product));

/** Whether it is good for something in a cart. */
export const isOfUse = (coupon: Limits, lines: readonly { product: Product }[]) =>
  lines.length === 0 || lines.some(({ product }) => isGoodFor(coupon, product));

export const isInTime = ({ until = 24 }: Limits) => now() < midnight(0) + until * HOUR;
