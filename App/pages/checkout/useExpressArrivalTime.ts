import { useEffect, useEffectEvent, useRef } from 'react';
import { useSelector } from 'react-redux';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { isEnglish } from '@/i18n';
import type { DateSlot } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { shownTimeslot } from '@/store/delivery/chosenTimeslot';
import type { RootState } from '@/store/reducers';
import { formatShopTime } from '@/utils/dates/clock';
import { checkTimeisAfter } from '@/utils/dates/DateUtils';
import { getEarliestDeliveryTimeInCheckout } from '@/utils/express/hours';

/** "2024/05/01 (WED) 3:45PM" */
export function returnDeliveryTime(start?: string, end?: string, days?: readonly DateSlot[]) {
  const minutes = Number(AppStore.getState().base.buConfig?.HOME_EXPRESS?.DELIVERY_TIME) || NaN;
  const isQuotaFull = shownTimeslot()?.quota === 0;
  const earliest = getEarliestDeliveryTimeInCheckout(start, end, minutes, isQuotaFull, days).getTime();
  // Without the setting, only the day is known.
  const time = earliest || Date.now();
  const weekday = isEnglish() ? formatShopTime(time, 'ddd').toUpperCase() : formatShopTime(time, 'dddd');
  return `${formatShopTime(time, 'YYYY/MM/DD')} (${weekday})${earliest ? ` ${formatShopTime(time, 'h:mmA')}` : ''}`;
}

/** When an express order placed now would arrive. Empty if no times are known. */
export function expressArrivalTime(days: readonly DateSlot[] = AppStore.getState().cart.timeslotList ?? []) {
  // The page may have been open since before the last delivery of the day.
  const upcomingDays = days.filter(({ value }) => value?.slots?.some(({ endDate }) => !checkTimeisAfter(endDate)));
  const [first] = upcomingDays[0]?.value?.slots ?? [];
  return first ? returnDeliveryTime(first.startDate, first.endDate, upcomingDays) : '';
}

/** When an express order arrives. */
export function useExpressArrivalTime() {
  const isExpress = useIsExpress();
  const days = useSelector(({ cart }: RootState) => cart.timeslotList) ?? [];
  const expressGetTimeslot = () =>
    AppStore.dispatch(
      CartActions.getTimeslotList({}, (found) => {
        if (!found) AppStore.dispatch(CartActions.setTimeslotList([]));
      }),
    );
  const load = useEffectEvent(expressGetTimeslot);
  const wasExpress = useRef(false);
  // Changing the cart's address clears its timeslots.
  const isForgotten = useSelector(({ cart }: RootState) => !cart.timeslotList);
  useEffect(() => {
    if (isExpress && (isForgotten || !wasExpress.current)) load();
    wasExpress.current = isExpress;
  }, [isExpress, isForgotten]);
  return { expressGetTimeslot, returnEarliestDeliveryTime: () => expressArrivalTime(days) };
}
