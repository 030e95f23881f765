import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppLang } from '@/services/http/language';
import {
  calculateTotalTime,
  checkIsNextDate,
  EXPRESS_HOME_CLOSE_TIME,
  EXPRESS_HOME_OPEN_TIME,
  formatTimeToNum,
  getEarliestDeliveryTime,
  getEarliestDeliveryTimeInCheckout,
  getStoreIsOpening,
  validateTimeInput,
} from './hours';

/** A Tuesday. */
const at = (time: string, day = '05') => `2024-03-${day}T${time}:00+08:00`;
const slots = (startDate: string) => [{ key: startDate, value: { slots: [{ startDate }] } }];
const [opening, closing] = [at('11:00'), at('19:30')];

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  setAppLang('EN');
});

it.each([
  [11, 1100, 1100],
  ['19.30', 1930, 1930],
  [12.5, 1250, 1250],
  [10.75, 1115, 1115],
  [9.29, 928, 928],
  [23.75, 815, 1915],
  [1100, 800, 1900],
  [undefined, 1100, 1930],
  ['11:00', 1100, 1930],
  ['', 1100, 1930],
])('reads the setting %s as %i for the opening time, and as %i for the closing time', (setting, opens, closes) => {
  expect(validateTimeInput(setting, EXPRESS_HOME_OPEN_TIME)).toBe(opens);
  expect(validateTimeInput(setting, EXPRESS_HOME_CLOSE_TIME)).toBe(closes);
});

it.each([
  // now, open?, earliest delivery, earliest delivery if today is full
  ['09:59', false, 1500, 1500],
  ['10:05', true, 1130, 1130],
  ['11:00', true, 1130, 1500],
  ['19:29', true, 1959, 1500],
  ['19:30', false, 1500, 1500],
])('calculates the earliest delivery at %s', (now, isOpen, usual, whenFull) => {
  vi.setSystemTime(at(now));
  const next = slots(at('15:00', '06'));
  expect(getStoreIsOpening(opening, closing)).toBe(isOpen);
  expect(getEarliestDeliveryTime(opening, closing, 30, false, next)).toBe(usual);
  expect(getEarliestDeliveryTime(opening, closing, 30, true, next)).toBe(whenFull);
  expect(formatTimeToNum(getEarliestDeliveryTimeInCheckout(opening, closing, 30, true, next))).toBe(whenFull);
});

it('falls back to the opening time, or to now in the checkout, if no slot is known', () => {
  vi.setSystemTime(at('20:00'));
  expect(getEarliestDeliveryTime(opening, closing, 30, false, [])).toBe(1100);
  expect(getEarliestDeliveryTimeInCheckout(opening, closing, 30, false)).toEqual(new Date(at('20:00')));
  expect(checkIsNextDate(null, Date.now(), closing)).toBe(true);
  expect(checkIsNextDate([], Date.now(), closing)).toBe(false);
});

it.each([
  [1530, false, false, undefined, 'TUE 15:30', '星期二 15:30'],
  [1430, false, false, undefined, 'WED 14:30', '星期三 14:30'],
  [905, true, false, undefined, 'TUE 9:05', '星期二 9:05'],
  [905, true, true, undefined, 'WED 9:05', '星期三 9:05'],
  [1100, true, false, slots(at('11:00', '08')), 'FRI 11:00', '星期五 11:00'],
])('formats %i with its weekday (open: %s, full: %s)', (time, isOpening, isFull, days, english, chinese) => {
  vi.setSystemTime(at('15:00'));
  expect(calculateTotalTime(time, 30, isOpening, isFull, days)).toBe(english);
  setAppLang('ZT');
  expect(calculateTotalTime(time, 30, isOpening, isFull, days)).toBe(chinese);
});
