/*
 * Tests which sheet appears for a given state of the store, and the separate navigation between
 * sheets. The tests dispatch the results of requests themselves and change the store within `act`
 * once something is rendered, so that React has updated before the next check.
 */
import { createNavigationContainerRef } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import GrabCouponActions from '@/store/coupons/grabSlice';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import { GrabCouponMainBottomSheet } from './GrabCouponMainBottomSheet';
import { Navigator, type SheetParams } from './Navigator';

/**
 * Only the details show a description, so finding 'Green only' proves that the details of B1 are
 * open and not just its card.
 */
const vouchers = [
  { voucherCode: 'B1', name: 'Tea', discountType: 'BRAND_COUPON', description: 'Green only' },
  { voucherCode: 'F1', name: 'Free delivery', discountType: 'FREE_DELIVERY' },
];

it('shows one coupon, or all of a type', () => {
  store.dispatch(GrabCouponActions.getGrabCouponListSuccess({ vouchers }));
  store.dispatch(GrabCouponActions.setCouponId('B1'));
  render(
    <App>
      <GrabCouponMainBottomSheet />
    </App>,
  );
  expect(screen.getByText('Green only')).toBeVisible();
  act(() => {
    // The title is the type to filter by, so it is set together with the page name that switches
    // to the list.
    store.dispatch(GrabCouponActions.setDetailsTitle('FREE_DELIVERY'));
    store.dispatch(GrabCouponActions.setPageName('CatergorySheet'));
  });
  expect(screen.getByRole('button', { name: 'Free delivery' })).toBeVisible();
  expect(screen.queryByText('Tea')).toBeNull();
});

it('says that a coupon is no longer available only once the list has loaded', () => {
  // Any name but 'CatergorySheet' leads to the details of one coupon, so the value from the test
  // above doesn't matter.
  store.dispatch(GrabCouponActions.setPageName(''));
  store.dispatch(GrabCouponActions.setCouponId('GONE'));
  store.dispatch(GrabCouponActions.getGrabCouponListFailure());
  render(
    <App>
      <GrabCouponMainBottomSheet />
    </App>,
  );
  // After a failure, the absence of 'GONE' from the list proves nothing, so the sheet has to offer
  // another try.
  expect(screen.getByRole('button', { name: /Try again/ })).toBeVisible();
  // This list has loaded and lacks the coupon, so now the sheet can say so.
  act(() => void store.dispatch(GrabCouponActions.getGrabCouponListSuccess({ vouchers })));
  expect(screen.getByText('This coupon is no longer available')).toBeVisible();
});

it('navigates between the sheets without changing the screens of the app', async () => {
  store.dispatch(GrabCouponActions.getGrabCouponListSuccess({ vouchers }));
  store.dispatch(GrabCouponActions.setCouponId('B1'));
  store.dispatch(GrabCouponActions.setPageName(''));
  const sheets = createNavigationContainerRef<SheetParams>();
  render(
    <App>
      <Screens of={{ Home: () => <Navigator ref={sheets} /> }} />
    </App>,
  );
  expect(await screen.findByText('Green only')).toBeVisible();
  // The ID in the route takes precedence over B1, which stays selected in the store.
  act(() => sheets.navigate('CouponDetailSheet', { item: { couponID: 'F1' } }));
  expect(await screen.findByText('Free delivery')).toBeVisible();
  // The button exists because the first screen lies below this one in the stack.
  fireEvent.click(screen.getByRole('button', { name: 'Go back' }));
  // B1 reappears without another dispatch, since navigating with an ID left the store's choice
  // alone.
  expect(await screen.findByText('Green only')).toBeVisible();
  expect(screen.queryByText('Free delivery')).toBeNull();
});
