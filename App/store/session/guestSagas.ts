import { call, put } from 'typed-redux-saga';
import { anyalytics } from '@/analytics/legacy/anyalytics';
import { inLanguage, LANG } from '@/i18n';
import { deleteDocuments } from '@/platform/documents';
import { DeviceStore } from '@/platform/storage';
import { UserApi } from '@/services/account/UserApi';
import { isK7PlatformUpgradeEnabled } from '@/services/authorization/login';
import { requireAccessToken } from '@/services/authorization/refusals';
import { OathTokenRequestParams } from '@/services/authorization/tokenRequests';
import { clearCookie, clearHybrisCookie } from '@/services/http/CookieStore';
import { setAppLang } from '@/services/http/language';
import { setToken } from '@/services/http/settings';
import { MemberStore } from '@/utils/MemberStore';
import AppStore from '../AppStore';
import { ignoringErrors } from '../base/ignoringErrors';
import BaseActions from '../base/slice';
import { ensureCart } from '../cart/changing/changes';
import { getAnonymousGUID } from '../cart/loading/loading';
import { readGuestCartId } from '../cart/loading/ownCart';
import CustomModuleActions from '../home/slice';
import type { Workers } from '../watch';
import { clearUserIdentifier } from './reports';

/** Requests a guest's token, which never replaces a member's, or one that was stored meanwhile. */
export const postGetTokenByAnonymous = ignoringErrors(function* () {
  const { tokens: before } = AppStore.getState().base;
  const tokens = requireAccessToken(yield* call(UserApi.postGetOAuthToken, OathTokenRequestParams.clientCredential()));
  const { tokens: now } = AppStore.getState().base;
  if (now === before && !now?.refresh_token) yield* put(BaseActions.setTokens(tokens));
});

export const removeFromDevice = ignoringErrors(function* (...keys: string[]) {
  yield* call(() => Promise.all(keys.map((key) => DeviceStore.removeItem(key))));
});

/** Removes the member's data from the app and from the device. */
export function* forgetMember() {
  yield* call(clearCookie);
  yield* call(clearHybrisCookie);
  yield* call(setAppLang, inLanguage(LANG));
  anyalytics.userPropertyFromLoginInfo(false, null);
  anyalytics.userPropertyFromProfile(null);
  clearUserIdentifier();
  // Tokens left by an older app version would log the member in again.
  setToken(undefined, false);
  yield* put(BaseActions.memberLeft());
  yield* put(BaseActions.registerDevice());
  yield* put(BaseActions.setShowModal(true));
  yield* put(BaseActions.setThirdtyModalCounter(true));
}

const memberLeft = ignoringErrors(() => call(() => Promise.all([MemberStore.clear(), deleteDocuments()])));

/** Loads what every guest needs: a token, a cart and the home page. */
export function* startAsGuest() {
  if (!isK7PlatformUpgradeEnabled()) yield* postGetTokenByAnonymous();
  // If the token was slow, the shopper may have logged in again. A new guest cart would replace the member's.
  if (!AppStore.getState().base.isLogin)
    // A guest cart that is still saved could not be merged by the login, so the guest keeps it.
    yield* (yield* call(readGuestCartId)) ? ignoringErrors(ensureCart)() : getAnonymousGUID();
  yield* put(CustomModuleActions.getCustomConfig('categoryHome', false));
}

export const workers = { memberLeft } satisfies Workers<typeof BaseActions>;
