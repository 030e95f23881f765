import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { openExpressCart } from '@/components/express/useExpressCart';
import AccountActions from '@/store/account/slice';
import CartActions from '@/store/cart/slice';
import { afterTap } from '@/utils/lastTaps';
import { openSandbox } from '../../../tests/sandbox';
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

it('has a cart of its own until the last screen is left, and waits for the start of the app', async () => {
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

it('does not leave its cart with a shopper who has left before it came, or while the shop is out of reach', async () => {
  const { store, usage, open } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  shop.failure = 'delay=20&path=/carts';
  open().unmount();
  // It still arrives, and is replaced by the usual one.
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

it('asks for the order again on the next screen when it could not be loaded before', async () => {
  const { store, open } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  shop.failure = 'status=500&path=/orders/';
  const list = open();
  await waitFor(() => expect(list.result.current).toMatchObject({ isReady: true, order: undefined }));
  shop.failure = '';
  const checkout = open();
  await waitFor(() => expect(checkout.result.current.order).toMatchObject({ code: ORDER }));
});

it('can be retried by the shopper when it could not be opened', async () => {
  const { store, said, open } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  shop.failure = 'status=500&path=/carts&times=1';
  const list = open();
  await waitFor(() => expect(list.result.current.isReady).toBe(true));
  expect(said).toEqual(['Something went wrong. Please try again.']);
});

it('never adds for one order what is chosen for another that a link has opened above it', async () => {
  const { store, open } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  const list = open();
  await waitFor(() => expect(list.result.current.isReady).toBe(true));
  const other = open('ZUVAR2');
  expect(other.result.current.isReady).toBe(false);
  await waitFor(() => expect(shop.requests.at(-1)?.url).toMatch(/order\/ZUVAR2/));
});

it('wins over the usual cart that a login loads at the same time', async () => {
  const { dispatch, usage, open } = await start();
  dispatch(AccountActions.setAccountInitFinished());
  dispatch(CartActions.resetCartInfo());
  dispatch(CartActions.getLatestCart());
  const list = open();
  await waitFor(() => expect(list.result.current.isReady).toBe(true));
  expect(usage()).toBe('ADDITIONAL_ORDER');
});

it('still gets the last tap before going back, and so does each cart that is replaced by another', async () => {
  const { store, usage, open } = await start();
  store.dispatch(AccountActions.setAccountInitFinished());
  const list = open();
  await waitFor(() => expect(list.result.current.isReady).toBe(true));
  const goals: unknown[] = [];
  const tap = () => afterTap(() => goals.push(usage()), 10_000);
  tap();
  list.unmount();
  await isStandard(usage);
  tap();
  await openExpressCart();
  expect([...goals, usage()]).toEqual(['ADDITIONAL_ORDER', 'STANDARD', 'EXPRESS']);
});
