import { fireEvent, render, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { expect, it } from 'vitest';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import CheckoutCoupons from './CheckoutCoupons';
import { OfferBody } from './ReceivedOffer';

const show = (Page: ComponentType) =>
  render(
    <App>
      <Screens of={{ Checkout: Page }} />
    </App>,
  );

it('lists the benefits of a cart by kind, without empty kinds', () => {
  const { container } = render(
    <OfferBody
      info={{
        promotionList: [{ desc: 'Three for two', value: '' }],
        estampList: [],
        ecouponList: [{ desc: 'cart$.eVoucher', value: '$5' }],
        cashleafPointList: [
          { desc: 'Milk', value: '120' },
          { desc: 'Tea', value: '$3' },
        ],
      }}
    />,
    { wrapper: App },
  );
  expect(container).toHaveTextContent(
    'PromotionsThree for twoCoupons and e-vouchersE-vouchers$5Cashleaf pointsMilk120ptsTea$3',
  );
});

it('lists the coupons of a cart that have not expired, and opens their terms', () => {
  const DAY = 86_400_000;
  const coupon = (description: string, days?: number) => ({
    code: description,
    description,
    terms: `Terms of ${description}`,
    ...(days && { startDate: 1, endDate: Date.now() + days * DAY }),
  });
  store.dispatch(
    CartActions.getEcouponAndEvoucherListSuccess([coupon('Always'), coupon('Still', 1), coupon('Over', -1)]),
  );
  show(CheckoutCoupons);
  expect(['Always', 'Still', 'Over'].map((text) => screen.queryByText(text) !== null)).toEqual([true, true, false]);
  fireEvent.click(screen.getByRole('button', { name: 'Terms, Still' }));
  expect(screen.getByText('Terms of Still')).toBeInTheDocument();
});
