import { useRef, useState } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { usePagedList } from '@/components/kit/usePagedList';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import type { ProductRatingItem } from '@/services/product/pageRecords';
import AppStore from '@/store/AppStore';
import GoodsReviewActions from '@/store/product/reviewSlice';
import type { ReviewDraft } from './RatingCard';

const PAGE = 10;

/** The same product in another order is rated separately. */
export const ratingKeyOf = ({ product, orderId }: ProductRatingItem) => `${product?.code}${orderId}`;

/** The products that the member has bought, either the rated or the unrated ones. */
function useBoughtProducts(isReviewed: boolean, pageAfter: (next: number) => number = (next) => next) {
  return usePagedList<ProductRatingItem, number>({
    key: isReviewed,
    idOf: ratingKeyOf,
    load(next, resolve) {
      const page = next === undefined ? 0 : pageAfter(next);
      AppStore.dispatch(
        GoodsReviewActions.getProductRatingList(
          { page, isReviewed, pageSize: PAGE },
          ({ reviews, pagination: { hasNext, totalCount } = {} }) =>
            // Only the total of the first page counts. Later ones exclude products rated meanwhile, which `useRatings`
            // subtracts itself.
            resolve({
              items: reviews,
              next: hasNext ? page + 1 : undefined,
              total: next === undefined ? totalCount : undefined,
            }),
          () => resolve(),
        ),
      );
    },
  });
}

/** The products that a member can rate or has rated, and the unsent reviews. */
export function useRatings() {
  const [drafts, setDrafts] = useState<Readonly<Record<string, ReviewDraft>>>({});
  const [submittedArr, setSubmitted] = useState<readonly string[]>([]);
  const unratedCount = useRef(0);
  const rated = useBoughtProducts(true);
  // Rated products leave the server's list, so the products after them have moved to an earlier page.
  const unrated = useBoughtProducts(false, () => Math.floor(unratedCount.current / PAGE));
  const { items = [] } = unrated;
  // Products that were just rated stay in the list until it is reloaded.
  const justRated = items.filter((item) => submittedArr.includes(ratingKeyOf(item))).length;
  const total = unrated.total === undefined ? undefined : unrated.total - justRated;
  const loadMore = () => {
    unratedCount.current = items.length - justRated;
    unrated.loadMore();
  };

  const changeDraft = (key: string, draft: ReviewDraft) => setDrafts((all) => ({ ...all, [key]: draft }));
  const postReview = (item: ProductRatingItem) => {
    const { orderId = '', alias = '', product = {} } = item;
    const { code: productCode = '', name: itemName = '' } = product;
    const { rating = 0, comment } = drafts[ratingKeyOf(item)] ?? {};
    // A comment is optional, but the server rejects an empty one.
    const review = { ...(comment && { comment }), rating, alias, headline: '', productCode, isShowMyName: false };
    const onSuccess = () => {
      Loading.hidden();
      FAEventLogger.sendProductReviewEventLog({ itemName, itemCode: productCode });
      setSubmitted((keys) => [...keys, ratingKeyOf(item)]);
      rated.refresh();
    };
    const onFailure = (content: string) => {
      Loading.hidden();
      alertError({ content });
    };
    Loading.show(true, true);
    AppStore.dispatch(
      GoodsReviewActions.postProductRatingList({ orderId, data: { reviews: [review] } }, onSuccess, onFailure),
    );
  };
  return { rated, unrated: { ...unrated, total, loadMore }, drafts, submittedArr, change: changeDraft, postReview };
}
