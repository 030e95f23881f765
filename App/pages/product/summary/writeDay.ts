import { inLanguage } from '@/i18n';
import type { DateInput } from '@/utils/dates/clock';
import { convertDateStringToCustomFormat, convertDateToChineseMMDD } from '@/utils/dates/DateUtils';

/** A day of delivery: "4 May 2024" or "05月04日". */
export const writeDay = (day: DateInput) =>
  inLanguage({
    en: (date: DateInput) => convertDateStringToCustomFormat(date, 'D MMM YYYY'),
    zt: convertDateToChineseMMDD,
  })(day);
