/*
 * Runs an effect for as long as the screen is focused and the cart has entries. Each check fetches
 * the express hours, books another check for closing time if the store is open, and then hands the
 * result to checkNotInService unless that same state was handed over before. The ref that
 * remembers the state outlives the effect, so returning to the screen does not repeat a message.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { checkNotInService } from '@/components/express/serviceChecks';
import { expressStore } from '@/store/cart/selectors';
import { backToStandardMode } from '@/store/express/backToStandardMode';
import type { RootState } from '@/store/reducers';
import { scheduleAt } from '@/utils/dates/scheduleAt';
import { formatTimeToNum } from '@/utils/express/hours';
import { fetchExpressHours } from '../fetchExpressHours';

/**
 * Tells the shopper once if the store can't deliver their cart now, and again if another store becomes responsible or
 * the store closes in the meantime. An empty cart needs no message.
 */
export function useExpressHoursAlert() {
  const isFocused = useIsFocused();
  const code = useSelector(({ cart }: RootState) => cart.currentCart.code ?? '');
  const isFilled = useSelector(({ cart }: RootState) => Boolean(cart.currentCart.entries?.length));
  const store = useSelector(expressStore);
  const lastAlert = useRef('');

  useEffect(() => {
    if (!isFocused || !isFilled) return undefined;
    let forgetClosing = () => {};
    let isWanted = true;
    const checkHours = async () => {
      const { startTime, endTime, isOpening } = await fetchExpressHours();
      // The effect may have been cleaned up during the fetch. Going on would book a check after
      // forgetClosing had already run, so nothing would cancel it.
      if (!isWanted) return;
      if (isOpening) forgetClosing = scheduleAt([endTime], () => void checkHours());
      const alertKey = `${isOpening} ${code} ${store}`;
      if (lastAlert.current === alertKey) return;
      lastAlert.current = alertKey;
      const hours = [formatTimeToNum(startTime), formatTimeToNum(endTime)] as const;
      await checkNotInService(
        isOpening,
        ...hours,
        code,
        () => void backToStandardMode(),
        () => {},
      );
    };
    void checkHours();
    return () => {
      isWanted = false;
      forgetClosing();
    };
  }, [isFocused, isFilled, code, store]);
}
