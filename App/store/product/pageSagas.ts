import { call, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { GoodsApi } from '@/services/product/GoodsApi';
import { ProductApi } from '@/services/product/ProductApi';
import type { ReviewPage } from '@/services/product/pageRecords';
import type { RootState } from '../reducers';
import { keep } from './keep';
import GoodsActions from './slice';
import type { Workers } from '../watch';

// What a product's page shows around the product.

type Asked<Name extends keyof typeof GoodsActions> = ReturnType<(typeof GoodsActions)[Name]>;

export const getGoodsDetailDeliveryMethod = (asked: Asked<'getGoodsDetailDeliveryMethod'>) =>
  keep(GoodsActions.getGoodsDetailDeliveryMethodSuccess, call(GoodsApi.getGoodsDetailDeliveryMethod, asked), asked);
export const getGoodsDetailMultiBuy = (asked: Asked<'getGoodsDetailMultiBuy'>) =>
  keep(GoodsActions.getGoodsDetailMultiBuySuccess, call(GoodsApi.getGoodsDetailMultiBuy, asked), asked);
export const getGoodsDetailPromotion = (asked: Asked<'getGoodsDetailPromotion'>) =>
  keep(GoodsActions.getGoodsDetailPromotionSuccess, call(GoodsApi.getGoodsDetailPromotion, asked), asked);
export const getGoodsDetailRedemptionList = (asked: Asked<'getGoodsDetailRedemptionList'>) =>
  keep(GoodsActions.getGoodsDetailRedemptionListSuccess, call(GoodsApi.getGoodsDetailRedemptionList, asked), asked);
export const getVirtualProductTNC = (asked: Asked<'getVirtualProductTNC'>) =>
  keep(GoodsActions.getVirtualProductTNCSuccess, call(GoodsApi.getVirtualProductTNC, asked), asked);

/** These are asked about a base product, or about no one product. */
export const getProductPageBreadCrumb = ({ itemCode, onSuccess }: Asked<'getProductPageBreadCrumb'>) =>
  keep(GoodsActions.getProductPageBreadCrumbSuccess, call(GoodsApi.getProductPageBreadCrumb, { itemCode }), {
    onSuccess: ({ breadcrumbs }) => onSuccess?.(breadcrumbs),
  });
export const getGoodsDetailYouMayAlsoLike = ({ itemCode, param, onSuccess }: Asked<'getGoodsDetailYouMayAlsoLike'>) =>
  keep(
    GoodsActions.getGoodsDetailYouMayAlsoLikeSuccess,
    call(GoodsApi.getGoodsDetailYouMayAlsoLike, { itemCode, param }),
    { onSuccess: ({ affinitySellList }) => onSuccess?.(affinitySellList) },
  );

export function* getGoodsDetailSameBrandList({ itemCode, param, onSuccess }: Asked<'getGoodsDetailSameBrandList'>) {
  if (!itemCode) {
    Loading.hidden();
    return;
  }
  const search = call(ProductApi.searchProductList, {
    fields: 'PRODUCT_CAROUSEL',
    query: `:productBrandCode:productBrandCode:${itemCode}`,
    pageSize: 10,
    sort: 'bestSeller',
    curr: 'HKD',
    storeNumber: param.storeNumber,
    filterOOS: param.isExpressDelivery ?? false,
  });
  yield* keep(GoodsActions.getGoodsDetailSameBrandListSuccess, search, { onSuccess });
}

// The recommendation service gives nothing when it is switched off, or refuses.
export function* getGoodsDetailRecommendation(action: Asked<'getGoodsDetailRecommendation'>) {
  const { buConfig } = yield* select(({ base }: RootState) => base);
  yield* keep(
    GoodsActions.getGoodsDetailRecommendationSuccess,
    call(ProductApi.getTopRecommendation, { action, buConfig }),
    action,
  );
}
export const getComboSetRecommendation = (action: Asked<'getComboSetRecommendation'>) =>
  keep(GoodsActions.getComboSetRecommendationSuccess, call(ProductApi.getComboSetRecommendation, action), {
    ...action,
    itemCode: action.productCode,
  });
export const getFrequentlyBoughtTogether = (action: Asked<'getFrequentlyBoughtTogether'>) =>
  keep(GoodsActions.getFrequentlyBoughtTogetherSuccess, call(ProductApi.getFrequentlyBoughtTogether, action), action);
export const getLevelThreeProductRecommendation = (action: Asked<'getLevelThreeProductRecommendation'>) =>
  keep(
    GoodsActions.getLevelThreeProductRecommendationSuccess,
    call(ProductApi.getLevelThreeProductRecommendation, action),
    action,
  );
/** The cart asks this, about one of its lines. */
export const getSubstitutionProductList = (action: Asked<'getSubstitutionProductList'>) =>
  keep(GoodsActions.getSubstitutionProductListSuccess, call(ProductApi.getSubstitutionProducts, action), {
    onSuccess: action.onSuccess,
    onFailure: action.onFailure,
  });

const storeReviews = ({ reviews }: ReviewPage) => GoodsActions.getGoodsDetailPaginatedReviewsSuccess(reviews);
export const getGoodsDetailPaginatedReviews = (asked: Asked<'getGoodsDetailPaginatedReviews'>) =>
  keep(storeReviews, call(GoodsApi.getGoodsDetailPaginatedReviews, asked), asked);

export const workers = {
  getGoodsDetailDeliveryMethod,
  getGoodsDetailMultiBuy,
  getGoodsDetailPromotion,
  getGoodsDetailRedemptionList,
  getVirtualProductTNC,
  getProductPageBreadCrumb,
  getGoodsDetailYouMayAlsoLike,
  getGoodsDetailSameBrandList,
  getGoodsDetailRecommendation,
  getComboSetRecommendation,
  getFrequentlyBoughtTogether,
  getLevelThreeProductRecommendation,
  getSubstitutionProductList,
  getGoodsDetailPaginatedReviews,
} satisfies Workers<typeof GoodsActions>;
