/*
 * Turns a service request into a redux-saga worker whose answer goes to the callbacks carried by
 * the action instead of the store. One factory builds the workers, and two of them are wrapped in
 * a generator of their own: one keeps a fetching flag in the store around the request, the other
 * skips the request when the item code is missing. The exported map, keyed by action name, is
 * typed against the actions of the slice.
 */
import { call, put } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { GoodsApi } from '@/services/product/GoodsApi';
import { ProductApi } from '@/services/product/ProductApi';
import AppStore from '../AppStore';
import type { Workers } from '../watch';
import { fetchBrandProducts, fetchDeliverySlots } from './questions';
import GoodsActions from './slice';

interface Outcomes<Answer> {
  onSuccess?: (answer: Answer) => void;
  onFailure?: (error: unknown) => void;
}

/** Passes the answer only to the caller: the store keeps none of these. */
const createRequestWorker = <Asked, Answer>(request: (asked: Asked) => Promise<Answer>) =>
  function* (action: Asked & Outcomes<Answer>) {
    try {
      // The request receives the whole action, callbacks included, not only the fields it asks
      // for.
      const answer = yield* call(request, action);
      // Inside the try, so an Error thrown by the callback is thrown on, like one from the
      // request.
      action.onSuccess?.(answer);
    } catch (error) {
      // An Error instance, such as a TypeError, is thrown on. Anything else that was thrown counts
      // as a failed request and goes to the caller.
      if (error instanceof Error) throw error;
      action.onFailure?.(error);
    } finally {
      // Runs after success, failure, a rethrown Error and cancellation of the saga alike.
      Loading.hidden();
    }
  };

type Asked<Name extends keyof typeof GoodsActions> = ReturnType<(typeof GoodsActions)[Name]>;

const slots = createRequestWorker(({ itemCode }: { itemCode: string }) => fetchDeliverySlots(itemCode));
/**
 * This action names its failure callback onFail, while the shared worker looks for onFailure.
 * Without the renaming a failed request would go unreported.
 */
function* getGoodsDeliverySlot({ itemCode, onSuccess, onFail: onFailure }: Asked<'getGoodsDeliverySlot'>) {
  yield* put(GoodsActions.fetchingGoodsList(true));
  try {
    yield* slots({ itemCode, onSuccess, onFailure });
  } finally {
    // The flag is cleared even if the worker rethrows an Error.
    yield* put(GoodsActions.fetchingGoodsList(false));
  }
}

/**
 * The itemCode of this action is used as the brand code of the search.
 */
const brand = createRequestWorker(({ itemCode = '', param }: Asked<'getGoodsDetailSameBrandList'>) =>
  fetchBrandProducts(itemCode, param),
);
function* getGoodsDetailSameBrandList(asked: Asked<'getGoodsDetailSameBrandList'>) {
  // Without a code neither callback is called. The overlay is closed here because the worker that
  // otherwise does so does not run.
  if (asked.itemCode) yield* brand(asked);
  else Loading.hidden();
}

/** Data around a product, for callers that use actions. The product page sends these requests itself. */
export const workers = {
  getGoodsDeliverySlot,
  getGoodsDetailSameBrandList,
  getGoodsDetailDeliveryMethod: createRequestWorker(GoodsApi.getGoodsDetailDeliveryMethod),
  getGoodsDetailMultiBuy: createRequestWorker(GoodsApi.getGoodsDetailMultiBuy),
  getGoodsDetailPromotion: createRequestWorker(GoodsApi.getGoodsDetailPromotion),
  getGoodsDetailRedemptionList: createRequestWorker(GoodsApi.getGoodsDetailRedemptionList),
  getGoodsDetailPaginatedReviews: createRequestWorker(GoodsApi.getGoodsDetailPaginatedReviews),
  getVirtualProductTNC: createRequestWorker(GoodsApi.getVirtualProductTNC),
  getProductPageBreadCrumb: createRequestWorker(
    async ({ itemCode }: Asked<'getProductPageBreadCrumb'>) =>
      (await GoodsApi.getProductPageBreadCrumb({ itemCode })).breadcrumbs,
  ),
  getGoodsDetailYouMayAlsoLike: createRequestWorker(
    async (asked: Asked<'getGoodsDetailYouMayAlsoLike'>) =>
      (await GoodsApi.getGoodsDetailYouMayAlsoLike(asked)).affinitySellList,
  ),
  // The recommendation service returns nothing if it is switched off or refuses.
  getGoodsDetailRecommendation: createRequestWorker((action: Asked<'getGoodsDetailRecommendation'>) =>
    ProductApi.getTopRecommendation({ action, buConfig: AppStore.getState().base.buConfig }),
  ),
  getComboSetRecommendation: createRequestWorker(ProductApi.getComboSetRecommendation),
  getFrequentlyBoughtTogether: createRequestWorker(ProductApi.getFrequentlyBoughtTogether),
  getLevelThreeProductRecommendation: createRequestWorker(ProductApi.getLevelThreeProductRecommendation),
  getSubstitutionProductList: createRequestWorker(ProductApi.getSubstitutionProducts),
} satisfies Workers<typeof GoodsActions>;
