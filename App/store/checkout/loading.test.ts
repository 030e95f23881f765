/*
 * Runs the checkout's loading sagas against a sandbox shop, with a new member session for each
 * test. Most tests dispatch `getCheckoutInit` and wait for its callback or for the loading flags,
 * while `getCheckoutPageInfo` is also run directly. Held answers let a test change the cart in the
 * middle of a load.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { CartApi } from '@/services/cart/CartApi';
import { createSession } from '@/utils/base/Session';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import BaseActions from '../base/slice';
import CartActions from '../cart/slice';
import { getCheckoutPageInfo } from './loading';

const shop = openSandbox();
let session: Awaited<ReturnType<typeof goShopping>>;
beforeEach(async () => {
  session = await goShopping(shop, { isMember: true, lines: { 301000: 2 } });
  session.dispatch(BaseActions.setSession(createSession({ lang: 'EN' })));
});
/**
 * The order is the whole checkout, its essential part, the cart and the overlay. Four times false
 * means that none of them still shows loading.
 */
const flags = () => {
  const { loadCheckoutApi, checkoutEssentialLoading, loadingApi } = session.cart();
  return [loadCheckoutApi, checkoutEssentialLoading, loadingApi, session.overlay.isOpen];
};

// With the layout on, the saga skips the timeslots only if the cart already has some. This shopper
// has not loaded any, so both cases must end with three.
it.each([false, true])('loads the whole checkout, even if the cart page shows the timeslots (%s)', async (isCCS) => {
  session.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_CCS_LAYOUT: isCCS } }));
  const onSuccess = vi.fn();
  session.dispatch(CartActions.getCheckoutInit(true, onSuccess));
  await vi.waitFor(() => expect(onSuccess).toHaveBeenCalledOnce());
  const { paymentModeList, paymentMethodList, timeslotList, timeslotId, bankOfferList } = session.cart();
  // Some payment methods are accepted only in stores.
  const modes = paymentModeList?.map(({ code }) => code) ?? [];
  expect(modes).toContain('Octopus');
  expect(paymentMethodList.map(({ key }) => key)).toEqual(expect.arrayContaining(modes));
  expect([timeslotList?.length, timeslotId, bankOfferList]).toEqual([
    3,
    expect.any(String),
    { bankDayPromotions: expect.any(Array) as unknown },
  ]);
  // The load only dispatches the action for this content and doesn't wait for it, so it may arrive
  // after the callback. The list has one place per wanted banner, even for a missing one.
  await vi.waitFor(() => expect(session.store.getState().checkout.recycleContent).toHaveLength(2));
  expect(session.store.getState().account.creditCardList).toHaveLength(2);
  // The flags are cleared in a `finally` block that runs after the load, so they can change later
  // than the callback.
  await vi.waitFor(() => expect(flags()).toEqual([false, false, false, false]));
  expect(session.said).toEqual([]);
});

it('loads the payment methods and timeslots of the next cart when another phone has ordered this one', async () => {
  // Replaces the cart's identity with one that is out of date. `isInForce` is not passed, so the
  // saga must reload the cart before it requests payment methods and timeslots.
  session.dispatch(CartActions.setCurrentCart({ ...session.cart().currentCart, code: '1', guid: '1' }));
  const onSuccess = vi.fn();
  session.dispatch(CartActions.getCheckoutInit(true, onSuccess));
  await vi.waitFor(() => expect(onSuccess).toHaveBeenCalledOnce());
  const { currentCart, paymentModeList, timeslotList } = session.cart();
  expect([currentCart.code === '1', Boolean(paymentModeList?.length), timeslotList?.length]).toEqual([false, true, 3]);
  expect(session.said).toEqual([]);
});

/** Opens the checkout of products added to an order, whose cart loads only when `answerCart` is called. */
async function openAdditionsCheckout() {
  const order = { orderCode: 'ZUVAR90012345', isInit: true };
  await new Promise<void>((resolve) => session.dispatch(CartActions.getAdditionalCart(order, resolve)));
  // The hold starts after the additional cart has loaded, or that step would wait as well, and
  // before the checkout asks for the cart again.
  const answerCart = shop.hold('cartUsages=ADDITIONAL_ORDER');
  const onSuccess = vi.fn();
  session.dispatch(CartActions.getCheckoutInit(true, onSuccess));
  return { answerCart, onSuccess };
}

it('loads for products added to an order, even if another one is being added meanwhile', async () => {
  const { answerCart, onSuccess } = await openAdditionsCheckout();
  const { code = '' } = session.cart().currentCart;
  // Calls the service directly, so the cart changes on the server while the store knows nothing of
  // it.
  await CartApi.addBatchProduct('current', code, [{ product: { code: '301000' }, quantity: 1 }]);
  answerCart();
  await vi.waitFor(() => expect(onSuccess).toHaveBeenCalledOnce());
  // The number allows five seconds instead of the usual one.
  await vi.waitFor(() => expect(session.cart().currentCart.entries).toHaveLength(1), 5000);
});

it('does not load for products added to an order if the shopper has switched to the usual cart meanwhile', async () => {
  const { answerCart, onSuccess } = await openAdditionsCheckout();
  // The switch must be complete before the held answer is released, so that the answer meets a
  // different current cart.
  await new Promise<void>((onFinally) => session.dispatch(CartActions.getLatestCart({ onFinally })));
  answerCart();
  // This flag is cleared when the load ends. Checking the callback earlier would prove nothing.
  await vi.waitFor(() => expect(session.cart().loadCheckoutApi).toBe(false));
  expect(onSuccess).not.toHaveBeenCalled();
});

it('clears all loading flags if the requests fail', async () => {
  const onSuccess = vi.fn();
  shop.failure = 'status=500';
  session.dispatch(CartActions.getCheckoutInit(true, onSuccess));
  // The essential flag is true from the start, so this can't pass before the load has ended.
  await vi.waitFor(() => expect(flags()).toEqual([false, false, false, false]));
  expect(onSuccess).not.toHaveBeenCalled();
  // `getCheckoutPageInfo` catches the failure itself, so the run ends normally and the flags can
  // be checked at once.
  await session.run(getCheckoutPageInfo);
  expect(flags()).toEqual([false, false, false, false]);
});

it('loads the cart’s totals without setting its address again', async () => {
  const onSuccess = vi.fn();
  session.dispatch(BaseActions.setDeviceToken(shop.members.registerDevice('7001000001')));
  // Leaves only the requests of the following load in the list.
  shop.requests.length = 0;
  await session.run(() => getCheckoutPageInfo({ params: 'coupon', onSuccess }));
  const { checkoutSummaryInfo, currentCart, deliveryAddress } = session.cart();
  expect(checkoutSummaryInfo.totalPrice).toEqual(currentCart.totalPrice);
  expect(deliveryAddress?.id).toBe('8800001');
  // The second flag is still true because that is its starting value and `getCheckoutPageInfo`
  // doesn't touch it.
  expect([onSuccess.mock.calls.length, await session.changes(), flags()]).toEqual([1, [], [false, true, false, false]]);
});
