import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { Loading } from '@/components/loading/Loading';
import type { CmsPage } from '@/services/product/pageRecords';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import AppStore from '@/store/AppStore';
import PromotionActions from '@/store/promotions/slice';
import type { RootState } from '@/store/reducers';
import { checkTimeisAfter, checkTimeisBetween } from '@/utils/dates/DateUtils';
import { timeOf } from '@/utils/dates/clock';
import { FlashSaleLandingHelpers } from './FlashSaleLandingHelpers';

/** The longest (ms) that the shopper is kept waiting for the sale. */
const PATIENCE = 3000;

/** Loads the sale and its page whenever the shopper comes to it: prices and quotas change while others buy. */
export function useFlashSalePage() {
  const sale = useSelector(({ promotion }: RootState) => promotion.flashSaleInfo);
  const [page, setPage] = useState<CmsPage>({});
  const [isWaiting, setIsWaiting] = useState(true);
  const [pageCame, setPageCame] = useState(false);
  const saleBefore = useRef(sale);

  const end = useCallback(() => {
    setIsWaiting(false);
    Loading.hidden();
  }, []);
  useFocusEffect(
    useCallback(() => {
      let isHere = true;
      setIsWaiting(true);
      setPageCame(false);
      saleBefore.current = AppStore.getState().promotion.flashSaleInfo;
      Loading.show(true, true);
      AppStore.dispatch(PromotionActions.getFlashSalePromotion());
      PromotionApi.getFlashSaleContent().then(
        (answer) => {
          if (!isHere) return;
          setPage(answer);
          setPageCame(true);
        },
        () => undefined,
      );
      const timer = setTimeout(end, PATIENCE);
      return () => {
        isHere = false;
        clearTimeout(timer);
        Loading.hidden();
      };
    }, [end]),
  );
  const isComplete = pageCame && sale !== saleBefore.current;
  useEffect(() => {
    if (isWaiting && isComplete) end();
  }, [isWaiting, isComplete, end]);

  return { sale, isWaiting, slots: useMemo(() => FlashSaleLandingHelpers.getContentSlots(page), [page]) };
}

/** Whether the sale runs, and whether it is over. Both are told at the moment in which they change. */
export function useSaleTimes({ startDate, endDate }: RootState['promotion']['flashSaleInfo']) {
  const [, update] = useState(0);
  useEffect(() => {
    const now = Date.now();
    const timers = [startDate, endDate]
      .map((date) => (date ? timeOf(date, { now }) - now : 0))
      .filter((left) => left > 0 && left < 24 * 3600 * 1000)
      .map((left) => setTimeout(() => update(now + left), left + 1));
    return () => timers.forEach(clearTimeout);
  }, [startDate, endDate]);
  return {
    isRunning: Boolean(startDate && endDate) && checkTimeisBetween(startDate, endDate),
    isOver: Boolean(endDate) && checkTimeisAfter(endDate),
  };
}
