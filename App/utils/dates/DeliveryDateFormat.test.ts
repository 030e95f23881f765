import { afterEach, expect, it, vi } from 'vitest';
import {
  addDays,
  apmto24,
  format,
  formatDate,
  formatDeliveryTimeslot,
  getDaysPass,
  getMaxWeek,
  getWeekNumber,
  isLastDay,
} from './DeliveryDateFormat';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

it.each(['Asia/Hong_Kong', 'America/New_York'])('formats slots in the shop’s time zone on a device in %s', (zone) => {
  vi.stubEnv('TZ', zone);
  const slot = {
    startDate: '2024-03-04T23:30:00Z',
    endDate: '2024-03-05T11:00:00+08:00',
    quotaDate: '2024-03-08T00:00:00+0800',
  };
  expect(formatDeliveryTimeslot(slot)).toBe('2024/03/05 (TUE) 07:30 - 11:00');
  expect(formatDeliveryTimeslot(slot, 'ZT')).toBe('2024/03/05 (星期二) 07:30 - 11:00');
  expect(formatDeliveryTimeslot(slot, 'EN', true, '')).toBe('2024/03/08 (FRI) 07:30 - 11:00');
  expect(formatDeliveryTimeslot(slot, 'EN', false, 'express')).toBe('2024/03/05 (TUE)');
  expect(formatDeliveryTimeslot(slot, 'ZT', true, 'updateCncPickUp')).toBe('2024/03/08 (星期五)');
  expect(formatDeliveryTimeslot({ ...slot, endDate: '' })).toBe('2024/03/05 (TUE) 07:30 - Invalid date');
});

it('formats other dates in the device’s time zone', () => {
  vi.stubEnv('TZ', 'America/New_York');
  const date = new Date('2024-03-05T02:03:04Z');
  expect([formatDate(date), formatDate(date, 'ZT'), formatDate(date, 'EN', 'dddd MMM')]).toEqual([
    '2024/04/03 (Mon) ',
    '2024/04/03 (星期一) ',
    'Monday Mar',
  ]);
  expect([format(date), format(date, 'YY-M-D H:mm q w', 8)]).toEqual(['2024-03-04 21:03:04', '24-3-5 10:03 1 二']);
});

it.each([
  ['09:00AM - 06:00PM', '09:00-18:00'],
  ['12:30AM-12:30PM', '00:30-12:30'],
  ['9:05AM-11:59PM', '9:05-23:59'],
  ['08:00-20:00', '08:00-20:00'],
])('converts %s to %s', (range, text) => expect(apmto24(range)).toBe(text));

it('counts days and weeks', () => {
  const now = new Date('2024-03-06T10:00:00Z');
  vi.useFakeTimers({ now });
  vi.stubEnv('TZ', 'UTC');
  const HOUR = 3_600_000;
  expect([73, 71, -5].map((hours) => getDaysPass(now.getTime() - hours * HOUR, now))).toEqual([3, 2, 0]);
  expect([getDaysPass(undefined, now), getDaysPass('undefined', now)]).toEqual([0, 0]);
  expect([-1, 0, 1].map((days) => isLastDay(addDays(now, days)))).toEqual([true, false, false]);
  expect(new Date(getMaxWeek()).toISOString()).toBe('2024-03-02T23:59:59.999Z');
  const weeks = [
    [2026, 0, 1],
    [2021, 0, 3],
    [2021, 0, 4],
    [2024, 11, 30],
  ] as const;
  expect(weeks.map(([year, month, day]) => getWeekNumber(new Date(year, month, day, 23)))).toEqual([1, 53, 1, 1]);
});
