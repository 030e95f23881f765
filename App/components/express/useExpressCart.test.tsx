import { act, cleanup, render, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import AccountActions from '@/store/account/slice';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import { AppFrame } from '../../../tests/AppFrame';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { bringExpressCartBack, openExpressCart } from './useExpressCart';
import { withExpressCart } from './withExpressCart';

const shop = openSandbox();
afterEach(cleanup);

const Products = withExpressCart(() => <p>Milk</p>);

/** A member looks at express products, then at the usual cart above them, and comes back. */
async function comeBack(failure = '') {
  const { store, cart } = await goShopping(shop, { isMember: true });
  store.dispatch(AccountActions.setAccountInitFinished());
  await openExpressCart();
  render(
    <AppFrame store={store}>
      <Screens of={{ ExpressProductListScreen: Products, Cart: null }} />
    </AppFrame>,
  );
  act(() => NavigationService.push('Cart'));
  await act(() => dispatchAsync((onFinally) => CartActions.getLatestCart({ cartUsages: 'STANDARD', onFinally })));
  expect(cart().currentCart.cartUsage).toBe('STANDARD');
  shop.failure = failure;
  act(() => NavigationService.goBack());
  return cart;
}

it('has the express cart again when the shopper comes back from the usual one', async () => {
  const cart = await comeBack();
  await waitFor(() => expect(cart().currentCart.cartUsage).toBe('EXPRESS'));
  expect(screen.getByText('Milk')).toBeInTheDocument();
});

it('sells nothing while the express cart is not available', async () => {
  await comeBack('status=500&path=/carts');
  expect(await screen.findByRole('button', { name: /Try again/ })).toBeInTheDocument();
  expect(screen.queryByText('Milk')).toBeNull();
});

it('has it again also when the usual cart comes while the express one is asked for', async () => {
  const { store, cart } = await goShopping(shop, { isMember: true });
  const usual = cart().currentCart;
  await openExpressCart();
  const early = openExpressCart().catch(() => undefined);
  store.dispatch(CartActions.setCurrentCart(usual));
  expect(await bringExpressCartBack(() => true)).toBe(true);
  await early;
  expect(cart().currentCart.cartUsage).toBe('EXPRESS');
});
