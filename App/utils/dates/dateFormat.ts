import { I18n } from '@/i18n';
import { type DateInput, formatDeviceTime, formatShopTime, toTimestamp } from './clock';
import { wallClock, formatDateParts } from './parts';

/** Formats a time in the shop's time zone. A text without a time zone is read as UTC. */
export const dateFormat = (value?: DateInput, pattern = 'DD-MM-yyyy') =>
  formatShopTime(toTimestamp(value, { zone: 'Z' }), pattern);

/** Epoch milliseconds. A text such as "2024-03-05 23:59:59 UTC" means the device's local time, despite its "UTC". */
export function getTime(value: DateInput) {
  const text = typeof value === 'string' && value.includes('UTC') ? value.replace(' UTC', '').replace(' ', 'T') : value;
  return toTimestamp(text ?? null);
}

const EIGHT_HOURS = 28_800_000;

/** Formats the time of the app's first start for the member record. */
export function installTimeFormat(value: string | number | Date, pattern = 'yyyyMMddhhmm') {
  const wall = wallClock(new Date(new Date(value).getTime() - EIGHT_HOURS));
  const withYear = pattern.replace(/y+/, (run) => String(wall.getUTCFullYear()).slice(-run.length));
  return formatDateParts(withYear, wall, ['d', 'h']);
}

/** A store's opening hours, in the device's time zone. */
export const formatStoreTime = ({ startTime, endDate }: { startTime?: DateInput; endDate?: DateInput }) =>
  [startTime, endDate].map((time) => formatDeviceTime(time, 'hh:mmA')).join(' - ');

/** The remaining time to show; undefined from a week to a year. */
export function getRemainingFromNow(days: number) {
  const years = Math.round(days / 365);
  if (days >= 365) return I18n.t(years === 1 ? 'vip.oneYearLeft' : 'vip.yearsLeftLabel', { n: years });
  if (days >= 2 && days < 7) return I18n.t('vip.daysLeftLabel', { n: days });
  return days === 1 ? I18n.t('vip.lastDayLabel') : undefined;
}
