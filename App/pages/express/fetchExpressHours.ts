import type { DateSlot } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import { type DateInput, formatShopTime } from '@/utils/dates/clock';
import {
  EXPRESS_HOME_CLOSE_TIME,
  EXPRESS_HOME_OPEN_TIME,
  formatTime,
  getStoreIsOpening,
  validateTimeInput,
} from '@/utils/express/hours';

const { getState } = AppStore;

export const expressSettings = () => getState().base.buConfig?.HOME_EXPRESS ?? {};

export interface Service {
  startTime: DateInput;
  endTime: DateInput;
  /** The store is open, or opens within the hour. */
  isOpening: boolean;
  /** The days with delivery timeslots, if they are known. */
  dateSlots: readonly DateSlot[];
}

/** Today's opening hours from the shop's settings, used if the store has no timeslots. */
function usualHours() {
  const { STORE_START_TIME, STORE_END_TIME } = expressSettings();
  const today = formatShopTime(Date.now(), 'YYYY-MM-DD');
  const todayAt = (...setting: Parameters<typeof validateTimeInput>) =>
    `${today}T${formatTime(validateTimeInput(...setting))}:00+08:00`;
  return {
    startTime: todayAt(STORE_START_TIME, EXPRESS_HOME_OPEN_TIME),
    endTime: todayAt(STORE_END_TIME, EXPRESS_HOME_CLOSE_TIME),
  };
}

/** The hours and days of express delivery. The days are omitted if no timeslot is free, or if they failed to load. */
export async function fetchExpressHours() {
  const timeslotList = await dispatchAsync<object | undefined>((resolve, reject) =>
    CartActions.getTimeslotList({}, resolve, reject),
  ).catch(() => undefined);
  const dateSlots = timeslotList && (getState().cart.timeslotList ?? []);
  const { startDate, endDate } = dateSlots?.[0]?.value?.slots?.[0] ?? {};
  const hours = startDate && endDate ? { startTime: startDate, endTime: endDate } : usualHours();
  return { ...hours, isOpening: getStoreIsOpening(hours.startTime, hours.endTime), ...(dateSlots && { dateSlots }) };
}
