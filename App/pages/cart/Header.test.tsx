import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import StoreActions from '@/store/delivery/storeSlice';
import { App, store } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import { Header, pageBeforeCart } from './Header';

const stack = (...names: string[]) => ['Tab', ...names, 'Cart'].map((name) => ({ name }));

it.each([
  ['the home page when there are only tabs below', stack(), undefined],
  ['a product', stack('ProductDetail'), { name: 'ProductDetail' }],
  ['the page before a login', stack('NewsIndex', 'Login', 'CF1_BIND_CARD'), { name: 'NewsIndex' }],
  ['the page before another cart', stack('ProductListing', 'Cart'), { name: 'ProductListing' }],
  ['no completed form', stack('ProductDetail', 'Delivery'), undefined],
  [
    'a brand page, which is notified',
    stack('PromotionBrand'),
    { name: 'PromotionBrand', params: { backFromCart: true } },
  ],
])('goes back to %s', (_, routes, page) => {
  expect(pageBeforeCart(routes)).toEqual(page);
});

describe('offers', () => {
  const to = { toWishListPage: vi.fn(), toBuyItAgainPage: vi.fn(), toEditPage: vi.fn() };
  const Blank = () => null;
  const open = (props: Parameters<typeof Header>[0]) =>
    render(
      <App>
        <Screens
          of={{ Cart: () => <Header canBack {...to} {...props} />, Login: Blank, Delivery: Blank }}
          params={{ cameFrom: 'PDP' }}
        />
      </App>,
    );
  const isAt = (route: object) =>
    waitFor(() => expect(NavigationService.navigationRef.getCurrentRoute()).toMatchObject(route));
  beforeEach(() => {
    vi.clearAllMocks();
    store.dispatch(BaseActions.setIsLogin(false));
    store.dispatch(StoreActions.setRegionFieldOption({}, { fieldOptions: [{ id: 'C', label: 'Central' }] }));
  });

  it.each([
    ['Buy it again', 'toBuyItAgainPage'],
    ['My List', 'toWishListPage'],
  ] as const)('a member "%s", and a guest after the login', async (name, page) => {
    open({ isShow: true, isShowBuyItAgain: true });
    expect(screen.queryByRole('button', { name: 'Edit' })).toBeNull();
    const press = () => fireEvent.click(screen.getByRole('button', { name }));
    press();
    await isAt({ name: 'Login', params: { name: 'Cart', page, params: { cameFrom: 'PDP' } } });
    expect(to[page]).not.toHaveBeenCalled();
    act(() => void store.dispatch(BaseActions.setIsLogin(true)));
    press();
    expect(to[page]).toHaveBeenCalledOnce();
  });

  it.each([
    ['Home delivery to Central', { deliveryMode: { type: 'HOME' }, selectedDistrict: 'C' }, false],
    [
      'Click & collect at Wan Chai',
      { deliveryMode: { type: 'PICKUP_IN_STORE' }, pickupStore: { address: { district: 'Wan Chai' } } },
      true,
    ],
    ['Home delivery', { deliveryMode: { type: 'HOME' }, selectedDistrict: '' }, false],
  ])('to change "%s"', async (name, cart, isCCMethod) => {
    store.dispatch(CartActions.setCurrentCart(cart));
    open({});
    fireEvent.click(screen.getByRole('button', { name }));
    await isAt({ name: 'Delivery', params: { comeFrom: 'cart', isCCMethod } });
  });
});
