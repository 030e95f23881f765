/*
 * Requests the shop's promotions, flash sales, deals and brands, and adds the product lists from
 * `lists` to the same object. Calls with `getPublic` take path segments and flat params, while the
 * others build a path themselves and pass it to `PublicClient`. In both cases, `$config` travels
 * inside the params and holds settings for the call, such as its action name. No state is kept
 * between calls.
 */
import { EnvConfig } from '@/config/EnvConfig';
import { PublicClient } from '@/services/http/clients';
import { getPublic } from '@/services/http/commerce';
import type { ApiResult } from '@/services/http/options';
import { buildPath } from '@/services/http/paths';
import type { CmsPage } from '@/services/product/pageRecords';
import { getPDPHashTags, recommendations } from '@/services/product/recommendations';
import type { BrandRecord } from '@/services/product/searchRecords';
import { stripBpPrefix } from '@/utils/cart/ids';
import { lists } from './lists';
import type { BrandDetail, BrandWebRecord, FlashSale, FlashSaleDetail } from './records';

const FULL = { fields: 'FULL', curr: 'HKD' };
/**
 * Spread after the caller's `param`, so it replaces a `$config` in there as a whole instead of
 * merging with it.
 */
const TEXT = { $config: { isText: true } };
/**
 * Spread among the other fields for `getPublic`, but used as the complete `params` object for
 * `PublicClient.get`.
 */
const callConfig = (action: string) => ({ $config: { action } });
const BRANDS = '/item/v1.0.0/app/brands';

/** The product codes of today's deals. */
const requestDeals = <T>(kind: string, action: string) =>
  getPublic<T>(['promotions', kind], { ...FULL, numberOfRecord: 50, filterOOS: true, ...callConfig(action) });
/**
 * `products` holds codes, not product records, so names and prices have to come from elsewhere.
 */
interface Deal {
  products?: readonly string[];
}

/** Pages and prices of the shop's promotions. */
export const PromotionApi = {
  ...lists,
  /** The page's modules, as JSON in the first entry. */
  getPromotionConfig: async (configKey: string) =>
    PublicClient.get<{ success?: boolean; data?: readonly { configJson?: string }[] }>(
      buildPath(`${EnvConfig.WpSchema}/decorate`, configKey),
      { params: callConfig('Get Promotion Config') },
    ),
  // `query` is appended to the path as it is, without a separator or encoding. The caller must
  // include the leading "?" and encode the values.
  getOnlinePromotion: (query: string) =>
    PublicClient.get<ApiResult<readonly unknown[]>>(
      `${EnvConfig.HybrisSchema}/products/onlinePromotion/PromotionPage-Featured${query}`,
      { params: { $config: { newApi: true, action: 'Get Online Promotion' } } },
    ),

  /** The page of a category or promotion that is not in the menu. */
  getSingleBrandPromotion: (code: string) =>
    getPublic<CmsPage>(['cms', 'pages'], {
      pageType: 'CategoryPage',
      code,
      curr: 'HKD',
      ...callConfig('Get Single Brand Promotion'),
    }),
  /** Finds a page by its label, such as "/mp/spring" or "/all-brands/b/CODE/NAME". */
  getMultipleBrandPromotion: (pageLabelOrId: string) =>
    getPublic<CmsPage>(['cms', 'pages'], {
      pageType: 'ContentPage',
      pageLabelOrId,
      curr: 'HKD',
      ...callConfig('Get Multiple Brand Promotion'),
    }),

  /** A promotion's description and the name of its tag, as plain text. */
  getLDesc: ({ promoCode, param }: { promoCode: string; param: object }) =>
    getPublic<unknown>(['promotions', promoCode, 'ldesc'], { ...param, ...TEXT }),
  getTag: ({ tag, param }: { tag: string; param: object }) =>
    getPublic<unknown>(['promotions', 'tag', tag, 'name'], { ...param, ...TEXT }),

  getFlashSalePromotion: () =>
    getPublic<{ zuduFlashSales?: readonly FlashSale[] }>(['promotions', 'flashsale'], {
      numberOfRecord: 1,
      ...FULL,
      ...callConfig('Get Flash Sale Promotion'),
    }),
  // Sends the same request as `getMultipleBrandPromotion('/flash-sales')`, apart from the action
  // name.
  getFlashSaleContent: () =>
    getPublic<CmsPage>(['cms', 'pages'], {
      pageType: 'ContentPage',
      pageLabelOrId: '/flash-sales',
      curr: 'HKD',
      ...callConfig('Get Flash Sale Content'),
    }),
  // Callers have to look at both fields, because the deals may arrive under either one.
  getDealsPickedMultiBuy: () =>
    // The platform uses both spellings.
    requestDeals<{ zuduMultiBuys?: readonly Deal[]; zuduMultibuys?: readonly Deal[] }>(
      'multibuy',
      'Get Deals Multi Buy',
    ),
  getDealsPickedFreeGift: () => requestDeals<{ zuduFreeGifts?: readonly Deal[] }>('freegift', 'Get Deals Free Gift'),
  getPDPHashTags,
  getFavoriteBrands: recommendations.getFavoriteBrands,
  /** `codes` is comma-separated. */
  getMultipleBrandInfo: (params: { codes: string; isSkipProductChecking?: boolean }) =>
    getPublic<{ brands?: readonly BrandRecord[] }>(['brands'], { fields: 'FULL', ...params }),
  getBrandWebUrl: (code: string) =>
    getPublic<BrandWebRecord>(['brands', code], { ...FULL, ...callConfig('Get Brand Web Url') }),
  // Needs a code, so `findBrand` first resolves a name with `getBrandCode`. As the function is
  // `async`, anything that `buildPath` throws reaches the caller as a rejected promise.
  getBrandDetail: async (code: string) =>
    PublicClient.get<{ success?: boolean; data?: BrandDetail }>(buildPath(EnvConfig.WpSchema + BRANDS, code), {
      params: callConfig('Get Brand Detail'),
    }),
  /** Finds a brand's code by its name. */
  getBrandCode: async (name: string) =>
    PublicClient.get<{ success?: boolean; data?: { brandCode?: string } }>(
      buildPath(EnvConfig.WpSchema + BRANDS, 'name', name),
      { params: callConfig('Get Brand Code') },
    ),
  /** Empty if the product is not in the flash sale. */
  getFlashSaleGoodsDetail: (code: string) =>
    getPublic<FlashSaleDetail>(['products', stripBpPrefix(code), 'flashSale'], {
      ...FULL,
      ...callConfig('Get Flash Sale Goods Detail'),
    }),
};
