/*
 * Gathers the catalogue's requests in one object: the imported list functions, the product page
 * calls, and the groups `reviews` and `backEnd`. Product data comes through `getPublic`, mostly by
 * way of `requestProductPart`, while redemptions, delivery slots and the member's reviews use
 * `get`, and the back end is called through `PublicClient`. The envelopes differ between
 * functions, so callers must unwrap by the declared type. The two groups are spread last, and a
 * function added there would replace one of the same name above.
 */
import { EnvConfig } from '@/config/EnvConfig';
import type { CategoryNode } from '@/services/category/records';
import { MemberClient, PublicClient } from '@/services/http/clients';
import { get, getPublic } from '@/services/http/commerce';
import type { ApiResult, CallOptions } from '@/services/http/options';
import { buildPath } from '@/services/http/paths';
import { stripBpPrefix } from '@/utils/cart/ids';
import { getFilterGoodsList, getGoodsList } from './listings';
import { readMultiBuy } from './multiBuy';
import type {
  AffinitySellList,
  Breadcrumb,
  CmsComponent,
  CmsPage,
  DeliveryMethods,
  DeliverySlots,
  Promotions,
  RatingPage,
  RedemptionList,
  ReviewPage,
  ReviewQuery,
  RewardItem,
  StockAvailability,
  VirtualProductTerms,
} from './pageRecords';
import type { GoodsDetail, Product, ProductSearchResult, StockStatus } from './records';

type Params = Readonly<Record<string, unknown>>;
interface Asked {
  itemCode: string;
}
interface Place {
  district?: string;
  storeNumber?: string;
}
interface Answer<T> {
  success?: boolean;
  data?: T;
  /** Set if the product does not exist. */
  errorMessage?: string;
}

/**
 * Shared by the promotion, breadcrumb and rewards calls, so a change here affects all three.
 */
const FULL = { fields: 'FULL', curr: 'HKD' };

/** Requests a subresource of a product. Its path contains the code without "BP_". */
const requestProductPart = <T>({ itemCode }: Asked, part: string, params?: Params) =>
  getPublic<T>(['products', stripBpPrefix(itemCode), part], params);

const CATEGORIES = '/item/v1.0.0/app/categories';
const callConfig = (action: string): { $config: CallOptions } => ({ $config: { action } });

const reviews = {
  // Without `param`, this asks for page 0 with 20 reviews, sorted by `date:desc`, and for the
  // total. The defaults use `??`, so an explicit `needsTotal: false` is kept. `lang` has no
  // default.
  getGoodsDetailPaginatedReviews: ({ itemCode, param = {} }: Asked & { param?: ReviewQuery }) =>
    requestProductPart<ReviewPage>({ itemCode }, 'paginatedReviews', {
      currentPage: param.currentPage ?? 0,
      pageSize: param.pageSize ?? 20,
      sort: param.sort ?? 'date:desc',
      needsTotal: param.needsTotal ?? true,
      curr: 'HKD',
      fields: 'ASIA_CUSTOMER_REVIEW',
      lang: param.lang,
    }),
  // The form's fields travel in `$config.data`, and the currency is part of the URL.
  addGoodsDetailReviews: async ({ itemCode, formParam }: Asked & { formParam: Params }) =>
    MemberClient.post<ApiResult<unknown>>(
      `${buildPath(EnvConfig.HybrisK7Schema, 'products', stripBpPrefix(itemCode), 'reviews')}?curr=HKD`,
      { params: { $config: { newApi: true, data: formParam } } },
    ),
  /** The member's purchased products, either reviewed or still to be reviewed. */
  getProductRatingList: (params: { isReviewed: boolean; curr: string; page: number; pageSize: number }) =>
    get<RatingPage>(['reviews'], params),
  // The order's ID is a parameter here, not a path part. The page is wrapped in an `ApiResult`,
  // whereas `getProductRatingList` resolves to the page itself.
  getReviewedProductRatingList: (params: { orderId: string; isReviewed: boolean; curr: string }) =>
    get<ApiResult<RatingPage>>(['reviews', 'order'], {
      ...params,
      $config: { newApi: true, action: 'getReviewedProductRatingList' },
    }),
  // Takes the order's ID in the path, unlike the request above. `curr` is encoded because it comes
  // from the caller and is written straight into the URL.
  postProductRatingList: async ({ orderId, curr, data }: { orderId: string; curr: string; data: object }) =>
    MemberClient.json<ApiResult<unknown>>(
      `${buildPath(EnvConfig.HybrisK7Schema, 'reviews', 'order', orderId)}?curr=${encodeURIComponent(curr)}`,
      { params: { $config: { newApi: true, data } } },
    ),
};

/** Category and product data from the app's own back end. */
const backEnd = {
  // The categories path gets a different start in each of its three uses: `WpSchema` here,
  // `HYBRIS_K7_URL` and `WpSchema` for the category image, and nothing for the products of the
  // same category.
  getSubCategoryList: async ({ categoryCode }: { categoryCode: string }) =>
    PublicClient.get<Answer<readonly CategoryNode[]>>(
      buildPath(EnvConfig.WpSchema + CATEGORIES, categoryCode, 'sub_categories'),
      { params: callConfig('sub_categories') },
    ),
  getCategoryImage: async (params: { categoryCode: string }) =>
    PublicClient.get<Answer<CategoryNode>>(
      buildPath(EnvConfig.HYBRIS_K7_URL + EnvConfig.WpSchema + CATEGORIES, params.categoryCode),
      { params: { ...params, ...callConfig('category image') } },
    ),
  // The item code is used as given, without removing "BP_", and is sent both in the path and as a
  // parameter.
  getGoodsOtherPromotion: async (params: Asked) =>
    PublicClient.get<Answer<unknown>>(buildPath('/item/v1.0.0/app/items', params.itemCode, 'other_promotion'), {
      params: { ...params, ...callConfig('other promotion') },
    }),
  // `totalCount` stands beside `data` in the answer, not inside it, and covers paging together
  // with `pageNo` and `pageSize`.
  getGoodsBySameCategory: async (params: { categoryCode: string; pageNo: number; pageSize: number }) =>
    PublicClient.json<Answer<readonly Product[]> & { totalCount?: number }>(
      buildPath(CATEGORIES, params.categoryCode, 'item_list'),
      { params: { ...params, ...callConfig('商品详情之同类目推荐') } },
    ),
};

/** The catalogue: product lists, the data of product pages, and reviews. */
export const GoodsApi = {
  getGoodsList,
  getFilterGoodsList,

  /** Some answers are wrapped in `data`. */
  getGoodsDetail: ({ itemCode }: Asked, params: Params) =>
    getPublic<GoodsDetail & { data?: GoodsDetail }>(['products', stripBpPrefix(itemCode)], params),
  getGoodsDetailDeliveryMethod: (asked: Asked) =>
    requestProductPart<DeliveryMethods>(asked, 'supportedDeliveryMethods', { fields: 'DEFAULT' }),
  getVirtualProductTNC: (asked: Asked) =>
    requestProductPart<readonly VirtualProductTerms[]>(asked, 'virtualProductTnC', { fields: 'FULL' }),
  getGoodsDetailPromotion: (asked: Asked) => requestProductPart<Promotions>(asked, 'promotions', FULL),
  // Shares the `crossSelling` subresource with the next function. The `show…` flag decides which
  // list is asked for, and the two answers have different types, so flag and type must be changed
  // together. Both ask for at most 10 products and work without a place.
  getGoodsDetailSameBrandList: ({ itemCode, param }: Asked & { param?: Place }) =>
    requestProductPart<ProductSearchResult>({ itemCode }, 'crossSelling', {
      showCrossSelling: true,
      maxProductCount: 10,
      district: param?.district,
      storeNumber: param?.storeNumber,
    }),
  getGoodsDetailYouMayAlsoLike: ({ itemCode, param }: Asked & { param?: Place }) =>
    requestProductPart<{ affinitySellList?: AffinitySellList }>({ itemCode }, 'crossSelling', {
      showAffinitySelling: true,
      maxProductCount: 10,
      district: param?.district,
      storeNumber: param?.storeNumber,
    }),
  // Asks for the answer as text and leaves its decoding to `readMultiBuy`. The other functions
  // defined here return the client's answer unchanged.
  getGoodsDetailMultiBuy: async (asked: Asked) =>
    readMultiBuy(await requestProductPart(asked, 'multiBuy', { $config: { isText: true } })),
  // Here the code keeps its "BP_" prefix, if it has one.
  getProductPageBreadCrumb: ({ itemCode }: Asked) =>
    getPublic<{ breadcrumbs?: readonly Breadcrumb[] }>(['config', 'productpagebreadcrumb', itemCode], FULL),
  // Asks for the redemptions of one product, which is named by a parameter and not in the path.
  // `guid` may be missing.
  getGoodsDetailRedemptionList: ({ itemCode, guid }: Asked & { guid?: string }) =>
    get<RedemptionList>(['redemption'], {
      type: 'PRODUCT',
      productCode: stripBpPrefix(itemCode),
      fields: 'FULL',
      guid,
    }),
  getRedemptionList: (asked: Asked) => requestProductPart<Answer<readonly RewardItem[]>>(asked, 'rewards', FULL),
  // Uses `||` so that an empty code also falls back to the category: `{ code: '', categoryCode:
  // 'C1' }` asks for `redemption/C1/products`. At least one of the two must be set, or the middle
  // path part is empty.
  getRedemptionListItem: (
    { itemCode: { code, categoryCode = '' } }: { itemCode: { code?: string; categoryCode?: string } },
    params: Params,
  ) => get<RedemptionList>(['redemption', code || categoryCode, 'products'], params),
  // Passes the code on unchanged, while `getProductStockLevelStatus` below removes the prefix:
  // "BP_123" stays as it is here and becomes "123" there.
  getProductStockAvailability: (code: string, params: Params) =>
    getPublic<StockAvailability>(['products', code, 'stockAvailability'], params),
  getProductStockLevelStatus: (itemCode: string, params: Params) =>
    requestProductPart<StockStatus>({ itemCode }, 'stockLevelStatus', params),
  // Needs the user's ID from the caller, as it does not fill in `current` by itself.
  getGoodsDeliverySlot: (userId: string, params: Params) =>
    get<DeliverySlots>(['users', userId, 'deliverySlot'], params),

  // Requests the same resource as `getGoodsDetail`, but with the code unchanged, so a "BP_" prefix
  // reaches the server.
  getBundleProduct: (code: string, params: Params) => getPublic<Product>(['products', code], params),
  // The answer is typed as unknown, so the caller has to check its form before reading it.
  validateBundle: (bundleCode: string) => getPublic<unknown>(['validate', 'bundle', bundleCode]),

  getGoodsDetailProductPage: (code: string) =>
    getPublic<CmsPage>(['cms', 'pages'], { pageType: 'ProductPage', code, curr: 'HKD' }),
  /** `componentIds` is comma-separated. */
  getComponentAPI: (componentIds: string) =>
    getPublic<{ component?: readonly CmsComponent[] }>(['cms', 'components'], {
      fields: 'DEFAULT',
      Page: 0,
      pageSize: 51,
      componentIds,
      curr: 'HKD',
    }),

  ...reviews,
  ...backEnd,
};
