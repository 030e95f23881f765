/*
 * Tests useCartRefresh with a sandbox shop and a store: when the cart is loaded, when its stock,
 * delivery method and timeslots are checked again, and when nothing more may be requested. Each
 * test fills a cart with goShopping, renders a page that uses the hook, and then checks the
 * result, often after changing the cart, the screen or the connection. Spies on CartApi count
 * requests while still letting them through, except where a test makes them fail.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { AppTrace } from '@/analytics/telemetry/AppTrace';
import { quantityEditOf } from '@/components/cart-rows/changeLine';
import { batchAddProduct } from '@/components/cart/batchAddProduct';
import { NavigationService } from '@/navigation/NavigationService';
import { CartApi } from '@/services/cart/CartApi';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import CheckoutReviewHelper from '@/store/checkout/CheckoutReviewHelper';
import { dispatchAsync } from '@/store/dispatchAsync';
import { cncDeliveryMode } from '@/utils/cart/modes';
import { AppContext } from '@/utils/resume/AppContext';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { changePickUpMode } from './delivery';
import { useCartRefresh } from './useCartRefresh';

const MILK = '301000';
/** Delivered by its supplier only. */
const HAMPER = '1401000';
const { expressPickUp, standardPickUp, homeDelivery } = cncDeliveryMode;
const shop = openSandbox();
/**
 * The hook registers a refresh for when the app resumes, but this queue drops it, so no load in
 * these tests comes from there.
 */
const queue = { addQueuedTask: () => '', clearQueuedTask() {} };

/**
 * The button makes a choice on the page itself and hands over the hook's refresh, unlike the
 * changes made from another screen.
 */
function Page() {
  const { refresh } = useCartRefresh();
  return <button onClick={() => changePickUpMode(standardPickUp, refresh)}>Later</button>;
}

/**
 * The two empty screens let a test take the focus away from the cart page. The hook treats
 * CartEdit as part of the visit, but AddOnOffers as its end.
 */
function open(store: Awaited<ReturnType<typeof goShopping>>['store']) {
  render(
    <Provider store={store}>
      <AppContext value={{ appResumeFromBackgroundPrioritizedTasksListener: queue }}>
        <Screens of={{ Cart: Page, CartEdit: null, AddOnOffers: null }} />
      </AppContext>
    </Provider>,
  );
}

it('reuses the cart that was loaded when the app started', async () => {
  const { store, cart } = await goShopping(shop, { isMember: true, lines: { [MILK]: 1 } });
  await dispatchAsync((onFinally) => CartActions.getLatestCart({ onFinally }));
  const load = vi.spyOn(CartApi, 'getLatestCart').mockClear();
  open(store);
  // The hook checks the cart and its timeslots only after its load has succeeded, so by now a
  // request for the cart would have been counted.
  await vi.waitFor(() => expect(cart().timeslotList).toHaveLength(3));
  expect(load).not.toHaveBeenCalled();
});

it('does not replace the express cart when the shopper enters the express shop from here', async () => {
  const { store, cart } = await goShopping(shop, { isMember: true, lines: { [MILK]: 1 } });
  const check = vi.spyOn(CartApi, 'validateCart').mockClear();
  open(store);
  await vi.waitFor(() => expect(check).toHaveBeenCalled());
  await act(() => shop.rest());
  await act(() => dispatchAsync((resolve, reject) => CartActions.getExpressCart({}, () => resolve(), reject)));
  await act(() => shop.rest());
  // The hook sees a cart that differs from the one it loaded, which normally means a reload;
  // loading the usual cart would replace the express one.
  expect(cart().currentCart.cartUsage).toBe('EXPRESS');
});

it.each([
  ['on the cart page', false, false],
  ['on the cart page with delivery times', true, false],
  ['on the edit screen', false, true],
  ['on the edit screen of a cart with delivery times', true, true],
])(
  'loads the cart only once after a change that is saved %s, and checks the stock of its lines',
  async (_, hasTimes, isAway) => {
    const { store, cart } = await goShopping(shop, { isMember: true, lines: { [MILK]: 1 } });
    store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_CCS_LAYOUT: hasTimes } }));
    const load = vi.spyOn(CartApi, 'getLatestCart');
    const check = vi.spyOn(CartApi, 'validateCart');
    const measured = vi.spyOn(AppTrace, 'stopTrace');
    open(store);
    await vi.waitFor(() => expect(check).toHaveBeenCalled());
    // Opening the page loads and checks the cart too, so the counts are cleared only after that.
    await vi.waitFor(() => expect(cart().timeslotList).toHaveLength(3));
    const before = cart().currentCart.amountToPay?.value;
    load.mockClear();
    check.mockClear();
    measured.mockClear();

    const [line] = cart().currentCart.entries ?? [];
    if (isAway) act(() => NavigationService.navigate('CartEdit'));
    const onSuccess = () => isAway && act(() => NavigationService.goBack());
    const editingQuantity = [quantityEditOf(line!, 3, false)];
    store.dispatch(CartActions.saveCart({ editingQuantity, cameFrom: isAway ? 'edit' : 'cart-list', onSuccess }));
    await vi.waitFor(() => expect(check).toHaveBeenCalled());
    expect(cart().currentCart.totalUnitCount).toBe(3);
    expect(cart().currentCart.amountToPay?.value).not.toBe(before);
    expect(load).toHaveBeenCalledTimes(1);
    // The trace starts while the change is being sent, and gets the reload name because the page
    // has been entered before. Leaving for the edit screen discards it, so nothing is stopped
    // there.
    expect(measured.mock.calls).toEqual(isAway ? [] : [['cart_step1_normal_reload']]);
  },
);

it('checks the cart and its timeslots again once the connection is back, but only if requests were lost', async () => {
  const { store, cart } = await goShopping(shop, { isMember: true, lines: { [MILK]: 1 } });
  const check = vi.spyOn(CartApi, 'validateCart').mockClear();
  // Set before the page opens, so that its first request for timeslots is already affected.
  shop.failure = 'lost=1&path=/timeslots';
  open(store);
  await vi.waitFor(() => expect(check).toHaveBeenCalled());
  await act(() => shop.rest());
  shop.failure = '';
  const goThroughTunnel = () => {
    // Each step has its own act, so the page renders while offline; in a single act it might see
    // just the final state.
    for (const network of ['none', 'wifi']) act(() => void store.dispatch(BaseActions.setConnection(network)));
  };
  goThroughTunnel();
  await vi.waitFor(() => expect(cart().timeslotList).toHaveLength(3));
  await vi.waitFor(() => expect(check).toHaveBeenCalledTimes(2));
  // Lets the retry finish, so that the second trip finds nothing lost and must not add a third
  // check.
  await act(() => shop.rest());
  goThroughTunnel();
  await act(() => shop.rest());
  expect(check).toHaveBeenCalledTimes(2);
});

it('asks for no review after an order whose cart had to be adjusted', async () => {
  const { store } = await goShopping(shop, { isMember: true, lines: { [MILK]: 1 } });
  open(store);
  // Has to follow open, because the hook resets the review state when the page mounts. Leaving the
  // page must not reset it.
  CheckoutReviewHelper.adjustCartInAppReview();
  act(() => NavigationService.navigate('AddOnOffers'));
  expect(CheckoutReviewHelper.checkoutInAppReview()).toBe(false);
});

it('checks the stock again when the shopper returns with more items', async () => {
  const { store, cart } = await goShopping(shop, { isMember: true, lines: { [MILK]: 1 } });
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_CCS_LAYOUT: true } }));
  const inStock = () => cart().stockFulfillment?.stockFulfilmentList?.[0]?.avaliableItemQty;
  open(store);
  await vi.waitFor(() => expect(inStock()).toBe(1));
  act(() => NavigationService.navigate('AddOnOffers'));
  batchAddProduct({ data: { code: MILK } }, { itemCode: MILK, quantity: 3, hideMsg: true });
  await vi.waitFor(() => expect(cart().currentCart.totalUnitCount).toBe(3));
  // The stock is not checked while the page is out of focus. The quantity of 3 is the new total,
  // not an addition to the 1 already there.
  expect(inStock()).toBe(1);
  act(() => NavigationService.goBack());
  await vi.waitFor(() => expect(inStock()).toBe(3));
});

it('sends a changed delivery method to the platform, and keeps a choice made on the page', async () => {
  const { store, cart } = await goShopping(shop, { isMember: true, lines: { [MILK]: 1 } });
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_CCS_LAYOUT: true } }));
  const getDeliveryMode = vi.spyOn(CartApi, 'getDeliverymodeWithRestoreFulfillment');
  const loaded = vi.spyOn(CartApi, 'validateCart').mockClear();
  open(store);
  // Waits for the next check of the cart, then returns the parameters of the delivery method
  // requests made since the last call. splice(0) also empties the spy's list, so each step sees
  // only its own.
  const settled = async () => {
    await vi.waitFor(() => expect(loaded).toHaveBeenCalled());
    loaded.mockClear();
    return getDeliveryMode.mock.calls.splice(0).map(([, , params]) => params);
  };
  // For arrays, toMatchObject compares the length too, so each step must send exactly one request.
  expect(await settled()).toMatchObject([{ deliveryModeId: homeDelivery, updateMode: false }]);

  act(() => NavigationService.navigate('AddOnOffers'));
  await new Promise<void>((resolve) =>
    store.dispatch(CartActions.setPickUpStore({ storeId: 'LM101', pickupExpressEligible: true }, resolve)),
  );
  act(() => NavigationService.goBack());
  expect(await settled()).toMatchObject([{ deliveryModeId: expressPickUp, updateMode: true }]);

  fireEvent.click(screen.getByRole('button'));
  expect(await settled()).toMatchObject([{ deliveryModeId: standardPickUp, updateMode: true }]);
  expect(cart().currentCart.deliveryMode?.code).toBe(standardPickUp);
});

it('lists what a pick-up store lacks, even if the shopper returns while the cart is changing to that store', async () => {
  const { store, cart } = await goShopping(shop, { isMember: true, lines: { [MILK]: 1, [HAMPER]: 1 } });
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_CCS_LAYOUT: true } }));
  open(store);
  await vi.waitFor(() => expect(cart().timeslotList).toHaveLength(3));
  await act(() => shop.rest());
  act(() => NavigationService.navigate('AddOnOffers'));
  // Slows down the change of delivery method. The dispatch below is not awaited either, so the
  // shopper is back on the page while the change is still running.
  shop.failure = 'delay=300&path=/deliverymode';
  store.dispatch(CartActions.setPickUpStore({ storeId: 'LM101', pickupExpressEligible: true }));
  act(() => NavigationService.goBack());
  await vi.waitFor(() => expect(cart().currentCart.removedEntries).toHaveLength(1));
  expect(cart().currentCart.entries).toHaveLength(1);
});

it.each([true, false])(
  'loads the timeslots of a destination that was chosen in another browser tab (grouped by time: %s)',
  async (ENABLE_CCS_LAYOUT) => {
    const { store, cart } = await goShopping(shop, { isMember: true, lines: { [MILK]: 1 } });
    store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_CCS_LAYOUT } }));
    open(store);
    await vi.waitFor(() => expect(cart().timeslotList).toHaveLength(3));
    await act(() => shop.rest());
    const mode = { deliveryModeId: expressPickUp, storeId: 'LM101' };
    // Goes straight to the API, so the store learns of the new destination only from the mini cart
    // below, as after a change in another tab.
    await CartApi.setDeliveryMode('current', cart().currentCart.code ?? '', mode);
    store.dispatch(CartActions.getCartMini());
    await vi.waitFor(() => expect(cart().timeslotList).toHaveLength(2));
  },
);

it.each([0, 2])(
  'shows the total of the whole cart after a change, even if %i loads fail',
  async (failures) => {
    const { store, cart } = await goShopping(shop, { isMember: true, lines: { [MILK]: 1 } });
    open(store);
    // Asks the platform for the full cart without going through the store, which gives the total
    // that the page has to reach.
    const toPay = async () =>
      (await CartApi.getCart('current', cart().currentCart.code ?? '', { fields: 'FULL' })).amountToPay?.value;
    await vi.waitFor(() => expect(cart().timeslotList).toHaveLength(3));
    const before = cart().currentCart.amountToPay?.value;

    const load = vi.spyOn(CartApi, 'getLatestCart');
    // Each rejection is used up by one call, after which requests go through again. After failed
    // loads the hook pauses for 2 s and then 4 s, so this test needs a longer time limit.
    for (let times = 0; times < failures; times += 1) load.mockRejectedValueOnce({ message: 'Failed' });
    batchAddProduct({ data: { code: MILK } }, { itemCode: MILK, quantity: 3, hideMsg: true });
    await vi.waitFor(() => expect(cart().currentCart.totalUnitCount).toBe(3));
    const now = await toPay();
    // Makes sure the total has changed at all; otherwise the last wait could pass with the old
    // one.
    expect(now).not.toBe(before);
    await vi.waitFor(() => expect(cart().currentCart.amountToPay?.value).toBe(now));
  },
  20_000,
);
