import { isEnglish } from '@/i18n';
import type { DateSlot } from '@/services/cart/records';
import { type DateInput, formatShopTime, toTimestamp } from '@/utils/dates/clock';

// A time of day is an integer such as 1930 for 19:30, on the shop's clock.

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

export const EXPRESS_HOME_OPEN_TIME = 'EXPRESS_HOME_OPEN_TIME';
export const EXPRESS_HOME_CLOSE_TIME = 'EXPRESS_HOME_CLOSE_TIME';

type Days = readonly DateSlot[] | null;
const firstStart = (days?: Days) => days?.[0]?.value?.slots?.[0]?.startDate;
const isToday = (date: DateInput) => formatShopTime(date, 'YYYYMMDD') === formatShopTime(Date.now(), 'YYYYMMDD');

/** The shop's settings write 19:30 as 19.3. Invalid settings fall back to the usual hours. */
export function validateTimeInput(setting: string | number | boolean | null | undefined, kind: string) {
  const isOpening = kind === EXPRESS_HOME_OPEN_TIME;
  const time = Number(String(setting ?? '').trim() || NaN);
  if (Number.isNaN(time)) return isOpening ? 1100 : 1930;
  const minutes = Math.floor((time - Math.floor(time)) * 100);
  const hour = Math.floor(time) + Math.floor(minutes / 60);
  const usual = isOpening ? 8 : 19;
  return (hour < 0 || hour > 23 ? usual : hour) * 100 + (minutes % 60);
}

/** 930 → "09:30" */
export const formatTime = (time: number) => String(time).padStart(4, '0').replace(/..$/, ':$&');
/** 930 → "9:30" */
export const formatShortTime = (time: number) => formatTime(time).replace(/^0/, '');
export const formatTimeToNum = (date: DateInput) => Number(formatShopTime(date, 'HHmm'));
export const getDeliveryTimeMinutes = (minutes: number) => minutes - Math.floor(minutes / 60) * 60;

export function getIsOpenSoon(now: DateInput, opening: DateInput) {
  const left = toTimestamp(opening) - toTimestamp(now);
  return left > 0 && left <= HOUR;
}

/** Whether the service is open, or opens within the hour. */
export function getStoreIsOpening(opening: DateInput, closing: DateInput) {
  const now = Date.now();
  return (toTimestamp(opening) <= now && now < toTimestamp(closing)) || getIsOpenSoon(now, opening);
}

export function checkIsNextDate(days: Days | undefined, now: DateInput, closing: DateInput) {
  if (!days) return toTimestamp(now) > toTimestamp(closing);
  const start = firstStart(days);
  return start !== undefined && !isToday(start);
}

type Service = [opening: DateInput, closing: DateInput, minutes: number, isQuotaFull: boolean, days?: Days];

/** The earliest delivery. While the service is closed or full, this is the next free slot after it opens. */
function earliestDelivery(...[opening, closing, minutes, isQuotaFull, days]: Service) {
  const now = Date.now();
  const isServed = getIsOpenSoon(now, opening) || (!isQuotaFull && getStoreIsOpening(opening, closing));
  return isServed ? Math.max(now, toTimestamp(opening)) + minutes * MINUTE : firstStart(days);
}

export const getEarliestDeliveryTime = (...service: Service) =>
  formatTimeToNum(earliestDelivery(...service) ?? service[0]);
export const getEarliestDeliveryTimeInCheckout = (...service: Service) =>
  new Date(toTimestamp(earliestDelivery(...service) ?? Date.now()));

/** "MON 9:05" */
export function calculateTotalTime(
  time: number,
  _minutes: number,
  isOpening: boolean,
  isQuotaFull: boolean,
  days?: Days,
) {
  const now = Date.now();
  const start = firstStart(days);
  const isStillToday = !isQuotaFull && (isOpening || formatTimeToNum(now) < time);
  const usual = isStillToday ? now : now + 24 * HOUR;
  const day = start === undefined || isToday(start) ? usual : start;
  return `${isEnglish() ? formatShopTime(day, 'ddd').toUpperCase() : formatShopTime(day, 'dddd')} ${formatShortTime(time)}`;
}

/** The time in this many hours and minutes, but not before `date`. */
export const getBeforeServiceOneHourString = (date: DateInput, hours: number, minutes: number) =>
  new Date(Math.max(Date.now() + hours * HOUR + minutes * MINUTE, toTimestamp(date)));

/** Each store may have its own activities on the express home page. */
export const findCurrentStoreIdActivityModuleData = <Module extends { storeIds?: string }>(
  modules: readonly Module[],
  storeNumber?: string,
) => (storeNumber ? modules.find(({ storeIds }) => storeIds?.split(',').includes(storeNumber)) : undefined);
