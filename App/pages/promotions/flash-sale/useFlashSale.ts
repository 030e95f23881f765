import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import { Loading } from '@/components/loading/Loading';
import type { CmsPage } from '@/services/product/pageRecords';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import AppStore from '@/store/AppStore';
import PromotionActions from '@/store/promotions/slice';
import type { RootState } from '@/store/reducers';
import { toTimestamp } from '@/utils/dates/clock';
import { checkTimeisAfter, checkTimeisBetween } from '@/utils/dates/DateUtils';
import { scheduleAt } from '@/utils/dates/scheduleAt';
import { FlashSaleLandingHelpers } from './FlashSaleLandingHelpers';

/** How long (ms) the loading indicator may block the screen. */
const TIMEOUT = 3000;

/** Loads the sale and its page each time the screen is focused, because prices and quotas keep changing. */
export function useFlashSalePage() {
  const sale = useSelector(({ promotion }: RootState) => promotion.flashSaleInfo);
  const [page, setPage] = useState<CmsPage>({});
  const [saleState, setSaleState] = useState({ oldSale: sale, hasPage: false, hasFailed: false, isLate: false });
  const isWaiting = !saleState.isLate && !(saleState.hasPage && sale !== saleState.oldSale);

  useFocusEffect(
    useCallback(() => {
      let isHere = true;
      const oldSale = AppStore.getState().promotion.flashSaleInfo;
      setSaleState({ oldSale, hasPage: false, hasFailed: false, isLate: false });
      Loading.show(true, true);
      AppStore.dispatch(PromotionActions.getFlashSalePromotion());
      PromotionApi.getFlashSaleContent().then(
        (answer) => {
          if (!isHere) return;
          setPage(answer);
          setSaleState((previous) => ({ ...previous, hasPage: true }));
        },
        () => isHere && setSaleState((previous) => ({ ...previous, hasFailed: true, isLate: true })),
      );
      const timer = setTimeout(() => setSaleState((previous) => ({ ...previous, isLate: true })), TIMEOUT);
      return () => {
        isHere = false;
        clearTimeout(timer);
        Loading.hidden();
      };
    }, []),
  );
  useEffect(() => {
    if (!isWaiting) Loading.hidden();
  }, [isWaiting]);

  const slots = useMemo(() => FlashSaleLandingHelpers.getContentSlots(page), [page]);
  const { hasPage, hasFailed } = saleState;
  return { sale, slots, isWaiting, isLoading: !hasPage && !hasFailed, hasFailed };
}

/** How long (ms) to wait before the sale's prices are requested, because the server's clock can be behind. */
const PRICE_DELAY = 2000;

/**
 * Whether the sale is running, whether the server has its prices, and whether it is over. Re-renders at the moment when
 * this changes.
 */
export function useSaleTimes({ startDate, endDate }: RootState['promotion']['flashSaleInfo']) {
  const [, update] = useState({});
  const pricesFrom = startDate && toTimestamp(startDate) + PRICE_DELAY;
  useEffect(() => scheduleAt([startDate, pricesFrom, endDate], () => update({})), [startDate, pricesFrom, endDate]);
  return {
    isRunning: Boolean(startDate && endDate) && checkTimeisBetween(startDate, endDate),
    hasPrices: Boolean(pricesFrom) && checkTimeisAfter(pricesFrom),
    isOver: Boolean(endDate) && checkTimeisAfter(endDate),
  };
}
