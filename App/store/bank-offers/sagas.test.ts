/*
 * Runs the customer group check in a sandbox session, once successfully and once with a server
 * error, and looks at the stored flags, the callback, the overlay and the alerts.
 */
import { expect, it, vi } from 'vitest';
import { setPopupOpener } from '@/components/popup/Popup';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN, logIn, startSession } from '../../../tests/session';
import BaseActions from '../base/slice';
import { workers } from './sagas';
import VopActions from './slice';

const shop = openSandbox();
const alert = vi.fn();
setPopupOpener((_, options) => {
  alert(options);
  return { show() {}, hidden() {} };
});

// Code 101 counts as enrolled only inside the group CF_ZEZAZ, so the second row, where another
// group has it, gives false. Staff need one code from the setting "5,7", which the 7 provides.
it.each([
  [[{ uid: 'CF_ZEZAZ', crmSegmentCodes: ['101', '7'] }], true, true],
  [[{ uid: 'elite', crmSegmentCodes: ['101'] }, { uid: 'CF_ZEZAZ' }], false, false],
  [undefined, false, false],
])('reads from the groups %j whether a member is enrolled or staff', async (userGroups, isEnrolled, isStaff) => {
  const session = startSession(shop);
  const config = { BANK_PROMOTION: { STAFF_DISCOUNT_SEGMENT: '5,7' } };
  session.store.dispatch(BaseActions.getBuConfigFromCmsSuccess(config));
  await logIn(session.store);
  Object.assign(shop.members.find(CHAN.username)?.profile ?? {}, { userGroups });
  const success = vi.fn();
  const check = (comeFrom?: string) =>
    session.run(workers.checkCustomerGroups, VopActions.checkCustomerGroups({ comeFrom }, success));
  // Coming from the home page, the request must not open the overlay, hence the count of 0.
  await check('home');
  expect(session.store.getState().vop).toMatchObject({ isEnrolled, isStaff });
  expect([success.mock.calls.length, session.overlay.count]).toEqual([1, 0]);
  shop.failure = 'status=500';
  await check();
  expect([success.mock.calls.length, session.overlay.isOpen, alert.mock.calls.length]).toEqual([1, false, 1]);
  // The mock is shared by all rows, and each expects exactly one alert.
  alert.mockClear();
});
