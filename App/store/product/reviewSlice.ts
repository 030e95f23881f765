/*
 * Defines the state, the actions and the reducer for reviews and ratings. Simple changes are
 * setters that return the fields to merge, while loaded review pages and the rating requests have
 * handlers below. Review pages are kept by number and joined into one list, so a later page
 * extends what is already shown.
 */
import type { ApiResult } from '@/services/http/options';
import type { ProductRatingItem, ProductReview, RatingPage } from '@/services/product/pageRecords';
import { defineActions, mergeHandlers } from '../defineActions';

interface Reviewed {
  reviews?: readonly ProductRatingItem[];
}
interface ReviewListPage {
  data: readonly ProductReview[];
  hasMore: boolean;
  /** Pages are numbered from 1. */
  pageNo: number;
}

export interface GoodsReviewState {
  /** The member's own reviews of an order's products. */
  reviewedList: Reviewed | readonly never[];
  /**
   * The reviews of all loaded pages in page order. It is derived from pages, so both must change
   * together.
   */
  goodsReviewList: readonly ProductReview[];
  /**
   * The loaded pages by their number, which starts at 1.
   */
  pages: Readonly<Record<number, readonly ProductReview[]>>;
  pageNo: number;
  pageSize: number;
  hasMore: boolean;
  /**
   * null until a request first changes it.
   */
  fetching: boolean | null;
  /**
   * true after a failure and false once a review list starts to load. It is null at first, when a
   * rating request begins, and after a review page or rating request succeeds.
   */
  error: boolean | null;
  /**
   * Meaningful only while error is true: a later success resets error but leaves this text.
   */
  errorMessage?: string;
}
export const INITIAL_STATE: GoodsReviewState = {
  reviewedList: [],
  goodsReviewList: [],
  pages: {},
  pageNo: 1,
  pageSize: 10,
  hasMore: true,
  fetching: null,
  error: null,
};

const failure = (errorMessage?: string) => ({ fetching: false, error: true, errorMessage });
const setters = {
  fetchingGoodsReviewList: () => ({ fetching: true, error: false }),
  getGoodsReviewListFailure: failure,
  getProductRatingListFailure: failure,
  postProductRatingListFailure: failure,
  getReviewedListSuccess: (reviewedList: Reviewed) => ({ reviewedList }),
} satisfies Record<string, (...args: never[]) => Partial<GoodsReviewState>>;

export interface RatingListQuery {
  isReviewed: boolean;
  page: number;
  pageSize: number;
}
export interface RatingPost {
  orderId: string;
  data: {
    reviews: readonly {
      productCode: string;
      rating: number;
      comment?: string;
      alias: string;
      headline: string;
      isShowMyName: boolean;
    }[];
  };
}

/**
 * The handler keys below are these names in upper snake case: getGoodsReviewListSuccess is handled
 * by GET_GOODS_REVIEW_LIST_SUCCESS.
 */
const { creators, types, reducerOf } = defineActions({
  ...setters,
  /** Loads a page of a product's reviews. Pages are numbered from 1. */
  getGoodsReviewList: (params: { itemCode: string; pageNo?: number; pageSize?: number }) => ({ params }),
  getGoodsReviewListSuccess: (result: ReviewListPage) => ({ result }),
  getProductRatingList: (payload: RatingListQuery, onSuccess?: (page: RatingPage) => void, onFailure?: () => void) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  getProductRatingListSuccess: (payload: RatingPage) => ({ payload }),
  postProductRatingList: (
    payload: RatingPost,
    onSuccess?: (answer: ApiResult<unknown>) => void,
    onFailure?: (message: string) => void,
  ) => ({ payload, onSuccess, onFailure }),
  postProductRatingListSuccess: (payload: unknown) => ({ payload }),
  getReviewedProductRatingList: (
    payload: { orderId: string },
    onSuccess?: (answer: ApiResult<Reviewed>) => void,
    onFailure?: () => void,
  ) => ({ payload, onSuccess, onFailure }),
});
export default creators;
export const GoodsReviewTypes = types;

/**
 * Forgets an earlier error but leaves fetching alone, so a rating request does not mark the review
 * list as loading.
 */
const beginRequest = (state: GoodsReviewState): GoodsReviewState => ({ ...state, error: null });
const endRequest = (state: GoodsReviewState): GoodsReviewState => ({ ...state, error: null, fetching: false });

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  // With pages 1 and 2 stored, page 3 is added to them, a second page 2 replaces only the old one,
  // and page 1 drops both.
  GET_GOODS_REVIEW_LIST_SUCCESS(state, { result: { data, hasMore, pageNo } }) {
    // The first page replaces the whole list.
    const pages = { ...(pageNo > 1 ? state.pages : {}), [pageNo]: data };
    // Object.values returns integer keys in ascending order, so the list follows the page numbers
    // and not the order of arrival.
    return { ...endRequest(state), pages, hasMore, pageNo, goodsReviewList: Object.values(pages).flat() };
  },
  GET_PRODUCT_RATING_LIST: beginRequest,
  POST_PRODUCT_RATING_LIST: beginRequest,
  GET_PRODUCT_RATING_LIST_SUCCESS: endRequest,
  POST_PRODUCT_RATING_LIST_SUCCESS: endRequest,
});
