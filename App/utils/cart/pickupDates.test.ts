import { afterEach, expect, it, vi } from 'vitest';
import { ccsCnCisNextDay, ccsCnCisQuotaFull, ccsStandardDateText } from './pickupDates';

afterEach(() => void vi.useRealTimers());

it("compares and formats days in the shop's time zone", () => {
  // 1 a.m. on Tuesday in Hong Kong.
  vi.useFakeTimers({ now: new Date('2024-03-04T17:00:00Z') });
  const [monday, tuesday] = [{ key: '2024-03-04T00:00:00+0800' }, { key: '2024-03-05T00:00:00+0800' }];
  expect([undefined, monday, tuesday].map(ccsCnCisNextDay)).toEqual([false, true, false]);
  expect(ccsStandardDateText(tuesday, 'EN')).toBe('2024/03/05 (Tue)');
  expect(ccsStandardDateText(tuesday, 'ZT')).toBe('3月5日(星期二)');
  expect(ccsStandardDateText()).toBe('');
});

it.each([
  [undefined, true],
  [[], true],
  [[{ quota: 0 }, { quota: 0 }], true],
  [[{ quota: 3, status: 'FULL' }, { quota: 3 }], true],
  [[{ quota: 0 }, { quota: 3 }], false],
])('treats a day with the slots %o as full: %s', (slots, isFull) => {
  expect(ccsCnCisQuotaFull(slots && { value: { slots } })).toBe(isFull);
});
