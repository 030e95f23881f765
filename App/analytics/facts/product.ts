/*
 * Derives the product fields that analytics events share, such as names, categories, prices,
 * discount and promotion. getAnalyticsParameters covers a whole product by combining the smaller
 * helpers, several of which can also be used alone. Depending on the field, a missing text becomes
 * 'not set' or stays empty. The fifth category depends on the codes that vantroItems remembers at
 * the time of the call, so the same product can be reported differently later.
 */
import { stripBpPrefix } from '@/utils/cart/ids';
import { type DateInput, formatShopTime } from '@/utils/dates/clock';
import type { CategoryLevel, Product } from '../events/records';
import { isVantroItem } from './vantroItems';

export const NOT_SET = 'not set';

/** "acme_green tea" */
export const getItemName = (brandName?: string, productName?: string) =>
  [brandName === NOT_SET ? '' : brandName, productName].filter(Boolean).join('_').toLowerCase();

const dateFormatter = (pattern: string) => (date?: DateInput) => (date ? formatShopTime(date, pattern) : '');
export const formatTimeEventLog = dateFormatter('YYYYMMDD');
/** A banner's period is reported as "20260801_0831": the end date has no year. */
export const returnDateOnlyForEventLog = dateFormatter('YYYYMMDD');
export const returnDateMMDDOnlyForEventLog = dateFormatter('MMDD');

/**
 * Levels are compared as numbers, so a level stored as '2' matches 2. An empty gtmName falls
 * through to name, and a missing level gives 'not set'.
 */
export function getCategoryNameByLevel(levels: readonly CategoryLevel[] | undefined, level: number) {
  const found = levels?.find((one) => Number(one.level) === level);
  return found?.gtmName || found?.name || NOT_SET;
}

export function getProductDiscount({ zuduPrice, zuduMarkDownPrice, flashSalePrice }: Product) {
  // Products that are not marked down can have a markdown price as well, which equals the regular one.
  const markDownPrice = zuduMarkDownPrice?.value === zuduPrice?.value ? undefined : zuduMarkDownPrice?.value;
  // A real markdown wins over a flash sale. With a regular price of 16.9, a markdown price of 16.9
  // and a flash sale price of 10, the markdown is ignored and the discount is 6.9. A reduced price
  // above the regular one gives 0, not a negative discount.
  const reduced = markDownPrice ?? flashSalePrice?.flashSalePriceData?.value;
  // Without rounding, $16.90 less $6.90 would be 9.999999999999998.
  return reduced === undefined ? 0 : Math.max(0, Math.round(((zuduPrice?.value ?? 0) - reduced) * 100) / 100);
}

function prices({ zuduPrice, zuduOldPrice, price, zuduMarkDownPrice, basePriceWithDiscount }: Product) {
  // Amount and currency are taken from the same record, so they cannot come from different prices.
  // The first record that exists is used, even if it has no value.
  const { value: oldPrice = 0, currencyIso: currency = '' } = zuduPrice ?? zuduOldPrice ?? price ?? {};
  // A markdown counts only beside a regular price other than 0. With a regular price of 50 and a
  // markdown of 40, productPrice is 40; if basePriceWithDiscount is 35, it wins and productPrice
  // is 35. oldPrice stays 50 in both cases.
  const marked = oldPrice && zuduMarkDownPrice ? zuduMarkDownPrice.value : oldPrice;
  return { oldPrice, currency, productPrice: (basePriceWithDiscount ? basePriceWithDiscount.value : marked) ?? 0 };
}

function productParams(product: Product, listId = '', listName = '') {
  const {
    categoryNameLevels: levels,
    masterBrand,
    promotionFirstTag: tag,
    promotionFirstTagStartDate: since,
  } = product;
  const productId = product.code || product.productCode || '';
  // Both the tag and its start date are needed: the tag 'TEA' starting on 1 August 2026 gives
  // '20260801_TEA'.
  const promotion = since && tag ? `${formatTimeEventLog(since)}_${tag}` : NOT_SET;
  return {
    productName: (product.name || product.productName || '').slice(0, 100),
    productId,
    ...prices(product),
    isGwp: product.isFreeGift ?? false,
    discount: getProductDiscount(product),
    brandName: masterBrand?.name || '',
    item_brand: masterBrand?.name || NOT_SET,
    item_variant: product.contentSizeUnit || NOT_SET,
    item_category: getCategoryNameByLevel(levels, 1),
    item_category2: getCategoryNameByLevel(levels, 2),
    item_category3: getCategoryNameByLevel(levels, 3),
    item_category4: getCategoryNameByLevel(levels, 4),
    item_category5: isVantroItem(stripBpPrefix(productId)) ? 'vantro' : 'general',
    item_list_id: listId || NOT_SET,
    item_list_name: listName || NOT_SET,
    promotion_id: promotion,
    promotion_name: promotion,
    defaultVariantCode: product.defaultVariantCode || NOT_SET,
  };
}
export type ProductAnalyticsParameters = ReturnType<typeof productParams>;

const isText = (value: unknown) => typeof value === 'string';
/**
 * Built once from an empty product, so it has the same fields as a real one. Its defaults 'not
 * set' and 'general' are blanked, while the amounts stay 0 and isGwp stays false. All calls
 * without a product share this object, so callers must not change it.
 */
const NO_PRODUCT = Object.fromEntries(
  Object.entries(productParams({})).map(([name, value]) => [name, isText(value) ? '' : value]),
) as ProductAnalyticsParameters;

/** The product's fields for events. Records use several names for them. Without a product, all texts are empty. */
export const getAnalyticsParameters = (product?: Product, listId?: string, listName?: string) =>
  product ? productParams(product, listId, listName) : NO_PRODUCT;
