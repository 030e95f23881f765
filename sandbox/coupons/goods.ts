import data from '../checkout/offers/data.json';
import { HOUR, midnight, now } from '../clock';
import type { Product } from '../product/catalogue';

export interface Limits {
  /** Limits the coupon to a brand or a category, by its code. */
  brand?: string;
  category?: string;
  /** The hour before which the coupon has to be chosen. */
  until?: number;
}

/** Whether a coupon is valid for a product. Most are valid for all products. */
export const isValidFor = (coupon: Limits, { brand, categories }: Product) =>
  (!coupon.brand || coupon.brand === brand.code) &&
  (!coupon.category || categories.some(({ code }) => code === coupon.category));

/** The coupons for a product that members can collect. */
export const couponsFor = (product: Product) => data.coupons.filter((one) => one.collect && isValidFor(one, product));

/** Whether a coupon is valid for any product in the cart. */
export const isValidForAny = (coupon: Limits, lines: readonly { product: Product }[]) =>
  lines.length === 0 || lines.some(({ product }) => isValidFor(coupon, product));

export const isBeforeCutoff = ({ until = 24 }: Limits) => now() < midnight(0) + until * HOUR;
