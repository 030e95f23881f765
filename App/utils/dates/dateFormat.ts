import { I18n } from '@/i18n';
import { type DateInput, deviceTime, shopTime, timeOf } from './clock';
import { wallClock, writeParts } from './parts';

/** The moment on the shop's clock. A text that names no zone is in UTC here. */
export const dateFormat = (value?: DateInput, pattern = 'DD-MM-yyyy') =>
  shopTime(timeOf(value, { zone: 'Z' }), pattern);

/** Epoch milliseconds. A text such as "2024-03-05 23:59:59 UTC" still means the device's own time. */
export function getTime(value: DateInput) {
  const text = typeof value === 'string' && value.includes('UTC') ? value.replace(' UTC', '').replace(' ', 'T') : value;
  return timeOf(text ?? null);
}

const EIGHT_HOURS = 28_800_000;

/** The first start's time as the member record wants it. */
export function installTimeFormat(value: string | number | Date, pattern = 'yyyyMMddhhmm') {
  const wall = wallClock(new Date(new Date(value).getTime() - EIGHT_HOURS));
  const withYear = pattern.replace(/y+/, (run) => String(wall.getUTCFullYear()).slice(-run.length));
  return writeParts(withYear, wall, ['d', 'h']);
}

/** A store's opening hours, on the device's clock. */
export const formatStoreTime = ({ startTime, endDate }: { startTime?: DateInput; endDate?: DateInput }) =>
  [startTime, endDate].map((time) => deviceTime(time, 'hh:mmA')).join(' - ');

/** How long something still lasts; from a week to a year there is nothing to say. */
export function getRemainingFromNow(days: number) {
  const years = Math.round(days / 365);
  if (days >= 365) return I18n.t(years === 1 ? 'vip.oneYearLeft' : 'vip.yearsLeftLabel', { n: years });
  if (days >= 2 && days < 7) return I18n.t('vip.daysLeftLabel', { n: days });
  return days === 1 ? I18n.t('vip.lastDayLabel') : undefined;
}
