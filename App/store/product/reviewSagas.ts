/*
 * Runs the review requests: it loads product reviews and rating lists, and posts new ratings.
 * Results go to the review slice, to the callbacks of the action, or to both. Every worker throws
 * Error instances on and treats anything else as an ApiError from the service. Two of the loads
 * also use a guard, so that a late answer cannot replace a newer one in the store.
 */
import { call, put } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { I18n } from '@/i18n';
import type { ApiError } from '@/services/http/options';
import { GoodsApi } from '@/services/product/GoodsApi';
import { createLatestGuard } from '@/utils/createLatestGuard';
import type { Workers } from '../watch';
import GoodsReviewActions from './reviewSlice';

type Action<Name extends keyof typeof GoodsReviewActions> = ReturnType<(typeof GoodsReviewActions)[Name]>;

export function* getProductRatingList({ payload, onSuccess, onFailure }: Action<'getProductRatingList'>) {
  Loading.show(true, true);
  try {
    const page = yield* call(GoodsApi.getProductRatingList, { ...payload, curr: 'HKD' });
    yield* put(GoodsReviewActions.getProductRatingListSuccess(page));
    onSuccess?.(page);
  } catch (error) {
    if (error instanceof Error) throw error;
    // The message goes only to the store. The callback learns just that the request failed.
    yield* put(GoodsReviewActions.getProductRatingListFailure((error as ApiError).message));
    onFailure?.();
  } finally {
    Loading.hidden();
  }
}

const requests = createLatestGuard<'list' | 'reviewed'>();

export function* getGoodsReviewList({ params: { itemCode, pageNo = 1, pageSize } }: Action<'getGoodsReviewList'>) {
  // Taken before the request and asked after it, because the same saga may be started again while
  // this run waits.
  const isNewest = requests.start('list');
  yield* put(GoodsReviewActions.fetchingGoodsReviewList());
  try {
    // The action counts pages from 1, the service from 0: pageNo 1 asks for currentPage 0.
    const param = { currentPage: pageNo - 1, pageSize };
    const { reviews = [], pagination } = yield* call(GoodsApi.getGoodsDetailPaginatedReviews, { itemCode, param });
    // With totalPages 3, pageNo 2 gives true and pageNo 3 false. Without pagination there is
    // nothing more to load.
    const hasMore = pageNo < (pagination?.totalPages ?? 0);
    if (isNewest()) yield* put(GoodsReviewActions.getGoodsReviewListSuccess({ data: reviews, hasMore, pageNo }));
  } catch (error) {
    if (error instanceof Error) throw error;
    if (isNewest()) yield* put(GoodsReviewActions.getGoodsReviewListFailure((error as ApiError).message));
  }
}

/** Loads the member's own reviews of an order's products. */
export function* getReviewedProductRatingList({
  payload,
  onSuccess,
  onFailure,
}: Action<'getReviewedProductRatingList'>) {
  const isNewest = requests.start('reviewed');
  try {
    const answer = yield* call(GoodsApi.getReviewedProductRatingList, { ...payload, isReviewed: true, curr: 'HKD' });
    if (isNewest()) yield* put(GoodsReviewActions.getReviewedListSuccess(answer.data));
    // Called for an outdated answer as well, since the guard covers only the store.
    onSuccess?.(answer);
  } catch (error) {
    if (error instanceof Error) throw error;
    // The store is left alone, so the list loaded before stays.
    onFailure?.();
  }
}

/** Without a loading overlay, because the caller shows the progress. */
export function* postProductRatingList({ payload, onSuccess, onFailure }: Action<'postProductRatingList'>) {
  try {
    const answer = yield* call(GoodsApi.postProductRatingList, { ...payload, curr: 'HKD' });
    onSuccess?.(answer);
  } catch (error) {
    if (error instanceof Error) throw error;
    // With || an empty message is also replaced by the translated text, which ?? would let
    // through.
    onFailure?.((error as ApiError).message || I18n.t('goodsDetail.reviewFailed'));
  }
}

export const workers = {
  getGoodsReviewList,
  getProductRatingList,
  getReviewedProductRatingList,
  postProductRatingList,
} satisfies Workers<typeof GoodsReviewActions>;
