import { useSelector } from 'react-redux';
import { useAnswer } from '@/components/kit/useAnswer';
import type { StockAvailability } from '@/services/product/pageRecords';
import { dispatchAsync } from '@/store/dispatchAsync';
import GoodsActions from '@/store/product/slice';
import type { RootState } from '@/store/reducers';

/** A product's stock in each store, nearest first once the shopper's position is known. */
export function useStoreStock(productCode = '') {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const isPlaced = useSelector(({ base }: RootState) => base.latitudeAndLongitude !== undefined);
  const {
    answer: stock,
    state,
    refresh,
  } = useAnswer({
    key: `${productCode} ${lang}`,
    refreshKey: isPlaced,
    isPublic: true,
    request: async () =>
      dispatchAsync<StockAvailability>((...done) => GoodsActions.getProductStockAvailability(productCode, ...done)),
  });
  // If only the reload for sorting by distance fails, the loaded list is kept.
  return { stock, isLoading: !stock && state === 'loading', hasFailed: !stock && state === 'failed', retry: refresh };
}
