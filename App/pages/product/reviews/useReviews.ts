import { useCallback, useEffect, useRef, useState } from 'react';
import type { ProductReview, ReviewPage } from '@/services/product/pageRecords';
import AppStore from '@/store/AppStore';
import GoodsActions from '@/store/product/slice';

const PAGE = 20;

interface Loaded {
  reviews: readonly ProductReview[];
  total?: number;
  /** The page to ask for next, while there is one. */
  next?: number;
  state: 'loading' | 'failed' | 'loaded';
}

/** The reviews of a product, page by page. Until the first one has come, those that are known already. */
export function useReviews(itemCode: string, known: readonly ProductReview[] = []) {
  const [loaded, setLoaded] = useState<Loaded>({ reviews: known, state: 'loading' });
  /** Counts the lists that were begun: a page of an older one belongs to no list any more. */
  const list = useRef(0);
  const isBusy = useRef(false);

  const load = useCallback(
    (currentPage: number) => {
      const own = list.current;
      isBusy.current = true;
      const settle = (change: (old: Loaded) => Loaded) => {
        if (own !== list.current) return;
        isBusy.current = false;
        setLoaded(change);
      };
      const onSuccess = ({ reviews = [], pagination = {} }: ReviewPage) =>
        settle((old) => ({
          reviews: currentPage ? [...old.reviews, ...reviews] : reviews,
          total: pagination.totalCount ?? old.total,
          next: (pagination.hasNext ?? reviews.length === PAGE) ? currentPage + 1 : undefined,
          state: 'loaded',
        }));
      const onFailure = () => settle((old) => ({ ...old, next: currentPage, state: 'failed' }));
      AppStore.dispatch(GoodsActions.getGoodsDetailPaginatedReviews(itemCode, { currentPage }, onSuccess, onFailure));
    },
    [itemCode],
  );
  useEffect(() => {
    load(0);
    return () => void (list.current += 1);
  }, [load]);

  const ask = (page: number) => {
    setLoaded((old) => ({ ...old, state: 'loading' }));
    load(page);
  };
  const { next } = loaded;
  return {
    ...loaded,
    loadMore: () => next !== undefined && !isBusy.current && ask(next),
    refresh: () => {
      list.current += 1;
      ask(0);
    },
  };
}
