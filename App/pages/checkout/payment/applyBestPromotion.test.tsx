import { expect, it, vi } from 'vitest';
import { CartApi } from '@/services/cart/CartApi';
import BaseActions from '@/store/base/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { goShopping } from '../../../../tests/shopper';
import { applyBestPromotion } from './applyBestPromotion';

const shop = openSandbox();

it('does not delay the checkout for a late answer, but updates the price when it arrives', async () => {
  const session = await goShopping(shop, { isMember: true, lines: { 301000: 6, 201800: 4 } });
  session.dispatch(BaseActions.getBuConfigFromCmsSuccess({ CHECKOUT: { ENABLE_AUTO_PROMOTION_CODE: true } }));
  shop.failure = 'delay=3500&path=/autocoupons';
  expect(await applyBestPromotion()).toBe(false);
  const { code = '', cashOrCreditPaidPrice: before } = session.cart().currentCart;
  await vi.waitFor(() => expect(session.cart().currentCart.appliedVouchers).toHaveLength(1), 5000);
  const { cashOrCreditPaidPrice: price } = await CartApi.getCart('current', code, { fields: 'FULL' });
  expect(session.cart().currentCart.cashOrCreditPaidPrice).toEqual(price);
  expect(price).not.toEqual(before);
});
