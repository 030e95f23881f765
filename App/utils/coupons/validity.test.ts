import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppStore } from '@/store/AppStore';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { daysLeft, daysLeftText, couponStatusOf } from './validity';

setAppStore(createAppStore(reducers, function* () {}, []).store);

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

const END = '2026-06-30T23:59:59+0800';
it.each<[now: string, endDate: string, days: number, text: string | undefined]>([
  ['2026-06-30T00:00:01+08:00', END, 1, 'Last day'],
  ['2026-06-30T23:59:00+08:00', END, 1, 'Last day'],
  ['2026-06-28T10:00:00+08:00', END, 3, '3 days left'],
  // The evening before in London, where the phone may be.
  ['2026-06-27T17:00:00Z', END, 3, '3 days left'],
  ['2026-06-24T22:00:00+08:00', END, 7, '1 week left'],
  ['2026-06-23T23:59:00+08:00', END, 8, undefined],
  ['2026-07-01T00:00:00+08:00', END, 0, undefined],
  ['2026-07-05T00:00:00+08:00', END, 0, undefined],
  ['2026-06-29T10:00:00+08:00', '2026-06-30T00:00:00+0800', 1, 'Last day'],
  ['2026-06-28T13:00:00+08:00', '2026-06-30T12:00:00+0800', 3, '3 days left'],
  ['2026-06-30T13:00:00+08:00', '2026-06-30T12:00:00+0800', 0, undefined],
])('at %s, counts the days until %s', (now, endDate, days, text) => {
  vi.setSystemTime(new Date(now));
  // The server's count may be from yesterday, when the list was loaded.
  const coupon = { endDate, remainingDay: 5, status: 'READY' };
  expect([daysLeft(coupon), daysLeftText(coupon)]).toEqual([days, text]);
  expect(couponStatusOf(coupon)).toBe(days ? 'READY' : 'EXPIRED');
  expect(daysLeftText({ ...coupon, status: 'REDEEMED' })).toBeUndefined();
});

it('uses the server’s remaining days if there is no end date, and only changes the status READY', () => {
  expect(daysLeftText({ remainingDay: 2 })).toBe('2 days left');
  vi.setSystemTime(new Date('2027-01-01'));
  expect(['RESERVED', 'REDEEMED', 'INVALID'].map((status) => couponStatusOf({ status, endDate: END }))).toEqual([
    'RESERVED',
    'REDEEMED',
    'INVALID',
  ]);
});
