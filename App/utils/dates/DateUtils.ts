import { I18n } from '@/i18n';
import { type DateInput, formatFromNow, parseDate, formatShopTime, toTimestamp } from './clock';

export const DDMMYYYY_HHMMSS = 'DD/MM/YYYY HH:mm:ss';
export const YYYYMMDDHHMMSS = 'YYYY-MM-DD HH:mm:ss';
export const YYYYMMDDTHHMMSSZ = 'YYYY-MM-DDTHH:mm:ss.SSSZ';

const dateFormatter = (pattern: string) => (value?: DateInput) => formatShopTime(value, pattern);

export const convertDateToDDMMYYYY = dateFormatter('DD/MM/YYYY');
export { convertDateToDDMMYYYY as ISOtoNormal, convertDateToDDMMYYYY as subscriptionDate };
export const convertDateToDDMMYYYY_HHMM = dateFormatter('DD/MM/YYYY HH:mm');
export const convertDateToDDMMYYYY_HHMMSS = dateFormatter(DDMMYYYY_HHMMSS);
export const convertDateToYYYYMMDD = dateFormatter('YYYY/MM/DD');
export const convertDateToYYYYMMDD_HHMMSS = dateFormatter(YYYYMMDDHHMMSS);
/** The caller replaces {R1} with the weekday. */
export const convertDateToYYYYMMDDdddHHMMSS = dateFormatter('YYYY/MM/DD({R1}) HH:mm:ss');
export const convertDateToDDMMM = dateFormatter('DD MMM');
export const convertDateToDDMMMYYYY = dateFormatter('DD MMM YYYY');
export const convertDateToChineseMMDD = dateFormatter('MM月DD日');
export const convertDateToChineseYYYYMMDD = dateFormatter('YYYY年MM月DD日');
export const convertDateToMMDD = dateFormatter('MM/DD');
export const convertDateToHHMM = dateFormatter('HH:mm');
export const convertDateToYYYY = dateFormatter('YYYY');
export const convertDateToWeekday = dateFormatter('ddd');
export { formatShopTime as convertDateStringToCustomFormat, formatShopTime as convertDateToNewFormat };

export const getDateTimeFormat = () => 'DD/MM/YYYY HH:mm';
export const getNow = (pattern: string) => formatShopTime(undefined, pattern);
export const getFutureMoment = (amount: number, unit: Parameters<typeof formatFromNow>[1]) =>
  formatFromNow(amount, unit, YYYYMMDDHHMMSS);

export const convertDateStringToNewFormat = (text: string, from: string, to: string) =>
  formatShopTime(parseDate(text, from, 'utc'), to);
export const convertDateStringToDate = (text: string, pattern: string) => parseDate(text, pattern, 'device');
export const convertTimeStampToDate = (value: number | Date) => new Date(value);

const ISO = /^\d{4}-\d\d-\d\d([T ]\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:?\d\d)?)?$/;
export const convertISO8601ToTimestamp = (text: string) => (ISO.test(text) ? toTimestamp(text) : NaN);

/** "Today" and "Tomorrow" by the shop's calendar; any other day as a date. */
export function convertDateToCalendar(value: DateInput) {
  const date = convertDateToDDMMYYYY(value);
  if (date === formatFromNow(0, 'day', 'DD/MM/YYYY')) return 'Today';
  return date === formatFromNow(1, 'day', 'DD/MM/YYYY') ? 'Tomorrow' : date;
}

/** Translates a weekday such as "MON" into the app's language. */
export const converWeekDayToChinese = (day: string) =>
  /^(MON|TUE|WED|THU|FRI|SAT|SUN)$/.test(day) ? I18n.textOf(day.charAt(0) + day.slice(1).toLowerCase()) : day;

// A missing bound counts as now, and an invalid one never matches.
const compareWithNow = (fits: (now: number, time: number) => boolean) => (value?: DateInput) => {
  const now = Date.now();
  return fits(now, toTimestamp(value, { now }));
};
export const checkTimeisAfter = compareWithNow((now, time) => now > time);
export const checkTimeisBefore = compareWithNow((now, time) => now < time);
export const checkTimeIsSameOrAfter = compareWithNow((now, time) => now >= time);
export const checkTimeisBetween = (start?: DateInput, end?: DateInput) =>
  checkTimeisAfter(start) && checkTimeisBefore(end);
export const checkWithinPeriod = (start?: number | Date, end?: number | Date) =>
  Number(start) <= Date.now() && Date.now() <= Number(end);

interface PreOrder {
  zuduPreOrderStartDate?: DateInput;
  zuduPreOrderEndDate?: DateInput;
}
/** Whether a product can be pre-ordered now. */
export const CompareStartNowEnd = (product: PreOrder) =>
  checkTimeisBetween(product.zuduPreOrderStartDate, product.zuduPreOrderEndDate);

/** The records that have not expired. */
export const CompareDateExpire = <T extends { endDateStr?: DateInput }>(records: readonly T[]) =>
  records.filter(({ endDateStr }) => checkTimeisBefore(endDateStr));
