import { act, cleanup, render, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import { batchAddProduct } from '@/components/cart/batchAddProduct';
import { NavigationService } from '@/navigation/NavigationService';
import { UserApi } from '@/services/account/UserApi';
import AccountActions from '@/store/account/slice';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { TestProviders } from '../../../tests/TestProviders';
import { restoreExpressCart, openExpressCart } from './useEnsureExpressCart';
import { withExpressCart } from './withExpressCart';

const shop = openSandbox();
afterEach(async () => {
  cleanup();
  // On a busy machine, the last test's requests would otherwise open an express cart in the next one's sandbox.
  await shop.rest();
});

const Products = withExpressCart(() => <p>Milk</p>);

/** A member opens express products, then the usual cart above them, and goes back. */
async function comeBack(failure = '') {
  const { store, cart } = await goShopping(shop, { isMember: true });
  store.dispatch(AccountActions.setAccountInitFinished());
  await openExpressCart();
  render(
    <TestProviders store={store}>
      <Screens of={{ ExpressProductListScreen: Products, Cart: null, Tab: null }} />
    </TestProviders>,
  );
  act(() => NavigationService.push('Cart'));
  await act(() => dispatchAsync((onFinally) => CartActions.getLatestCart({ cartUsages: 'STANDARD', onFinally })));
  expect(cart().currentCart.cartUsage).toBe('STANDARD');
  shop.failure = failure;
  act(() => NavigationService.goBack());
  return cart;
}

it('restores the express cart when the shopper returns from the usual one', async () => {
  const cart = await comeBack();
  await waitFor(() => expect(cart().currentCart.cartUsage).toBe('EXPRESS'));
  expect(screen.getByText('Milk')).toBeInTheDocument();
});

it('keeps the usual cart if a link leads to the usual tabs meanwhile', async () => {
  const cart = await comeBack('delay=200&path=/carts');
  act(() => NavigationService.popToHomeTab());
  await act(shop.rest);
  await waitFor(() => expect(cart().currentCart.cartUsage).toBe('STANDARD'));
});

it('keeps the usual cart if a link opens the usual tabs above the express shop meanwhile', async () => {
  const { cart } = await goShopping(shop, { isMember: true });
  render(<Screens of={{ ExpressTabs: null, Tab: null }} />);
  shop.failure = 'delay=100&path=/carts';
  const opening = openExpressCart();
  act(() => NavigationService.push('Tab'));
  await opening;
  await act(shop.rest);
  expect(cart().currentCart.cartUsage).toBe('STANDARD');
});

it('shows a retry instead of products while the express cart is not available', async () => {
  await comeBack('status=500&path=/carts');
  expect(await screen.findByRole('button', { name: /Try again/ })).toBeInTheDocument();
  expect(screen.queryByText('Milk')).toBeNull();
});

it.each([
  ['in the standard layout', false],
  ['grouped by delivery time', true],
])('asks for an address first if the express cart has none, with the usual cart %s', async (_, ENABLE_CCS_LAYOUT) => {
  const { store, changes } = await goShopping(shop, { isMember: true });
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_CCS_LAYOUT } }));
  await UserApi.deleteAddress({ id: '8800001' }, 'current');
  store.dispatch(AccountActions.setAccountInitFinished());
  render(
    <TestProviders store={store}>
      <Screens of={{ ExpressProductListScreen: Products, SelectAddress: () => <p>Addresses</p> }} />
    </TestProviders>,
  );
  await screen.findByText('Milk');
  await act(shop.rest);
  act(() => batchAddProduct({}, { itemCode: '301000', quantity: 1 }, { isImmediate: true }));
  expect(screen.getByText('Addresses')).toBeVisible();
  await act(shop.rest);
  expect((await changes()).map(([path]) => path)).not.toContain('POST /entries/batch');
});

it('restores it even if the usual cart arrives during the request', async () => {
  const { store, cart } = await goShopping(shop, { isMember: true });
  const usual = cart().currentCart;
  await openExpressCart();
  const early = openExpressCart().catch(() => undefined);
  store.dispatch(CartActions.setCurrentCart(usual));
  expect(await restoreExpressCart(() => true)).toBe(true);
  await early;
  expect(cart().currentCart.cartUsage).toBe('EXPRESS');
});

it('restores the usual cart when the shopper goes back from express products to a page of the usual shop', async () => {
  const { store, cart } = await goShopping(shop, { isMember: true });
  store.dispatch(AccountActions.setAccountInitFinished());
  render(
    <TestProviders store={store}>
      <Screens of={{ PromotionIndex: null, ExpressProductListScreen: Products }} />
    </TestProviders>,
  );
  act(() => NavigationService.push('ExpressProductListScreen'));
  await screen.findByText('Milk');
  act(() => NavigationService.goBack());
  await waitFor(() => expect(cart().currentCart.cartUsage).toBe('STANDARD'));
});
