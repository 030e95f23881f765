import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { DeviceStore } from '@/platform/storage';
import { UserApi } from '@/services/account/UserApi';
import { OathTokenRequestParams } from '@/services/authorization/tokenRequests';
import { CartApi } from '@/services/cart/CartApi';
import { store } from '@/store';
import { openSandbox } from '../../../tests/sandbox';
import BaseActions from '../base/slice';
import CartActions from './slice';

const shop = openSandbox();
const cart = () => store.getState().cart;

const MILK = '301000';
const load = (options = {}) =>
  new Promise((resolve, reject) =>
    store.dispatch(CartActions.getLatestCart({ ...options, onSuccess: resolve, onFailure: reject })),
  );

it('smoke', async () => {
  store.dispatch(CartActions.recoverCart());
  await vi.waitFor(() => expect(cart().currentCart.code).toBeDefined());
  console.log(cart().currentCart, await DeviceStore.getItem('AnonymousGUID'));
  const r = await CartApi.addToCart('anonymous', cart().currentCart.guid ?? '', {
    itemCode: 'BP_' + MILK,
    quantity: 2,
  });
  console.log(r);
  await load();
  console.log(cart().itemCodeToQuantityMap, cart().currentCart.totalPrice);
});
