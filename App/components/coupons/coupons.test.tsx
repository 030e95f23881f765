import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Popup } from '@/components/popup/Popup';
import { NavigationService } from '@/navigation/NavigationService';
import type { GrabCouponInfo } from '@/services/coupons/records';
import type { LoginScreenParams } from '@/store/account/continueAfterLogin';
import BaseActions from '@/store/base/slice';
import GrabCouponActions from '@/store/coupons/grabSlice';
import { App, store } from '../../../tests/app';
import { couponListingOf } from './CouponDetailSheet';
import { FlashGrabCoupon, couponsAt } from './FlashGrabCoupon';
import { getContentSlots, remarkTag } from './GrabCouponHelpers';

const HOUR = 3_600_000;
const inHours = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();

it.each<[string, { begin?: number; end?: number }, string | undefined]>([
  ['that started nearly 8 days ago', { begin: -191 }, 'New'],
  ['that started 8 days ago', { begin: -193 }, undefined],
  ['new, and about to end', { begin: -1, end: 1 }, 'New'],
  ['ending within 7 days', { begin: -999, end: 167 }, 'Ends soon'],
  ['ending in 7 days', { end: 168.01 }, undefined],
  ['expired', { end: -1 }, undefined],
  ['without dates', {}, undefined],
])('returns the right tag, if any, for a coupon %s', (_, { begin, end }, tag) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-05T00:30+08:00') });
  const dates = { startDate: begin && inHours(begin), endDate: end && inHours(end) };
  expect(remarkTag(dates as GrabCouponInfo)).toBe(tag);
  vi.useRealTimers();
});

it('finds the filled slots of the coupon page, and none on an incomplete page', () => {
  const slot = (position: string) => ({ position });
  const contentSlot = ['GrabCouponFeaturedBannerCarousel', 'Footer', 'GrabCouponFeaturedBanner'].map(slot);
  expect(getContentSlots({ template: 'GrabCouponPage', contentSlots: { contentSlot } })).toEqual(
    ['GrabCouponFeaturedBanner', 'GrabCouponFeaturedBannerCarousel'].map(slot),
  );
  for (const page of [[], { contentSlots: { contentSlot } }, { template: 'GrabCouponPage' }])
    expect(getContentSlots(page)).toEqual([]);
});

it.each([
  [{ code: 'A', discountType: 'BRAND_COUPON' }, '/c/1?q=:bestSeller:redeemDigitalCoupon:A'],
  [{ code: 'A', discountType: 'OTHER' }, '/c/1?redeemDigitalCoupon=A'],
  [{ code: 'A', discountType: 'FREE_DELIVERY', couponPLP: '/c/2' }, '/c/2?redeemDigitalCoupon=A'],
  [{ code: 'A', discountType: 'FREE_DELIVERY', couponPLP: '/c/2?q=x' }, '/c/2?q=x&redeemDigitalCoupon=A'],
  [{ code: 'A', discountType: 'FREE_DELIVERY' }, undefined],
  [{ discountType: 'BRAND_COUPON' }, undefined],
])('finds the listing for %o, if it has one', (coupon, listing) => {
  expect(couponListingOf(coupon)).toBe(listing);
});

const picture = { url: '/a.jpg' };
const coupon = (voucherCode: string, fields: GrabCouponInfo = {}): GrabCouponInfo => ({
  voucherCode,
  name: voucherCode,
  multiLangImages: picture,
  ...fields,
});

it('shows the coupons that have a position and an image, sorted by position', () => {
  const coupons = [
    coupon('C', { homePage: 10 }),
    coupon('A', { homePage: 2 }),
    coupon('B', { homePage: 2 }),
    coupon('nowhere'),
    { voucherCode: 'bare', homePage: 1 },
  ];
  expect(couponsAt(coupons, 'homePage').map(({ voucherCode }) => voucherCode)).toEqual(['A', 'B', 'C']);
  expect(couponsAt(undefined, 'homePage')).toEqual([]);
});

const went = vi.spyOn(NavigationService, 'navigate').mockReturnValue();
const alert = vi.spyOn(Popup, 'Alert').mockReturnValue({ show() {}, hidden() {}, isOpen: () => true });
const reported = vi.spyOn(FAEventLogger, 'sendGrabCouponEventLog').mockReturnValue();
const dispatch = vi.spyOn(store, 'dispatch');
const claims = () => dispatch.mock.calls.map(([action]) => action).filter(({ type }) => type === 'ASSIGN_COUPON');
beforeEach(() => void vi.clearAllMocks());

it('lets only members collect, only coupons that they do not have yet, and one at a time', () => {
  const coupons = [coupon('new', { discountType: 'FREE_DELIVERY' }), coupon('own', { grabbed: true })];
  render(<FlashGrabCoupon comeFrom="grabCouponModule" moduleData={coupons} />, { wrapper: App });
  const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
  press('Collect, new');
  expect([went.mock.calls[0]?.[0], claims().length]).toEqual(['Login', 0]);

  store.dispatch(BaseActions.setIsLogin(true));
  const [, login] = went.mock.calls[0] ?? [];
  (login as LoginScreenParams).onSuccess?.();
  // Which coupons the member has is only known once the list has loaded, so a tap waits for it.
  expect(claims()).toEqual([]);
  store.dispatch(GrabCouponActions.isLoadingApi(false));
  expect(claims()).toEqual([expect.objectContaining({ couponID: 'new' })]);
  dispatch.mockClear();

  press('Collected, own');
  press('Collected, own');
  expect([alert.mock.calls.length, claims().length]).toEqual([1, 0]);

  store.dispatch(GrabCouponActions.isLoadingApi(true));
  press('Collect, new');
  press('Collect, new');
  expect(claims()).toEqual([]);
  store.dispatch(GrabCouponActions.isLoadingApi(false));
  expect(claims()).toHaveLength(1);
  const [claim] = claims() as unknown as { couponID: string; onSuccess: () => void }[];
  expect([claim?.couponID, store.getState().grabCoupon.grab]).toEqual(['new', false]);
  claim?.onSuccess();
  expect(store.getState().grabCoupon.grab).toBe(true);
  const report = { eventLabel: 'HomepageCouponZone', coupon: 'new', type: 'FreeDelivery' };
  expect(reported.mock.calls).toEqual([[report, 'grab_coupon']]);
});
