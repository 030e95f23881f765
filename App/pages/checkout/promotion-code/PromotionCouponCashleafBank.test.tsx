import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import PromotionCouponCashleafBank from './PromotionCouponCashleafBank';

it.each([
  ['nothing', 'A', 0],
  ['the coupons', 'B', 1],
])('reloads the checkout only if the coupons have changed: %s', (_, code, times) => {
  store.dispatch(CartActions.getAppliedEcouponAndEvoucherSuccess([{ code: 'A' }]));
  render(
    <App>
      <Screens of={{ Checkout: PromotionCouponCashleafBank }} />
    </App>,
  );
  store.dispatch(CartActions.getAppliedEcouponAndEvoucherSuccess([{ code }]));
  const dispatch = vi.spyOn(store, 'dispatch');
  fireEvent.click(screen.getByRole('button', { name: 'Apply' }));
  expect(dispatch.mock.calls).toEqual(times ? [[CartActions.getCheckoutPageInfo()]] : []);
  dispatch.mockRestore();
});
