import { inLanguage } from '@/i18n';
import { INVALID_DATE, type DateInput } from '@/utils/dates/clock';
import {
  convertDateStringToCustomFormat,
  convertDateToChineseMMDD,
  convertDateToYYYYMMDD,
  getNow,
} from '@/utils/dates/DateUtils';

/** Formats a delivery date: "4 May 2024" or "05月04日". */
export const formatDeliveryDate = (day: DateInput) =>
  inLanguage({
    en: (date: DateInput) => convertDateStringToCustomFormat(date, 'D MMM YYYY'),
    zt: convertDateToChineseMMDD,
  })(day);

/** The delivery date, unless it has passed. Products can contain old dates, or invalid ones. */
export function upcomingDate(day?: string) {
  const date = day ? convertDateToYYYYMMDD(day) : INVALID_DATE;
  return date !== INVALID_DATE && date >= getNow('YYYY/MM/DD') ? day : undefined;
}
