import { act, render } from '@testing-library/react';
import { expect, it } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { switchToExpressCart } from './switchToExpressCart';

const shop = openSandbox();

/** A product page with a link to the express shop. The kinds of carts that become current are recorded in `used`. */
async function start() {
  const { store, cart } = await goShopping(shop, { isMember: true });
  render(<Screens of={{ Tab: null, ProductDetail: null, ExpressIntroScreen: null, ExpressTabs: null }} />);
  act(() => NavigationService.navigate('ProductDetail', { itemCode: '301000' }));
  const used = new Set([cart().currentCart.cartUsage]);
  store.subscribe(() => void used.add(cart().currentCart.cartUsage));
  const enter = () => switchToExpressCart(() => NavigationService.navigate('ExpressTabs'));
  const usage = () => cart().currentCart.cartUsage;
  return { enter, used, usage };
}

it('does not give the express cart to a shopper who has gone back before everything else has loaded', async () => {
  const { enter, used } = await start();
  enter();
  act(() => NavigationService.goBack());
  await act(() => shop.rest());
  expect([...used]).toEqual(['STANDARD']);
});

it('opens the express shop with its cart for a shopper who has gone back and tried again', async () => {
  const { enter, usage } = await start();
  enter();
  act(() => NavigationService.goBack());
  enter();
  await act(() => shop.rest());
  expect([NavigationService.navigationRef.getCurrentRoute()?.name, usage()]).toEqual(['ExpressTabs', 'EXPRESS']);
});

it('restores the usual cart if entering from the introduction fails once the express cart has loaded', async () => {
  const { enter, used, usage } = await start();
  act(() => NavigationService.navigate('ExpressIntroScreen'));
  shop.failure = 'status=500&path=/deliverymode';
  enter();
  await act(() => shop.rest());
  expect([[...used], usage()]).toEqual([['STANDARD', 'EXPRESS'], 'STANDARD']);
});
