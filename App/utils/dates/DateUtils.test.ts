import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { I18n } from '@/i18n';
import { setAppStore } from '@/store/AppStore';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { formatDeviceTime, formatShopTime, toTimestamp } from './clock';
import { getTime } from './dateFormat';
import * as DateUtils from './DateUtils';

const NOW = Date.parse('2024-03-05T16:30:00Z');
beforeEach(() => void vi.useFakeTimers({ now: NOW }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

describe.each(['UTC', 'Asia/Hong_Kong', 'America/New_York', 'Pacific/Auckland'])('on a device in %s', (zone) => {
  beforeEach(() => void vi.stubEnv('TZ', zone));

  it.each([
    ['2024-03-05T23:30:00Z', 'DD/MM/YYYY HH:mm', '06/03/2024 07:30'],
    ['2024-03-05T23:30:00+0000', 'DD/MM/YYYY HH:mm', '06/03/2024 07:30'],
    // New York skips this hour when daylight saving time starts.
    ['2024-03-10T02:30:00+08:00', 'D MMM yyyy, HH:mm', '10 Mar 2024, 02:30'],
    [NOW, DateUtils.YYYYMMDDTHHMMSSZ, '2024-03-06T00:30:00.000+08:00'],
    [new Date(NOW), 'Do MMM, ddd dddd', '6th Mar, Wed 星期三'],
    [undefined, 'YYYY/MM/DD', '2024/03/06'],
    ['', 'YYYY', 'Invalid date'],
    [null, 'YYYY', 'Invalid date'],
    ['soon', 'YYYY', 'Invalid date'],
  ])('formats %s with %s in the shop’s time zone', (value, pattern, text) => {
    expect(DateUtils.convertDateToNewFormat(value, pattern)).toBe(text);
  });

  it('reads a text without a time zone as the device’s local time', () => {
    expect(DateUtils.convertISO8601ToTimestamp('2024-03-05T09:00:00')).toBe(new Date(2024, 2, 5, 9).getTime());
    expect(DateUtils.convertDateStringToDate('01-2024', 'MM-YYYY')).toEqual(new Date(2024, 0, 1));
  });

  it.each(['2024-03-05', '2024/3/5'])('treats %s as a day in Hong Kong, and shows the same day everywhere', (day) => {
    expect([formatShopTime, formatDeviceTime].map((write) => write(day, 'D MMM ddd'))).toEqual([
      '5 Mar Tue',
      '5 Mar Tue',
    ]);
    expect([toTimestamp(day), toTimestamp(day, { zone: 'Z' }), getTime(day)]).toEqual(
      Array(3).fill(Date.UTC(2024, 2, 4, 16)),
    );
  });

  it('reads a form’s dates as UTC', () => {
    const convert = DateUtils.convertDateStringToNewFormat;
    expect(convert('03-2020', 'MM-YYYY', 'YYYY-MM-DD')).toBe('2020-03-01');
    expect(convert('2020 March 15', 'yyyy MMMM DD', 'DD/MM/YYYY')).toBe('15/03/2020');
    expect(convert('none', 'YYYY-MM-DD', 'YYYY')).toBe('Invalid date');
  });

  it('recognises today and tomorrow by the shop’s calendar', () => {
    expect(
      ['2024-03-06T00:00+08:00', '2024-03-07T23:59+08:00', '2024-03-05T23:59+08:00'].map(
        DateUtils.convertDateToCalendar,
      ),
    ).toEqual(['Today', 'Tomorrow', '05/03/2024']);
    expect(DateUtils.getFutureMoment(2, 'days')).toBe('2024-03-08 00:30:00');
  });
});

it('compares with the current time', () => {
  const [before, after] = [NOW - 1, NOW + 1];
  const fitting = (check: (time?: string | number) => boolean) =>
    [before, NOW, after, undefined, '', 'soon'].filter((time) => check(time));
  expect(fitting(DateUtils.checkTimeisAfter)).toEqual([before]);
  expect(fitting(DateUtils.checkTimeisBefore)).toEqual([after]);
  expect(fitting(DateUtils.checkTimeIsSameOrAfter)).toEqual([before, NOW, undefined]);

  const periods = [[before, after], [NOW, after], [before, NOW], [NOW, NOW], [after, after], []] as const;
  expect(periods.filter(([start, end]) => DateUtils.checkTimeisBetween(start, end))).toEqual([[before, after]]);
  expect(periods.filter(([start, end]) => DateUtils.checkWithinPeriod(start, end))).toEqual(periods.slice(0, 4));
});

it('recognises open pre-orders, and filters out expired records', () => {
  const [past, future] = ['2024-03-01T00:00:00Z', '2024-04-01T00:00:00Z'];
  const open = { zuduPreOrderStartDate: past, zuduPreOrderEndDate: future };
  const closed = [{}, { zuduPreOrderStartDate: past }, { zuduPreOrderEndDate: future }];
  expect([open, ...closed].filter(DateUtils.CompareStartNowEnd)).toEqual([open]);
  expect(DateUtils.CompareDateExpire([{ endDateStr: past }, { endDateStr: future }, {}])).toEqual([
    { endDateStr: future },
  ]);
});

it('translates only weekdays in capitals', () => {
  setAppStore(createAppStore(reducers, function* () {}, []).store);
  I18n.locale = 'zh-CN';
  expect(['MON', 'SUN', 'Mon', 'DAY'].map(DateUtils.converWeekDayToChinese)).toEqual([
    '星期一',
    '星期日',
    'Mon',
    'DAY',
  ]);
});
