import { useEffect } from 'react';
import { usePagedList } from '@/components/kit/usePagedList';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { ProductReview } from '@/services/product/pageRecords';

export const REVIEWS_PAGE_SIZE = 20;

/** The reviews of a product, loaded in pages. Until the first page has loaded, `knownReviews` are shown. */
export function useReviews(itemCode: string, knownReviews?: readonly ProductReview[]) {
  const { items = [], ...list } = usePagedList<ProductReview, number>({
    key: itemCode,
    initialItems: knownReviews,
    isPublic: true,
    idOf: (review) => review.id ?? review,
    load(currentPage = 0, resolve) {
      GoodsApi.getGoodsDetailPaginatedReviews({ itemCode, param: { currentPage } }).then(
        ({ reviews = [], pagination = {} }) => {
          const hasMore = pagination.hasNext ?? reviews.length === REVIEWS_PAGE_SIZE;
          resolve({ items: reviews, next: hasMore ? currentPage + 1 : undefined, total: pagination.totalCount });
        },
        () => resolve(),
      );
    },
  });
  const { refresh } = list;
  useEffect(refresh, [refresh]);
  return { ...list, reviews: items };
}
