import { call, put } from 'typed-redux-saga';
import { anyalytics } from '@/analytics/legacy/anyalytics';
import { inLanguage, LANG } from '@/i18n';
import { DeviceStore } from '@/platform/storage';
import { UserApi } from '@/services/account/UserApi';
import { isK7PlatformUpgradeEnabled } from '@/services/authorization/login';
import { granted } from '@/services/authorization/refusals';
import { OathTokenRequestParams } from '@/services/authorization/tokenRequests';
import { clearHybrisCookie } from '@/services/http/CookieStore';
import { setAppLang } from '@/services/http/language';
import AccountActions from '../account/slice';
import AppStore from '../AppStore';
import { openCart } from '../cart/changing/changes';
import { getAnonymousGUID, savedGuestCart } from '../cart/loading/loading';
import CartActions from '../cart/slice';
import VipActions from '../coupons/slice';
import CustomModuleActions from '../home/slice';
import NewsActions from '../news/slice';
import OrderActions from '../orders/slice';
import GoodsActions from '../product/slice';
import { quietly } from '../base/quietly';
import { clearUserIdentifier } from './reports';
import BaseActions from '../base/slice';

/** A token for somebody who is not logged in. It never takes the place of a member's. */
export const postGetTokenByAnonymous = quietly(function* () {
  const tokens = granted(yield* call(UserApi.postGetOAuthToken, OathTokenRequestParams.clientCredential()));
  if (!AppStore.getState().base.tokens?.refresh_token) yield* put(BaseActions.setTokens(tokens));
});

/** Leaves nothing of the member in the store. `resetAccount` is for every slice that remembers something of theirs. */
const forgotten = () => [
  BaseActions.setTokens(),
  BaseActions.setVeltraToken(),
  BaseActions.setProfileInfo({}),
  BaseActions.setIsLogin(false),
  BaseActions.registerDevice(),
  BaseActions.setMemberPointBalance(),
  CartActions.resetCartInfo(),
  AccountActions.resetAccount(),
  OrderActions.resetOrder(),
  AccountActions.setHasDefaultAddress(false),
  VipActions.getCouponListSuccess({ list: [] }),
  GoodsActions.updateSubscribeMap([]),
  NewsActions.resetNews(),
  AccountActions.setAddressList(null),
  CartActions.setAddItemCache({}),
  BaseActions.setThirdtyModalCounter(true),
];

export const removeFromDevice = quietly(function* (...keys: string[]) {
  yield* call(() => Promise.all(keys.map((key) => DeviceStore.removeItem(key))));
});

/** From here on the device knows no member any longer. */
export function* forgetMember() {
  yield* put(BaseActions.setShowModal(true));
  yield* call(clearHybrisCookie);
  yield* call(setAppLang, inLanguage(LANG));
  anyalytics.userPropertyFromLoginInfo(false, null);
  anyalytics.userPropertyFromProfile(null);
  clearUserIdentifier();
  for (const action of forgotten()) yield* put(action);
  yield* removeFromDevice('EXPRESS_DEFAULT_ADDRESS');
}

/** Gives whoever shops on without an account what every guest has: a token, a cart and the home page. */
export function* startAsGuest() {
  if (!isK7PlatformUpgradeEnabled()) yield* postGetTokenByAnonymous();
  // A cart that the login could not take along is still theirs.
  yield* (yield* call(savedGuestCart)) ? quietly(openCart)() : getAnonymousGUID();
  yield* put(CustomModuleActions.getCustomConfig('categoryHome', false));
}
