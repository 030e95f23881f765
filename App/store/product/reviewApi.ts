/*
 * Injects two cached review queries into RTK Query: a count of ratings still to be given, read
 * from the pagination of an otherwise unused answer, and the reviews of a product as an infinite
 * query with pages counted from 0.
 */
import { GoodsApi } from '@/services/product/GoodsApi';
import type { ReviewPage } from '@/services/product/pageRecords';
import { toQueryResult, reviewApiSlice } from '../queryCaches';

interface Wanted {
  productCode: string;
  pageSize?: number | string;
  sort?: string;
  /** "true" or "false" */
  needsTotal?: string;
  lang?: string;
}

export const {
  useLazyGetPendingProductReviewsCountQuery,
  useGetGoodsDetailPaginatedReviewsInfiniteQuery,
  endpoints: reviewEndpoints,
} = reviewApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** The number of products that the member has bought but not yet rated. */
    getPendingProductReviewsCount: build.query<number, void>({
      queryFn: () =>
        toQueryResult<number>(
          GoodsApi.getProductRatingList({ isReviewed: false, curr: 'HKD', page: 0, pageSize: 0 }).then(
            ({ pagination }) => pagination?.totalCount ?? 0,
          ),
        ),
    }),
    getGoodsDetailPaginatedReviews: build.infiniteQuery<ReviewPage, Wanted, number>({
      infiniteQueryOptions: {
        initialPageParam: 0,
        // With totalPages 3, page 1 leads to page 2, and page 2 ends the list. An answer without
        // pagination compares 0 with -1 and ends it too.
        getNextPageParam({ pagination: { page = 0, totalPages = 0 } = {} }) {
          return page < totalPages - 1 ? page + 1 : undefined;
        },
      },
      // The flag arrives as text, and only "true" becomes true. A pageSize of "20" becomes the
      // number 20, and sort and lang pass through unchanged.
      queryFn: ({ queryArg: { productCode, pageSize = 20, needsTotal = 'true', ...more }, pageParam: currentPage }) =>
        toQueryResult(
          GoodsApi.getGoodsDetailPaginatedReviews({
            itemCode: productCode,
            param: { ...more, currentPage, pageSize: Number(pageSize), needsTotal: needsTotal === 'true' },
          }),
        ),
    }),
  }),
});
