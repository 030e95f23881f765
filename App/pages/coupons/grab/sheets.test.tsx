import { act, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import GrabCouponActions from '@/store/coupons/grabSlice';
import { App, store } from '../../../../tests/app';
import { GrabCouponMainBottomSheet } from './GrabCouponMainBottomSheet';

const vouchers = [
  { voucherCode: 'B1', name: 'Tea', discountType: 'BRAND_COUPON', description: 'Green only' },
  { voucherCode: 'F1', name: 'Free delivery', discountType: 'FREE_DELIVERY' },
];

it('shows one coupon, or all of a kind', () => {
  store.dispatch(GrabCouponActions.getGrabCouponListSuccess({ vouchers }));
  store.dispatch(GrabCouponActions.setCouponId('B1'));
  render(
    <App>
      <GrabCouponMainBottomSheet />
    </App>,
  );
  expect(screen.getByText('Green only')).toBeVisible();
  act(() => {
    store.dispatch(GrabCouponActions.setDetailsTitle('FREE_DELIVERY'));
    store.dispatch(GrabCouponActions.setPageName('CatergorySheet'));
  });
  expect(screen.getByRole('button', { name: 'Free delivery' })).toBeVisible();
  expect(screen.queryByText('Tea')).toBeNull();
});
