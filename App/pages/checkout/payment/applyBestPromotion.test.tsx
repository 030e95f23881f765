import { expect, it, vi } from 'vitest';
import { CartApi } from '@/services/cart/CartApi';
import BaseActions from '@/store/base/slice';
import { refreshCart } from '@/store/cart/loading/refreshCart';
import { appliedPromotion } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { changePromotionCodes } from '@/store/checkout/offers/changePromotionCodes';
import { openSandbox } from '../../../../tests/sandbox';
import { goShopping } from '../../../../tests/shopper';
import { applyBestPromotion } from './applyBestPromotion';

const shop = openSandbox();

it('does not delay the checkout for a late answer, but updates the price when it arrives', async () => {
  const session = await goShopping(shop, { isMember: true, lines: { 301000: 6, 201800: 4 } });
  session.dispatch(BaseActions.getBuConfigFromCmsSuccess({ CHECKOUT: { ENABLE_AUTO_PROMOTION_CODE: true } }));
  const answer = shop.hold('/autocoupons');
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const onEnd = vi.fn();
  void applyBestPromotion().then(onEnd);
  await vi.advanceTimersByTimeAsync(2900);
  expect(onEnd).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(100);
  expect(onEnd).toHaveBeenCalledWith(false);
  vi.useRealTimers();
  answer();
  const { code = '', cashOrCreditPaidPrice: before } = session.cart().currentCart;
  await vi.waitFor(() => expect(session.cart().currentCart.appliedVouchers).toHaveLength(1));
  const { cashOrCreditPaidPrice: price } = await CartApi.getCart('current', code, { fields: 'FULL' });
  expect(session.cart().currentCart.cashOrCreditPaidPrice).toEqual(price);
  expect(price).not.toEqual(before);
});

it('applies the best promotion again once the chosen one no longer applies', async () => {
  const session = await goShopping(shop, { isMember: true, lines: { 301000: 6, 201800: 6 } });
  session.dispatch(BaseActions.getBuConfigFromCmsSuccess({ CHECKOUT: { ENABLE_AUTO_PROMOTION_CODE: true } }));
  const applied = () => appliedPromotion(session.store.getState())?.map(({ voucherCode }) => voucherCode);
  await applyBestPromotion();
  await changePromotionCodes({ remove: [{ type: 'COUPON', voucherCode: 'BASKET30' }] });
  await changePromotionCodes({ add: [{ type: 'COUPON', voucherCode: 'HARVEST50' }] });
  expect(applied()).toEqual(['HARVEST50']);

  const { code = '', entries = [] } = session.cart().currentCart;
  const { entryNumber } = entries.find(({ product }) => product?.code === '201800') ?? {};
  await CartApi.updateBatchProduct('current', code, [{ entryNumber, quantity: 4 }]);
  await refreshCart();
  expect(applied()).toEqual([]);
  await applyBestPromotion();
  await refreshCart();
  expect(applied()).toEqual(['BASKET30']);
});

it('does not apply the promotion again after the shopper has removed it, even if the answer was lost', async () => {
  const session = await goShopping(shop, { isMember: true, lines: { 301000: 6, 201800: 4 } });
  session.dispatch(BaseActions.getBuConfigFromCmsSuccess({ CHECKOUT: { ENABLE_AUTO_PROMOTION_CODE: true } }));
  const applied = () => appliedPromotion(session.store.getState())?.map(({ voucherCode }) => voucherCode);
  shop.failure = 'lost=after&path=/autocoupons';
  await applyBestPromotion();
  shop.failure = '';
  await refreshCart();
  expect(applied()).toEqual(['BASKET30']);
  await changePromotionCodes({ remove: [{ type: 'COUPON', voucherCode: 'BASKET30' }] });
  await applyBestPromotion();
  await refreshCart();
  expect(applied()).toEqual([]);

  // An express order gets its own promotion meanwhile.
  await new Promise<void>((resolve, reject) =>
    session.dispatch(CartActions.getExpressCart({}, () => resolve(), reject)),
  );
  const { code = '' } = session.cart().currentCart;
  await CartApi.addBatchProduct('current', code, [{ product: { code: '201800' }, quantity: 4 }]);
  await applyBestPromotion();
  await refreshCart();
  expect(applied()).toEqual(['BASKET30']);
  await new Promise<void>((onFinally) =>
    session.dispatch(CartActions.getLatestCart({ cartUsages: 'STANDARD', onFinally })),
  );
  await applyBestPromotion();
  await refreshCart();
  expect(applied()).toEqual([]);
});
