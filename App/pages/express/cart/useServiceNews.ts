/*
 * Judges from the first timeslot already in the Redux store, without a request of its own, whether
 * the express store is open, and hands that to checkNotInService. The effect checks at once and
 * again when the slot ends, while a ref filters out a state that was already handed over. Without
 * both ends of a slot nothing is checked.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { checkNotInService } from '@/components/express/serviceChecks';
import { backToStandardMode } from '@/store/express/backToStandardMode';
import type { RootState } from '@/store/reducers';
import { timeOf } from '@/utils/dates/clock';
import { formatTimeToNum, getStoreIsOpening } from '@/utils/express/hours';

/**
 * Tells who looks into a filled cart when the express store cannot bring it: once, and anew when another store is to, or
 * when the store closes in the meantime.
 */
export function useServiceNews() {
  const isFocused = useIsFocused();
  const { code = '', pickupStore, entries } = useSelector(({ cart }: RootState) => cart.currentCart);
  const { startDate, endDate } = useSelector(({ cart }: RootState) => cart.timeslotList?.[0]?.value?.slots?.[0]) ?? {};
  const store = pickupStore?.zuduStoreNumber;
  const isFilled = Boolean(entries?.length);
  const told = useRef('');

  useEffect(() => {
    if (!isFocused || !isFilled || !startDate || !endDate) return undefined;
    const check = () => {
      const isOpening = getStoreIsOpening(startDate, endDate);
      const news = `${isOpening} ${code} ${store}`;
      if (told.current === news) return;
      told.current = news;
      const hours = [startDate, endDate].map(formatTimeToNum) as [number, number];
      void checkNotInService(
        isOpening,
        ...hours,
        code,
        () => void backToStandardMode(),
        () => {},
      );
    };
    check();
    // With a slot that ends at 22:00, a check at 21:30 waits 1,800,000 ms. A slot that is already
    // over gets no timer, and clearTimeout accepts the undefined.
    const left = timeOf(endDate) - Date.now();
    const timer = left > 0 ? setTimeout(check, left) : undefined;
    return () => clearTimeout(timer);
  }, [isFocused, isFilled, startDate, endDate, code, store]);
}
