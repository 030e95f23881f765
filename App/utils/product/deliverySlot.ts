/*
 * Builds the sentence that tells when a product can arrive, from the first slot of the first day
 * in the answer. The day decides the wording: today and tomorrow have texts of their own, and
 * other days show a date and weekday.
 */
import { I18n, inLanguage, type TextKey } from '@/i18n';
import type { DeliverySlots } from '@/services/product/pageRecords';
import type { DateInput } from '@/utils/dates/clock';
import {
  convertDateToCalendar,
  convertDateToChineseMMDD,
  convertDateToDDMMM,
  convertDateToHHMM,
  convertDateToWeekday,
} from '@/utils/dates/DateUtils';

export const getWeekday = (date: DateInput) => I18n.textOf(convertDateToWeekday(date));

/** Replaces {R1}, {R2} and so on with the values. */
const fillText = (key: TextKey, ...values: string[]) =>
  values.reduce((text, value, index) => text.replace(`{R${index + 1}}`, () => value), I18n.t(key));

/** The earliest delivery time of a product; empty if no slot is free. */
export function deliverySlot({ dateSlots = [] }: DeliverySlots, isHD: boolean, lang: string) {
  // The empty default lets an empty list pass through to the check for a missing slot.
  const [{ key: day, value } = {}] = dateSlots;
  const [slot] = value?.slots ?? [];
  if (!slot) return '';
  const times = [convertDateToHHMM(slot.startDate), convertDateToHHMM(slot.endDate)];
  const calendar = convertDateToCalendar(day);
  if (calendar === 'Today' || calendar === 'Tomorrow') return fillText(`goodsDetail.timeSlot${calendar}`, ...times);
  const date = inLanguage({ en: convertDateToDDMMM, zt: convertDateToChineseMMDD }, lang)(day);
  // Here {R1} and {R2} are the date and weekday and the times follow as {R3} and {R4}, while the
  // texts for today and tomorrow start with the times.
  return fillText(`goodsDetail.timeSlotEstimate${isHD ? 'HD' : 'CNC'}`, date, getWeekday(day), ...times);
}
