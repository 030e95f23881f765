import { isEnglish } from '@/i18n';
import type { DateSlot } from '@/services/cart/records';
import { formatShopTime } from '@/utils/dates/clock';

/** Whether an order placed now can only be collected on another day. */
export const ccsCnCisNextDay = (day?: DateSlot) =>
  day !== undefined && formatShopTime(day.key ?? null, 'YYYYMMDD') !== formatShopTime(Date.now(), 'YYYYMMDD');

export function ccsCnCisQuotaFull(day?: DateSlot) {
  const slots = day?.value?.slots ?? [];
  return slots[0]?.status === 'FULL' || slots.every(({ quota }) => quota === 0);
}

/** "2024/03/05 (Tue)" */
export const ccsStandardDateText = (day?: DateSlot, lang?: string) =>
  day?.key ? formatShopTime(day.key, isEnglish(lang) ? 'YYYY/MM/DD (ddd)' : 'M月D日(dddd)') : '';
