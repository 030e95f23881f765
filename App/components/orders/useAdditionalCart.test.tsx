import { useRoute, type RouteProp } from '@react-navigation/native';
import { act, render, renderHook, waitFor } from '@testing-library/react';
import { AppState } from 'react-native';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { openExpressCart } from '@/components/express/useEnsureExpressCart';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import type { SavedCardRecord } from '@/services/account/records';
import { CartApi } from '@/services/cart/CartApi';
import AccountActions from '@/store/account/slice';
import CartActions from '@/store/cart/slice';
import OrderActions from '@/store/orders/slice';
import { preselectCard, setCardInfo } from '@/store/payment/choosing/choosePayment';
import { scheduleAfterTap } from '@/utils/lastTaps';
import { MemberStore } from '@/utils/MemberStore';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { useAdditionalCart } from './useAdditionalCart';

const ORDER = 'ZUVAR90012345';
const MILK = '301000';
const shop = openSandbox();

async function start() {
  const session = await goShopping(shop, { isMember: true, lines: { [MILK]: 1 } });
  const usage = () => session.cart().currentCart.cartUsage;
  const open = (order = ORDER) =>
    renderHook(() => useAdditionalCart(order), {
      wrapper: ({ children }) => <Provider store={session.store}>{children}</Provider>,
    });
  return { ...session, usage, open };
}
const isStandard = (usage: () => unknown) => waitFor(() => expect(usage()).toBe('STANDARD'));

it('keeps its own cart until the last screen closes, and waits until the app has started', async () => {
  const { store, cart, usage, open } = await start();
  const list = open();
  expect(shop.requests).toEqual([]);
  act(() => void store.dispatch(AccountActions.setAccountInitFinished()));
  await waitFor(() => expect(list.result.current).toMatchObject({ isReady: true, order: { code: ORDER } }));
  expect([usage(), cart().currentCart.entries]).toEqual(['ADDITIONAL_ORDER', []]);

  const checkout = open();
  expect(checkout.result.current.isReady).toBe(true);
  checkout.unmount();
  await shop.rest();
  expect(usage()).toBe('ADDITIONAL_ORDER');
  list.unmount();
  await isStandard(usage);
  expect(cart().currentCart.entries).toMatchObject([{ product: { code: MILK } }]);
});

it('restores the usual cart, even if the screen closes early or the server is unavailable', async () => {
  const { store, usage, open } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  shop.failure = 'delay=20&path=/carts';
  open().unmount();
  // The additional cart still arrives, and is replaced by the usual one.
  await waitFor(() => expect(shop.requests.at(-1)?.url).toContain('cartUsages=STANDARD'));
  await isStandard(usage);

  const list = open();
  await waitFor(() => expect(list.result.current.isReady).toBe(true));
  shop.failure = 'status=500&path=/carts';
  list.unmount();
  await waitFor(() => expect(usage()).toBeUndefined());
  shop.failure = '';
  await waitFor(() => expect(usage()).toBe('STANDARD'));
});

it('requests the order again on the next screen if it failed to load', async () => {
  const { store, open } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  shop.failure = 'status=500&path=/orders/';
  const list = open();
  await waitFor(() => expect(list.result.current).toMatchObject({ isReady: true, order: undefined }));
  shop.failure = '';
  const checkout = open();
  await waitFor(() => expect(checkout.result.current.order).toMatchObject({ code: ORDER }));
});

it('offers a retry when the cart cannot be opened', async () => {
  const { store, said, open } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  shop.failure = 'status=500&path=/carts&times=1';
  const list = open();
  await waitFor(() => expect(list.result.current.isReady).toBe(true));
  expect(said).toEqual(['Something went wrong. Please try again.']);
});

it('does not share the cart with another order that a link opens above it', async () => {
  const { store, open } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  const list = open();
  await waitFor(() => expect(list.result.current.isReady).toBe(true));
  const other = open('ZUVAR2');
  expect(other.result.current.isReady).toBe(false);
  await waitFor(() => expect(shop.requests.at(-1)?.url).toMatch(/order\/ZUVAR2/));
});

it.each([
  ['from the same page', 'true'],
  ['while the first one is still opening', 'false'],
])('opens the cart of another order when a link leads to it %s', async (_, isReady) => {
  const { store } = await start();
  shop.failure = 'delay=50&path=/carts';
  store.dispatch(AccountActions.setAccountInitFinished());
  const List = () => {
    const { params } = useRoute<RouteProp<RouteParams, 'AdditionalProductList'>>();
    return String(useAdditionalCart(params.orderCode).isReady);
  };
  const { container } = render(
    <Provider store={store}>
      <Screens of={{ AdditionalProductList: List }} params={{ orderCode: ORDER }} />
    </Provider>,
  );
  await waitFor(() => expect([container.textContent, shop.requests.length > 0]).toEqual([isReady, true]));
  act(() => NavigationService.navigate('AdditionalProductList', { orderCode: 'ZUVAR2' }));
  await waitFor(() => expect(shop.requests.at(-1)?.url).toMatch(/order\/ZUVAR2/));
});

it('preselects the card that paid the order, not the one chosen for an addition to another order', async () => {
  const { store, cart, usage, open } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  const replaceOrder = CartApi.additionalOrderReplace;
  vi.spyOn(CartApi, 'additionalOrderReplace').mockImplementationOnce((user, id) => replaceOrder(user, id, ORDER));
  const cardOf = (id: string): SavedCardRecord => ({
    id,
    cardNumber: id,
    paymentMode: { code: 'CreditCardFullMPGS' },
  });
  const list = open();
  await waitFor(() => expect(list.result.current.isReady).toBe(true));
  await setCardInfo(cardOf('8'));
  list.unmount();
  await isStandard(usage);
  const next = open('ZUVAR2');
  await waitFor(() => expect(next.result.current.isReady).toBe(true));
  preselectCard([cardOf('7'), cardOf('8')], { paymentInfo: { cardNumber: '7' } }, cart().currentCart);
  expect(cart().setBankCardId).toBe('7');
});

it('takes its cart back when the shopper returns from another tab that adds to another order', async () => {
  const { store } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  const listening = vi.spyOn(AppState, 'addEventListener');
  const List = () => String(useAdditionalCart(ORDER).isReady);
  const { container } = render(
    <Provider store={store}>
      <Screens of={{ AdditionalProductList: List }} />
    </Provider>,
  );
  await waitFor(() => expect(container.textContent).toBe('true'));
  await shop.rest();
  shop.requests.length = 0;
  const comeBack = () => act(async () => listening.mock.calls.forEach(([, listener]) => listener('active')));
  await comeBack();
  await shop.rest();
  expect(shop.requests).toEqual([]);
  await MemberStore.setItem('additionalOrder', '2');
  await comeBack();
  await waitFor(() => expect(shop.requests.at(-1)?.url).toContain(`/order/${ORDER}`));
});

it('shows the order’s new delivery time on the next screen, and when the app returns from the background', async () => {
  const { store } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  const Page = () => useAdditionalCart(ORDER).order?.pickUpTimeSlot?.id;
  const { container } = render(
    <Provider store={store}>
      <Screens of={{ AdditionalProductList: Page, Checkout: Page }} />
    </Provider>,
  );
  await waitFor(() => expect(container.textContent).toMatch(/^2/));
  const newTime = container.textContent;
  const showOldTime = () => {
    const { orderDetail } = store.getState().order;
    store.dispatch(OrderActions.getOrderDetailSuccess({ ...orderDetail, pickUpTimeSlot: { id: 'old' } }));
  };
  act(showOldTime);
  act(() => NavigationService.push('Checkout', { comeFrom: '', orderCode: ORDER }));
  await waitFor(() => expect(container.textContent).toBe(`${newTime}${newTime}`));
  act(showOldTime);
  const visibility = vi.spyOn(document, 'visibilityState', 'get');
  for (const state of ['hidden', 'visible'] as const) {
    visibility.mockReturnValue(state);
    document.dispatchEvent(new Event('visibilitychange'));
  }
  await waitFor(() => expect(container.textContent).toBe(`${newTime}${newTime}`));
});

it('keeps its cart when a login loads the usual one at the same time', async () => {
  const { dispatch, usage, open } = await start();
  dispatch(AccountActions.setAccountInitFinished());
  dispatch(CartActions.resetCartInfo());
  dispatch(CartActions.getLatestCart());
  const list = open();
  await waitFor(() => expect(list.result.current.isReady).toBe(true));
  expect(usage()).toBe('ADDITIONAL_ORDER');
});

it('sends the last tap to the old cart before another one replaces it', async () => {
  const { store, usage, open } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  const list = open();
  await waitFor(() => expect(list.result.current.isReady).toBe(true));
  const goals: unknown[] = [];
  const tap = () => scheduleAfterTap(() => goals.push(usage()), 10_000);
  tap();
  list.unmount();
  await isStandard(usage);
  tap();
  await openExpressCart();
  expect([...goals, usage()]).toEqual(['ADDITIONAL_ORDER', 'STANDARD', 'EXPRESS']);
});

it('gives the usual cart to a page that covers the list, but not to its checkout', async () => {
  const { store, usage } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  const List = () => String(useAdditionalCart(ORDER).isReady);
  const { container } = render(
    <Provider store={store}>
      <Screens of={{ AdditionalProductList: List, Checkout: null, NotifyMe: null }} />
    </Provider>,
  );
  const isOpen = () => waitFor(() => expect([container.textContent, usage()]).toEqual(['true', 'ADDITIONAL_ORDER']));
  await isOpen();
  act(() => NavigationService.navigate('Checkout'));
  act(() => NavigationService.navigate('NotifyMe'));
  await shop.rest();
  await isOpen();

  act(() => NavigationService.popTo('AdditionalProductList', { orderCode: ORDER }));
  act(() => NavigationService.navigate('NotifyMe'));
  await isStandard(usage);
  act(() => NavigationService.goBack());
  await isOpen();
});

it('does not clear the cart when another page covers a usual checkout', async () => {
  const { store, cart } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  const Checkout = () => String(useAdditionalCart().isReady);
  render(
    <Provider store={store}>
      <Screens of={{ Checkout, CheckoutPaymentGateway: null }} />
    </Provider>,
  );
  await shop.rest();
  // The next cart has not loaded yet.
  store.dispatch(CartActions.resetCartInfo());
  store.dispatch(CartActions.setBillingAddress({ id: '1' }));
  act(() => NavigationService.navigate('CheckoutPaymentGateway'));
  await shop.rest();
  expect(cart().billingAddress).toEqual({ id: '1' });
});

it('opens a new cart if the one on screen has been ordered in another tab', async () => {
  const { store, usage } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  const List = () => String(useAdditionalCart(ORDER).isReady);
  const { container } = render(
    <Provider store={store}>
      <Screens of={{ AdditionalProductList: List }} />
    </Provider>,
  );
  const isOpen = () => waitFor(() => expect([container.textContent, usage()]).toEqual(['true', 'ADDITIONAL_ORDER']));
  await isOpen();
  shop.failure = 'code=E111033&path=/mini&times=1';
  store.dispatch(CartActions.getCartMini());
  await isStandard(usage);
  await isOpen();
});
