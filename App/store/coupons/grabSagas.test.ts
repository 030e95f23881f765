/*
 * Runs the grab coupon workers against a sandboxed shop and a real store, and checks the lists,
 * the loading state and the toasts. `enterShop` starts a session for a guest or a member and
 * returns helpers that load a list or claim a coupon. Two tests hold back an answer with
 * `holdList` to control the order in which things happen.
 */
import { expect, it, vi } from 'vitest';
import { Toast } from '@/components/toast/Toast';
import { GrabCouponApi } from '@/services/coupons/GrabCouponApi';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN, startSession, authenticateStore } from '../../../tests/session';
import BaseActions from '../base/slice';
import { workers } from './grabSagas';
import GrabCouponActions from './grabSlice';

const shop = openSandbox();
/**
 * Toasts are recorded but not shown. `claim` clears the record first, so the text it returns
 * belongs to that claim.
 */
const toast = vi.spyOn(Toast, 'show').mockImplementation(() => undefined);

async function enterShop(member?: typeof CHAN) {
  const session = startSession(shop);
  if (member) {
    await authenticateStore(session.store, member);
    session.store.dispatch(BaseActions.setIsLogin(true));
  }
  const coupons = () => session.store.getState().grabCoupon;
  const load = (sortBy = 'homePage') =>
    session.run(workers.getGrabCouponList, GrabCouponActions.getGrabCouponList(sortBy));
  const claim = async (code: string) => {
    const onSuccess = vi.fn();
    toast.mockClear();
    await session.run(workers.assignCoupon, GrabCouponActions.assignCoupon(code, false, onSuccess));
    // The number of successes and the toast's text: [1, undefined] is a claim that went through
    // silently, [0, text] a refused one.
    return [onSuccess.mock.calls.length, toast.mock.calls[0]?.[0]];
  };
  return { ...session, coupons, load, claim };
}

it('stores each list in its own field, and shows the loading overlay for all but the home page', async () => {
  const { coupons, load, run, overlay, sent } = await enterShop();
  const lengths = () => {
    const { homeCouponList, grabCouponList, landingCouponList } = coupons();
    return [homeCouponList, grabCouponList, landingCouponList].map(({ length }) => length > 0);
  };
  await load();
  // The home list has loaded without the overlay, so its count is still 0; the next list raises it
  // to 1.
  expect([lengths(), overlay.count, coupons().isLoadingApi]).toEqual([[true, false, false], 0, false]);
  await load('all');
  expect([lengths(), overlay.count, overlay.isOpen]).toEqual([[true, true, false], 1, false]);
  await run(workers.getLandingCouponList, GrabCouponActions.getLandingCouponList('feature'));
  expect(lengths()).toEqual([true, true, true]);
  expect(sent('/users/anonymous/grabCoupons')).toHaveLength(3);

  const before = coupons();
  shop.failure = 'status=500';
  await load();
  // A failed load changes nothing but `hasFailed`: the old lists stay, and the loading flag is
  // back to false.
  expect(coupons()).toEqual({ ...before, hasFailed: true });
});

it('claims a coupon once, and shows why another one is not available', async () => {
  const { coupons, load, claim, store } = await enterShop(CHAN);
  const state = (code: string) => coupons().homeCouponList.find(({ voucherCode }) => voucherCode === code)?.grabbed;
  await load();
  expect(state('GC20260001')).toBe(false);
  expect(await claim('GC20260001')).toEqual([1, undefined]);
  expect(await claim('GC20260001')).toEqual([0, 'You already have this coupon.']);
  expect(await claim('GC20260005')).toEqual([0, 'The last one has just gone.']);
  expect(coupons().isLoadingApi).toBe(false);
  // A claim doesn't touch the stored lists, so `grabbed` changes only with this reload.
  await load();
  expect([state('GC20260001'), state('GC20260005')]).toEqual([true, false]);

  // A response with status 200 can still contain an error. If it has no message, the app shows its own.
  shop.failure = 'code=E110001';
  expect(await claim('GC20260002')).toEqual([0, expect.stringMatching(/./)]);
  // The refusals above have already set `grab`. Without this reset the check below would pass even
  // if the lost answer set nothing.
  store.dispatch(GrabCouponActions.setGrabAction(false));
  shop.failure = 'lost=after';
  expect(await claim('GC20260002')).toEqual([0, expect.stringMatching(/./)]);
  // Only reloading the lists shows whether the member has it.
  expect(coupons().grab).toBe(true);

  store.dispatch(BaseActions.memberLeft());
  expect(coupons().homeCouponList).toEqual([]);
});

type Answer = (list: { vouchers: { voucherCode: string }[] }) => void;
/** Delays the next list until the returned function is called with it. */
function holdList() {
  // The promise runs its callback at once, so the placeholder is replaced before the function
  // below is returned.
  let respond: Answer = () => undefined;
  const late = new Promise<Parameters<Answer>[0]>((resolve) => (respond = resolve));
  // Only the next request is held; later ones reach the sandbox again.
  vi.spyOn(GrabCouponApi, 'getGrabCouponList').mockReturnValueOnce(late);
  return (...list: Parameters<Answer>) => respond(...list);
}

it('stays in the loading state until the last list has arrived', async () => {
  const { coupons, load } = await enterShop();
  const answer = holdList();
  // Not awaited, so that both loads overlap. The count of running requests goes 1, 2, 1, 0, and
  // the flag may fall only at 0.
  const all = load('all');
  await load();
  expect(coupons().isLoadingApi).toBe(true);
  answer({ vouchers: [] });
  await all;
  expect(coupons().isLoadingApi).toBe(false);
});

it('drops a list that was requested for another member', async () => {
  const { coupons, load, store } = await enterShop(CHAN);
  const answer = holdList();
  const first = load();
  // No second list is requested, so the answer is still the newest. Only the change of member can
  // cause it to be dropped.
  store.dispatch(BaseActions.setProfileInfo({ uid: 'another' }));
  answer({ vouchers: [{ voucherCode: 'CHANS' }] });
  await first;
  expect(coupons().homeCouponList).toEqual([]);
});
