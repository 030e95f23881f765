import { expect, it, vi } from 'vitest';
import { openSandbox } from '../../../tests/sandbox';
import { startSession, takeTokens } from '../../../tests/session';
import BaseActions from '../base/slice';
import { getCouponVoucherList, modifyStockAlarm } from './sagas';

const shop = openSandbox();

it('loads what a member has, and nothing for anybody else', async () => {
  const session = startSession(shop);
  const onSuccess = vi.fn();
  const load = () => session.run(getCouponVoucherList, { data: { fields: 'FULL' }, onSuccess });
  const known = () => session.store.getState().vip.couponList;
  await load();
  expect([known(), onSuccess.mock.calls.length, session.overlay.isOpen]).toEqual([null, 0, false]);

  session.store.dispatch(BaseActions.setProfileInfo({ uid: 'u', cfId: 'C1' }));
  await takeTokens(session.store);
  await load();
  expect(known()).toMatchObject({
    vouchers: expect.arrayContaining([expect.objectContaining({ type: 'VOUCHER', voucherCode: 'THANKYOU' })]),
  });
  expect([onSuccess.mock.calls.length, session.overlay.isOpen]).toEqual([1, false]);
});

it('sets an alarm for a member, and none for a guest', async () => {
  const session = startSession(shop);
  const set = () => session.run(modifyStockAlarm, { params: { code: 'BP_301300' } });
  const alarms = () => [session.store.getState().goods.subscribeMap, session.sent('/customers/notifyMeAdd').length];
  await set();
  expect(alarms()).toEqual([{}, 0]);
  session.store.dispatch(BaseActions.setIsLogin(true));
  await set();
  expect(alarms()).toEqual([{ 301300: 1 }, 1]);
  expect(Date.now() - (session.store.getState().vip.showToastTime ?? 0)).toBeLessThan(1000);
});
