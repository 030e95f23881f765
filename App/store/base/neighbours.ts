import { call, put } from 'typed-redux-saga';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { DeviceStore } from '@/platform/storage';
import { CmsApi } from '@/services/home/CmsApi';
import { ApiClient } from '@/services/http/ApiClient';
import { setErrorMessageList } from '@/services/http/errorMessages';
import { memberHeaders } from '@/services/http/headers';
import AppStore from '../AppStore';
import CartActions from '../cart/slice';
import { quietly } from './quietly';
import { userId } from './slice';

// What the session workers need of features that are still being built. Each of these goes when its feature has its own.

export type Cart = Parameters<typeof CartActions.setCurrentCart>[0];

const carts = (user: string) => `${EnvConfig.HybrisK7Schema}/users/${user}/carts`;
const post = (path: string, data: object) => ApiClient.json<Cart>(path, { params: { $config: { data } } });

export const CartApi = {
  getLatestCart: (user: string, params: { fields: 'FULL' }) =>
    ApiClient.get<{ carts?: readonly Cart[] }>(carts(user), { params }),
  createCart: (user: string) => post(carts(user), {}),
  getAnonymousGUID: (user: string, lang: string) => post(carts(user), { lang }),
  mergeCart: (user: string, toGuid: string, fromGuid: string, { lang }: { lang: string }) =>
    post(`${carts(user)}/merge`, { toGuid, fromGuid, lang }),
};

export const isHD = ({ deliveryMode }: Cart) => {
  const { type = '' } = (deliveryMode ?? {}) as { type?: string };
  return !/pickup|express/i.test(type);
};

export const createCart = quietly(function* () {
  const cart = yield* call(CartApi.createCart, userId(AppStore.getState()));
  if (!cart.guid) return undefined;
  yield* put(CartActions.setCurrentCart(cart));
  return cart;
});

/** A new guest's cart, which the device remembers by its GUID. */
export const getAnonymousGUID = quietly(function* () {
  const lang = I18n.currentLanguage() === 'en' ? 'en_hk' : 'zh_hk';
  const cart = yield* call(CartApi.getAnonymousGUID, userId(AppStore.getState()), lang);
  if (!cart.guid) return;
  yield* put(CartActions.setCurrentCart(cart));
  yield* put(CartActions.setAnonymousGUID(cart.guid));
  yield* call(() => DeviceStore.setItem('AnonymousGUID', JSON.stringify(cart.guid)));
});

/** The start-up's own worker will sort the messages into the store as well. */
export const getErrorMessageList = quietly(function* () {
  const { data } = yield* call(CmsApi.getErrorMessageList);
  setErrorMessageList(data.data ?? []);
});

/** Says who the member is to those calls of the app's back end that act for one. */
export function getSessionTokenHeader(): Readonly<Record<string, string>> {
  const headers = memberHeaders();
  return Object.keys(headers).length ? headers : { X_APP_NAME: 'LMT HK' };
}
