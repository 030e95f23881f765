import { expect, it, vi } from 'vitest';
import { CartApi } from '@/services/cart/CartApi';
import CartActions from '@/store/cart/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { goShopping } from '../../../../tests/shopper';
import { removeBankOffer } from './removeBankOffer';

const shop = openSandbox();

it('continues once the offer has been removed, even if only the cart shows that', async () => {
  const { dispatch, cart } = await goShopping(shop, { isMember: true, lines: { 301000: 12 } });
  const inForce = () => cart().currentCart.appliedBankDayPromotions?.map(({ uid }) => uid);
  const apply = async () => {
    dispatch(CartActions.setBankOffer('harbour5', () => dispatch(CartActions.getLatestCart({}))));
    await vi.waitFor(() => expect(inForce()).toEqual(['harbour5']));
  };
  const proceed = vi.fn();
  await apply();
  const isAnyMethodOff = () => cart().paymentModeList?.some(({ dimmed }) => dimmed);
  dispatch(CartActions.getPaymentModes());
  await vi.waitFor(() => expect(isAnyMethodOff()).toBe(true));
  removeBankOffer(proceed);
  await vi.waitFor(() => expect([inForce(), isAnyMethodOff()]).toEqual([[], false]));
  expect(proceed).toHaveBeenCalledOnce();

  await apply();
  shop.failure = 'broken=page&path=/bankoffers/';
  removeBankOffer(proceed);
  await vi.waitFor(() => expect([inForce(), proceed.mock.calls.length]).toEqual([[], 2]));

  shop.failure = '';
  await apply();
  vi.spyOn(CartApi, 'deleteBankOffer').mockResolvedValueOnce({});
  removeBankOffer(proceed);
  await shop.rest();
  expect([inForce(), proceed.mock.calls.length]).toEqual([['harbour5'], 2]);
});
