import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import type { StockAvailability } from '@/services/product/pageRecords';
import AppStore from '@/store/AppStore';
import GoodsActions from '@/store/product/slice';
import type { RootState } from '@/store/reducers';

/** How much of a product each store has; the nearest first as soon as it is known what is near. */
export function useStock(productCode = '') {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const isPlaced = useSelector(({ base }: RootState) => base.latitudeAndLongitude !== undefined);
  const [tries, setTries] = useState(0);
  const key = [productCode, lang, tries].join();
  const [answer, setAnswer] = useState<{ key: string; stock?: StockAvailability }>();
  useEffect(() => {
    let isWanted = true;
    // A list that only could not be sorted anew stays.
    const end = (stock?: StockAvailability) =>
      isWanted && setAnswer((old) => (stock || old?.key !== key ? { key, stock } : old));
    AppStore.dispatch(GoodsActions.getProductStockAvailability(productCode, end, () => end()));
    return () => void (isWanted = false);
  }, [key, productCode, isPlaced]);

  const isLoading = answer?.key !== key;
  const stock = isLoading ? undefined : answer.stock;
  return { stock, isLoading, hasFailed: !isLoading && !stock, retry: () => setTries(tries + 1) };
}
