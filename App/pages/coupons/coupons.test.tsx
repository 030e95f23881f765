/*
 * Tests the coupon list of the checkout and the detail page with the real store and a fixed clock.
 * The list tests put one coupon into the store and then act through the rendered buttons. The
 * table test at the end skips the list and passes the coupon to the detail page as a route
 * parameter.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { OverlayHost } from '@/components/popup/Overlays';
import type { VoucherInfo } from '@/services/coupons/records';
import VipActions from '@/store/coupons/slice';
import { App, store } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import CheckoutEcouponsList from '../checkout/offers/CheckoutEcouponsList';
import CouponDetail from './CouponDetail';

// Only `Date` is faked, because the `findBy` queries need real timers to wait. Today is thus 5
// March 2026, and `breakfast` ends late on the next day.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-05T10:00+08:00') }));

/**
 * The base coupon; the table test below replaces single fields of it.
 */
const breakfast: VoucherInfo = {
  type: 'COUPON',
  status: 'READY',
  voucherCode: 'EC1',
  name: 'Breakfast',
  description: 'Before noon',
  onlineExclusive: true,
  endDate: '2026-03-06T23:59:59+0800',
  terms: 'One for each order',
};

it('opens a coupon from the list without selecting it, and tags its terms for session recordings', async () => {
  const tag = vi.spyOn(UxcamService, 'setScreenTag');
  store.dispatch(VipActions.getCouponListSuccess({ list: { vouchers: [breakfast] } }));
  render(
    <App>
      <OverlayHost>
        <Screens of={{ CheckoutEcouponsList, CouponDetail }} />
      </OverlayHost>
    </App>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'About Coupon, Breakfast' }));
  expect(await screen.findByText('Until: 06-03-2026')).toBeInTheDocument();
  // `hidden` lets the query also find elements outside the accessibility tree, since the list now
  // lies below the detail page.
  expect(screen.getByRole('checkbox', { hidden: true })).not.toBeChecked();
  fireEvent.click(screen.getByRole('button', { name: 'Terms' }));
  expect(await screen.findByText('One for each order')).toBeInTheDocument();
  // Comparing the whole list of calls checks the order too, and that neither tag is set twice.
  expect(tag.mock.calls).toEqual([['ECOUPON DETAILS'], ['ECOUPON TNC']]);
});

it('continues to the checkout with the selected coupon, even if the checkout is not below the list in the stack', () => {
  store.dispatch(VipActions.getCouponListSuccess({ list: { vouchers: [breakfast] } }));
  render(
    <App>
      <Screens of={{ CheckoutEcouponsList, Checkout: () => 'checkout' }} />
    </App>,
  );
  fireEvent.click(screen.getByRole('checkbox'));
  fireEvent.click(screen.getByText('Use'));
  expect(screen.getByText('checkout')).toBeVisible();
});

// Each row gives the fields to replace, the texts that must appear and those that must not. The
// expired coupon ended on 2 March, three calendar days before the faked date, so neither countdown
// text may show.
it.each<[about: string, voucher: VoucherInfo, shown: readonly string[], missing: readonly string[]]>([
  ['a coupon on its last day', { endDate: '2026-03-05T23:59+0800' }, ['Online only', 'Last day'], []],
  ['an expired coupon', { endDate: '2026-03-02T23:59+0800' }, ['Until: 02-03-2026'], ['Last day', '2 days left']],
  [
    'a coupon without an end date',
    { endDate: undefined, onlineExclusive: false },
    ['Breakfast'],
    ['Online only', 'Last day'],
  ],
  ['an e-voucher', { type: 'VOUCHER', value: 50 }, ['$50', 'Until: 06-03-2026'], ['Breakfast', '2 days left']],
])('shows the relevant details of %s', (_, voucher, shown, missing) => {
  // The fields of the row are spread last and therefore win, even `endDate: undefined`, which
  // removes the base date.
  render(
    <App>
      <Screens of={{ CouponDetail }} params={{ data: { ...breakfast, ...voucher } }} />
    </App>,
  );
  // Filtering first makes a failure name the texts concerned: if 'Last day' is not found, the
  // comparison shows ['Last day'] against [].
  expect(shown.filter((text) => !screen.queryByText(text))).toEqual([]);
  expect(missing.filter((text) => screen.queryByText(text))).toEqual([]);
});
