import { afterEach, describe, expect, it, vi } from 'vitest';
import { setAppStore } from '@/store/AppStore';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { dateFormat, formatStoreTime, getRemainingFromNow, getTime, installTimeFormat } from './dateFormat';

setAppStore(createAppStore(reducers, function* () {}, []).store);
afterEach(() => void vi.unstubAllEnvs());

describe.each(['Asia/Hong_Kong', 'America/New_York'])('on a device in %s', (zone) => {
  it('formats a time in the shop’s zone, and reads a text without a zone as UTC', () => {
    vi.stubEnv('TZ', zone);
    expect(
      ['2024-03-05T23:30:00', '2024-03-05T23:30:00+08:00', Date.UTC(2024, 2, 5, 16)].map((v) => dateFormat(v)),
    ).toEqual(['06-03-2024', '05-03-2024', '06-03-2024']);
    expect(dateFormat('never')).toBe('Invalid date');
  });

  it('keeps opening hours and the ends of coupons in the device’s time zone', () => {
    vi.stubEnv('TZ', zone);
    expect(formatStoreTime({ startTime: '2024-03-05T09:00:00', endDate: '2024-03-05T12:05:00' })).toBe(
      '09:00AM - 12:05PM',
    );
    expect(getTime('2024-03-05 00:05:00 UTC')).toBe(new Date(2024, 2, 5, 0, 5).getTime());
    expect([getTime(undefined), getTime(null), getTime('')]).toEqual([NaN, NaN, NaN]);
  });
});

it('formats the time of the first start eight hours earlier', () => {
  vi.stubEnv('TZ', 'Asia/Hong_Kong');
  const start = Date.UTC(2024, 8, 1, 3, 4, 5, 6);
  expect(installTimeFormat(start)).toBe('202409010304');
  expect(installTimeFormat(start, 'yy/M/d h:m:s.S q')).toBe('24/9/1 3:4:5.6 3');
});

it.each([
  [730, '2 years left'],
  [548, '2 years left'],
  [547, '1 year left'],
  [364, undefined],
  [7, undefined],
  [6, '6 days left'],
  [1, 'Last day'],
  [0, undefined],
  [NaN, undefined],
])('for %d days, returns %s', (days, text) => expect(getRemainingFromNow(days)).toBe(text));
