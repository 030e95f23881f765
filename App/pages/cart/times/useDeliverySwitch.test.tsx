import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { goShopping } from '../../../../tests/shopper';
import { useDeliverySwitch } from './useDeliverySwitch';

const shop = openSandbox();
const Screen = ({ children }: PropsWithChildren) => <Screens of={{ Cart: () => children, Delivery: null }} />;

it('switches between home delivery and collection with one tap, and shows an error when that fails', async () => {
  const { dispatch, cart, said, overlay } = await goShopping(shop, { isMember: true });
  dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_CART_HEADER_BUTTON_AUTO_SELECT_ADDRESS: true } }));
  const refresh = vi.fn();
  const { result } = renderHook(() => useDeliverySwitch(refresh), { wrapper: Screen });
  const comes = () => cart().currentCart.deliveryMode?.type;
  const change = async () => {
    act(() => result.current());
    await act(() => shop.rest());
  };
  for (const [before, after] of [
    ['HOME', 'PICKUP'],
    ['PICKUP', 'HOME'],
  ]) {
    shop.failure = 'status=500&path=/deliverymode';
    await change();
    expect(comes()).toContain(before);
    shop.failure = '';
    await change();
    expect(comes()).toContain(after);
  }
  expect([said.length, refresh.mock.calls.length]).toEqual([2, 4]);
  // A shopper who meanwhile opens the list of destinations chooses one there.
  shop.failure = 'delay=100&path=/preferredDelivery';
  act(() => result.current());
  // Until then, the checkout button would order for the previous destination.
  expect(overlay.isOpen).toBe(true);
  act(() => NavigationService.push('Delivery'));
  await act(() => shop.rest());
  expect(comes()).toBe('HOME');
});

it('switches a cart that has no delivery method yet, and is shown as home delivery, to collection', async () => {
  const { dispatch, cart } = await goShopping(shop, { isMember: true });
  dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_CART_HEADER_BUTTON_AUTO_SELECT_ADDRESS: true } }));
  dispatch(CartActions.setCurrentCart({ ...cart().currentCart, deliveryMode: undefined }));
  const { result } = renderHook(() => useDeliverySwitch(vi.fn()), { wrapper: Screen });
  act(() => result.current());
  await act(() => shop.rest());
  expect(cart().currentCart.deliveryMode?.type).toContain('PICKUP');
});
