import type { BuConfig } from '@/services/base/records';
import type {
  AffinitySellList,
  Breadcrumb,
  BundleLine,
  BundleProduct,
  DeliveryMethods,
  DeliverySlots,
  MultiBuy,
  Promotions,
  Recommendations,
  RedemptionList,
  ReviewPage,
  ReviewQuery,
  StockAvailability,
  VirtualProductTerms,
} from '@/services/product/pageRecords';
import type { GoodsDetail, Product, ProductSearchResult, StockStatus } from '@/services/product/records';

export const initial = {
  bundleProductList: [] as readonly BundleProduct[],
  /** The product that was loaded last. Pages read their own from the map. */
  defaultDetail: {} as GoodsDetail,
  /** Products by requested code, without "BP_". */
  itemCodeToDetailMap: {} as Readonly<Record<string, GoodsDetail | undefined>>,
  /** All products loaded since the list was cleared. */
  goodsDetailList: [] as readonly GoodsDetail[],
  /** The code whose answer may become `defaultDetail`. */
  requestedDetail: '',
  /** A product is being loaded. */
  loadingApi: false,
  substitutionProduct: null as Product | null,
  /** Products for which the member wants a back-in-stock notification, by code without "BP_". */
  subscribeMap: {} as Readonly<Record<string, number | undefined>>,
  tempProductCode: '',
  showPickupStore: false,
};
type State = typeof initial;

export const setters = {
  clearItemCodeToDetailMap: () => ({ itemCodeToDetailMap: {} }),
  resetGoodsDetailList: () => ({ goodsDetailList: [] }),
  setGoodsLoadingApi: (loadingApi: boolean) => ({ loadingApi }),
  setShowPickupStore: (showPickupStore: boolean) => ({ showPickupStore }),
  setSubstitutionProduct: (substitutionProduct: Product | null = null) => ({ substitutionProduct }),
  setTempProductCode: (tempProductCode = '') => ({ tempProductCode }),

  getBundleProductSuccess: (bundleProductList: readonly BundleProduct[]) => ({ bundleProductList }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

type OnSuccess<Answer> = (answer: Answer) => void;
type OnFailure = (error: unknown) => void;
/** Requests to the recommendation service depend on the shop's configuration. */
interface Configured {
  buConfig?: BuConfig;
}
interface Place {
  district?: string;
  storeNumber?: string;
}
export interface NewReview {
  itemCode: string;
  formParam: Readonly<Record<string, string | number | boolean | undefined>>;
}

/** The answer is undefined if the recommendation service is switched off. */
const recommendationRequest = (
  itemCode: string,
  param: Configured = {},
  onSuccess?: OnSuccess<Recommendations | undefined>,
  onFailure?: OnFailure,
) => ({ itemCode, param, onSuccess, onFailure });

/** Product codes may begin with "BP_". */
export const requests = {
  /**
   * Without `onFailure`, a failure goes back from the screen that sent the request. `onSuccess` gets undefined if the
   * product does not exist. Several codes, separated by commas, fill `goodsDetailList`.
   */
  getGoodsDetail: (
    itemCode: string,
    param?: { storeName?: string },
    onFailure?: () => void,
    onSuccess?: OnSuccess<GoodsDetail | undefined>,
  ) => ({ itemCode, param, onFailure, onSuccess }),
  getGoodsDetailSuccess: (record: GoodsDetail, itemCode = record.code ?? '') => ({ record, itemCode }),

  getGoodsDeliverySlot: (itemCode: string, onSuccess?: OnSuccess<DeliverySlots>, onFail?: OnFailure) => ({
    itemCode,
    onSuccess,
    onFail,
  }),
  getGoodsDetailDeliveryMethod: (itemCode: string, onSuccess?: OnSuccess<DeliveryMethods>) => ({ itemCode, onSuccess }),
  getGoodsDetailMultiBuy: (itemCode: string, onSuccess?: OnSuccess<MultiBuy>) => ({ itemCode, onSuccess }),
  getGoodsDetailPromotion: (itemCode: string, param?: object, onSuccess?: OnSuccess<Promotions>) => ({
    itemCode,
    param,
    onSuccess,
  }),
  getGoodsDetailRedemptionList: (
    itemCode: string,
    guid?: string,
    param?: object,
    onSuccess?: OnSuccess<RedemptionList>,
  ) => ({
    itemCode,
    guid,
    param,
    onSuccess,
  }),
  /** `itemCode` is a brand code. */
  getGoodsDetailSameBrandList: (
    itemCode: string | undefined,
    param: { storeNumber?: string; isExpressDelivery?: boolean; deliveryMode?: string } = {},
    onSuccess?: OnSuccess<ProductSearchResult>,
  ) => ({ itemCode, param, onSuccess }),
  getGoodsDetailYouMayAlsoLike: (
    itemCode: string,
    param?: Place,
    onSuccess?: OnSuccess<AffinitySellList | undefined>,
  ) => ({
    itemCode,
    param,
    onSuccess,
  }),
  getProductPageBreadCrumb: (
    itemCode: string,
    param?: object,
    onSuccess?: OnSuccess<readonly Breadcrumb[] | undefined>,
  ) => ({
    itemCode,
    param,
    onSuccess,
  }),
  getProductStockAvailability: (
    productCode: string,
    onSuccess?: OnSuccess<StockAvailability>,
    onFailure?: () => void,
  ) => ({
    productCode,
    onSuccess,
    onFailure,
  }),
  getProductStockLevelStatus: (productCode: string, onSuccess?: OnSuccess<StockStatus>) => ({ productCode, onSuccess }),
  getVirtualProductTNC: (itemCode: string, onSuccess?: OnSuccess<readonly VirtualProductTerms[]>) => ({
    itemCode,
    onSuccess,
  }),
  /** `itemCode` is a promotion, which is identified by one of its codes. */
  getRedemptionListItem: (
    itemCode: { code?: string; categoryCode?: string },
    onSuccess?: OnSuccess<RedemptionList>,
    onFailure?: OnFailure,
  ) => ({ itemCode, onSuccess, onFailure }),

  getGoodsDetailPaginatedReviews: (
    itemCode: string,
    param?: ReviewQuery,
    onSuccess?: OnSuccess<ReviewPage>,
    onFailure?: OnFailure,
  ) => ({ itemCode, param, onSuccess, onFailure }),
  addGoodsDetailReviews: (data: NewReview, onSuccess?: () => void, onFailure?: OnFailure) => ({
    data,
    onSuccess,
    onFailure,
  }),
  addGoodsDetailReviewsSuccess: (data: unknown) => ({ data }),

  getBundleProduct: (data: readonly BundleLine[]) => ({ data }),
  validateBundle: (bundleCode: string, onOutOfStock?: (isOutOfStock: true) => void) => ({ bundleCode, onOutOfStock }),

  getComboSetRecommendation: (
    productCode: string,
    param: Configured = {},
    onSuccess?: OnSuccess<Recommendations | undefined>,
  ) => ({ productCode, param, onSuccess }),
  getFrequentlyBoughtTogether: recommendationRequest,
  getGoodsDetailRecommendation: recommendationRequest,
  getLevelThreeProductRecommendation: recommendationRequest,
  getSubstitutionProductList: recommendationRequest,

  updateSubscribeMap: (list: Interests) => ({ list }),
  updateStockAlarmSuccess: (code: string, mark: number) => ({ code, mark }),
};

/** A product for which the member wants a back-in-stock notification. */
interface Interest {
  itemCode?: string;
  product?: Product;
}
type Interests = readonly Interest[] | { results?: readonly Interest[] };
const isList = (interests: Interests): interests is readonly Interest[] => Array.isArray(interests);
export const stockAlertCodes = (interests: Interests) =>
  (isList(interests) ? interests : (interests.results ?? [])).flatMap(
    ({ itemCode, product }) => itemCode ?? product?.code ?? [],
  );
