import { isEnglish } from '@/i18n';
import { isNull } from '@/utils/NullCheckUtils';
import { type DateInput, formatDeviceTime, formatShopTime } from './clock';
import { wallClock, formatDateParts } from './parts';

const DAY = 86_400_000;

interface Slot {
  startDate?: DateInput;
  endDate?: DateInput;
  /** The day to whose quota the slot belongs. */
  quotaDate?: DateInput;
}

/** "2024/03/05 (TUE) 09:00 - 11:00". Express deliveries and changes of a pick-up only show the day. */
export function formatDeliveryTimeslot(slot?: Slot, lang?: string, useQuotaDate = false, mode?: string) {
  const date = useQuotaDate ? slot?.quotaDate : slot?.startDate;
  const weekday = isEnglish(lang) ? formatShopTime(date, 'ddd').toUpperCase() : formatShopTime(date, 'dddd');
  const day = `${formatShopTime(date, 'YYYY/MM/DD')} (${weekday})`;
  if (mode === 'express' || mode === 'updateCncPickUp') return day;
  return `${day} ${[slot?.startDate, slot?.endDate].map((time) => formatShopTime(time, 'HH:mm')).join(' - ')}`;
}

const onDevice = (chinese: string, english: string) => (date: DateInput, lang?: string, pattern?: string) =>
  isEnglish(lang)
    ? formatDeviceTime(date, pattern ?? english, 'en')
    : formatDeviceTime(date, pattern ?? chinese, 'zh-hk');
export const formatDate = onDevice('YYYY/DD/MM (dddd) ', 'YYYY/DD/MM (ddd) ');
export const formatWeekDay = onDevice(' (dddd)', ' (ddd)');

/** Whole days since `from`, or 0 if that is missing. */
export function getDaysPass(from: number | Date | 'undefined' | null | undefined, to: number | Date) {
  if (isNull(from) || from === 'undefined') return 0;
  return Math.max(0, Math.floor((Number(to) - Number(from)) / DAY));
}

/** "09:00AM - 06:00PM" → "09:00-18:00" */
export function apmto24(range: string) {
  const [start = '', ...rest] = range.split('-').map((part) => {
    const [, hour = '', minutes = '', half] = /(\d+):(\d+) ?([AP]M)?/.exec(part) ?? [];
    if (half === 'PM') return `${(Number(hour) % 12) + 12}:${minutes}`;
    return `${half === 'AM' && hour === '12' ? '00' : hour}:${minutes}`;
  });
  return rest.length ? `${start}-${rest.join('')}` : start;
}

/** Formats a date with this app's own patterns, in the device's time zone or with an offset from UTC. */
export function format(date: Date, pattern = 'YYYY-MM-DD HH:mm:ss', offsetHours?: number) {
  const localDate = wallClock(date, offsetHours);
  const year = String(localDate.getUTCFullYear());
  const withYear = pattern.replace('YYYY', year).replace('YY', year.slice(-2));
  return formatDateParts(withYear, localDate, ['D', 'H']).replace('w', '日一二三四五六'.charAt(localDate.getUTCDay()));
}

export const addTime = (date: number | Date, ms: number) => new Date(Number(date) + ms);
export const addDays = (date: number | Date, days: number) => addTime(date, days * DAY);
export const getDateByDays = (date: number | Date | null | undefined, days: number) =>
  addDays(date ?? Date.now(), days);

/** Whether the day has passed. */
export const isLastDay = (date: Date) => format(date, 'YYYY-MM-DD') < format(new Date(), 'YYYY-MM-DD');

/** The last millisecond of the previous week in UTC. The weekday is the device's, and weeks start on Sunday. */
export function getMaxWeek() {
  const now = Date.now();
  return now - (now % DAY) - new Date(now).getDay() * DAY - 1;
}

/** By ISO 8601: weeks begin on Monday and belong to the year of their Thursday. */
export function getWeekNumber(date: Date) {
  const wall = wallClock(date);
  const thursday = addDays(wall, 4 - (wall.getUTCDay() || 7));
  return Math.floor((thursday.getTime() - Date.UTC(thursday.getUTCFullYear(), 0, 1)) / DAY / 7) + 1;
}
