/*
 * Runs the sagas for a member's coupons and for stock alarms against a sandboxed shop and a real
 * store. The tests compare guests with members, and cover answers that are empty, late or refused.
 * Single API calls are replaced where the sandbox's own answer wouldn't produce the case.
 */
import { expect, it, vi } from 'vitest';
import { Toast } from '@/components/toast/Toast';
import { CouponApi } from '@/services/coupons/CouponApi';
import { openSandbox } from '../../../tests/sandbox';
import { startSession, authenticateStore } from '../../../tests/session';
import BaseActions from '../base/slice';
import { getCouponVoucherList, modifyStockAlarm } from './sagas';

const shop = openSandbox();

it('loads a member’s coupons, and none for a guest', async () => {
  const session = startSession(shop);
  const onSuccess = vi.fn();
  const onFailure = vi.fn();
  const load = () => session.run(getCouponVoucherList, { data: { fields: 'FULL' }, onSuccess, onFailure });
  const storedCoupons = () => session.store.getState().vip.couponList;
  await load();
  expect([storedCoupons(), onSuccess.mock.calls.length, session.overlay.isOpen]).toEqual([null, 0, false]);
  // A guest's request isn't silently ignored: the caller is told through `onFailure`.
  expect(onFailure).toHaveBeenCalledOnce();

  session.store.dispatch(BaseActions.setProfileInfo({ uid: 'u', cfId: 'C1' }));
  await authenticateStore(session.store);
  await load();
  expect(storedCoupons()).toMatchObject({
    vouchers: expect.arrayContaining([expect.objectContaining({ type: 'VOUCHER', voucherCode: 'THANKYOU' })]),
  });
  expect([onSuccess.mock.calls.length, session.overlay.isOpen]).toEqual([1, false]);

  // An answer without coupons counts as a failure: `onSuccess` stays at 1 call, while `onFailure`
  // goes from the guest's 1 to 2.
  vi.spyOn(CouponApi, 'getCouponVoucherList').mockResolvedValueOnce({});
  await load();
  expect([onSuccess.mock.calls.length, onFailure.mock.calls.length]).toEqual([1, 2]);
});

it('keeps the newest request’s answer, even if an older one arrives later', async () => {
  const session = startSession(shop);
  await authenticateStore(session.store);
  let respond: (list: { vouchers: { voucherCode: string }[] }) => void = () => undefined;
  const late = new Promise<Parameters<typeof respond>[0]>((resolve) => (respond = resolve));
  // Holds only the first request. The second reaches the sandbox and finishes first, which makes
  // the held answer the outdated one.
  vi.spyOn(CouponApi, 'getCouponVoucherList').mockReturnValueOnce(late);
  const load = () => session.run(getCouponVoucherList, { data: {}, onSuccess: undefined, onFailure: undefined });
  const first = load();
  await load();
  const known = session.store.getState().vip.couponList;
  respond({ vouchers: [{ voucherCode: 'OLD' }] });
  await first;
  // `toBe` compares identity, so this fails even if the late answer is replaced by an equal copy
  // of the list.
  expect(session.store.getState().vip.couponList).toBe(known);
});

it('sets a stock alarm for a member, but not for a guest', async () => {
  const session = startSession(shop);
  const set = () => session.run(modifyStockAlarm, { params: { code: 'BP_301300' } });
  const alarms = () => [session.store.getState().goods.subscribeMap, session.sent('/customers/notifyMeAdd').length];
  await set();
  expect(alarms()).toEqual([{}, 0]);
  session.store.dispatch(BaseActions.setIsLogin(true));
  await set();
  // The alarm is stored under the code without its "BP_" prefix, and the guest's attempt before
  // has sent no request.
  expect(alarms()).toEqual([{ 301300: 1 }, 1]);
  // A toast time that was never set counts as 0, which makes the difference far larger than 1000
  // and fails the test.
  expect(Date.now() - (session.store.getState().vip.showToastTime ?? 0)).toBeLessThan(1000);
});

it('shows why no alarm was set if the login has expired', async () => {
  const session = startSession(shop);
  session.store.dispatch(BaseActions.setIsLogin(true));
  const showToast = vi.spyOn(Toast, 'show');
  vi.spyOn(CouponApi, 'modifyStockAlarm').mockImplementation(() => {
    // The login ends while the request is running: the saga starts for a member, and the refusal
    // arrives when there is none.
    session.store.dispatch(BaseActions.setIsLogin(false));
    return Promise.reject({ message: 'Please log in again.' });
  });
  await session.run(modifyStockAlarm, { params: { code: 'BP_301300' } });
  // Comparing the whole list of texts also proves that no second toast follows.
  expect(showToast.mock.calls.map(([text]) => text)).toEqual(['Please log in again.']);
});
