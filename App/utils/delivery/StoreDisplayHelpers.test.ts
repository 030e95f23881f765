import { expect, it } from 'vitest';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { StoreDisplayHelpers } from './StoreDisplayHelpers';

const code = 'en: Mon-Sat 7:30 - 22:00<br>Sun 9:00 - 21:00<br>Closed on 1 Jan^zt: 每日 7:30 - 22:00^';

it.each([
  ['EN', 'Mon-Sat 7:30 - 22:00\nSun 9:00 - 21:00\nClosed on 1 Jan'],
  ['ZT', '每日 7:30 - 22:00'],
] as const)('reads the opening hours in %s', (lang, hours) => {
  store.dispatch(BaseActions.updateSession({ lang }));
  expect(StoreDisplayHelpers.getOpenHourDisplay({ code })).toBe(hours);
  expect(StoreDisplayHelpers.getOpenHourDisplay({})).toBe('');
});

it('formats addresses, distances and opening hours, and skips what is missing', () => {
  const { getStoreFormattedAddress, getRoundUpDistance, getCCSOpenHourDisplay } = StoreDisplayHelpers;
  expect(getStoreFormattedAddress({ displayAddress2: 'Eastern', displayPostalCode: '999077' })).toBe('Eastern, 999077');
  expect(getRoundUpDistance('1,234.5 km')).toBe('1234 km');
  expect(getCCSOpenHourDisplay({ weekDayOpeningList: [{ note: '^X^8:00 - 22:00' }] })).toBe('8:00 - 22:00');
  expect([getStoreFormattedAddress(undefined), getCCSOpenHourDisplay(undefined)]).toEqual(['', '']);
});
