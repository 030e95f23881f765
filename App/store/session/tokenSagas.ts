import { call, put, spawn, take } from 'typed-redux-saga';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { reportLogin } from '@/analytics/reportLogin';
import { Loading } from '@/components/loading/Loading';
import { ifStillOnScreen, NavigationService } from '@/navigation/NavigationService';
import type { Tokens } from '@/services/account/records';
import { fetchGetVeltraToken } from '@/services/account/session';
import { UserApi } from '@/services/account/UserApi';
import { AuthorizationServerApi } from '@/services/authorization/AuthorizationServerApi';
import { getK7AuthorizationTokens, isK7PlatformUpgradeEnabled } from '@/services/authorization/login';
import { loginErrorOf, requireAccessToken, isLoginRefusal } from '@/services/authorization/refusals';
import { K7OathTokenRequestParams, OathTokenRequestParams } from '@/services/authorization/tokenRequests';
import { setToken, token as legacyToken } from '@/services/http/settings';
import { decryptToken } from '@/utils/CryptoUtils';
import AccountActions from '../account/slice';
import AppStore from '../AppStore';
import { showFailure } from '../base/showFailure';
import BaseActions, { BaseTypes, type OnLoginError, type OnLoginSuccess } from '../base/slice';
import { toUserFacingError } from '../outcomes';
import type { Workers } from '../watch';
import { removeFromDevice } from './guestSagas';
import { getUserAllInfo } from './loginSagas';
import { logout } from './logoutSagas';

const baseState = () => AppStore.getState().base;
const requestK7Tokens = async (body: Readonly<Record<string, string>>) =>
  (await AuthorizationServerApi.getAuthorizationTokens(body)).data;

interface Callbacks {
  onLoginSuccess?: OnLoginSuccess;
  onLoginError?: OnLoginError;
}

/** Passes the tokens, or the reason why there are none, to the login that requested them. Stores nothing. */
function* signIn(requestTokens: () => Promise<Tokens>, { onLoginSuccess, onLoginError }: Callbacks) {
  let tokens: Tokens;
  try {
    tokens = requireAccessToken(yield* call(requestTokens));
  } catch (error) {
    FAEventLogger.sendCustomerLoginFailEventLog();
    const description = loginErrorOf(error);
    onLoginError?.(description, description ? [description.replace(/^[^|]*\|?/, '')] : []);
    return;
  }
  onLoginSuccess?.(tokens);
}

const getAuthorizationTokens = (username: string, password: string) =>
  UserApi.postGetOAuthToken(OathTokenRequestParams.password(username, password));

export function* postGetTokenByUsernameAndPassword({
  params: { username, password },
  ...callbacks
}: { params: { username: string; password: string } } & Callbacks) {
  yield* signIn(
    () =>
      isK7PlatformUpgradeEnabled()
        ? getK7AuthorizationTokens({ username, password })
        : getAuthorizationTokens(username, password),
    callbacks,
  );
}

/** Logs in a member who has opened a link of the loyalty programme. */
export function* postGetTokenByAuthId({
  params: { memberId, authId },
  ...callbacks
}: { params: { memberId: string; authId: string } } & Callbacks) {
  try {
    yield* signIn(
      () =>
        isK7PlatformUpgradeEnabled()
          ? requestK7Tokens(K7OathTokenRequestParams.authId(memberId, authId))
          : UserApi.postGetOAuthToken(OathTokenRequestParams.authId(memberId, authId)),
      callbacks,
    );
  } finally {
    yield* put(AccountActions.setIsSsoLoginInProgress(false));
  }
}

/** Completes the first sign-in after its form has been submitted. */
export function* ssoTokenFirstSignin({ loginToken }: { loginToken: string }) {
  Loading.show(true, true);
  const goHomeIfHere = ifStillOnScreen(NavigationService.popToHomeTab);
  try {
    const tokens = requireAccessToken(yield* call(UserApi.ssoTokenFirstSignin, loginToken));
    yield* put(BaseActions.setTokens(tokens));
    yield* getUserAllInfo({ data: { isSave: true } });
    // The profile could not be loaded.
    if (!baseState().isLogin) throw { message: '' };
    reportLogin();
    goHomeIfHere();
  } catch (error) {
    showFailure(toUserFacingError(error));
  } finally {
    Loading.hidden();
  }
}

/** Logs out the current member so that another one, who has opened a link, can be logged in. */
export function* watchSsoLogout({ onSuccess, onFailure }: { onSuccess: () => void; onFailure: () => void }) {
  if (!AppStore.getState().account.isAccountInit) yield* take(BaseTypes.ENABLE_SSO_LOGOUT);
  yield* logout({ deviceId: baseState().deviceId, comeFrom: 'ssoLogin' });
  if (baseState().isLogin) onFailure();
  else onSuccess();
}

/**
 * Exchanges the token that an older version of the app has left on the device. Retried at each start until a server
 * answers.
 */
export function* postGetTokenByXToken() {
  const { tokens: storedTokens } = baseState();
  const { xToken = '' } = legacyToken;
  try {
    const tokens = requireAccessToken(yield* call(UserApi.postGetOAuthToken, OathTokenRequestParams.xToken(xToken)));
    // Tokens that were stored during this request are newer, here and below.
    if (baseState().tokens === storedTokens) {
      const accessToken = tokens.access_token;
      yield* put(BaseActions.setTokens(tokens));
      yield* getUserAllInfo({ data: { isSave: true } });
      yield* postGetVeltraToken(accessToken);
    }
  } catch (error) {
    if (!isLoginRefusal(error)) return;
    if (baseState().tokens === storedTokens) yield* logout({ deviceId: 'tokenExpire' });
  }
  setToken(undefined, false);
  yield* removeFromDevice('token', 'token_encrypted', 'token_key');
}

/** Exchanges the stored tokens for those of the newer authorization server. Retried until that server answers. */
export function* upgradeK7AuthorizationToken() {
  const { tokens, profileInfo } = baseState();
  try {
    if (tokens) yield* exchangeTokens(tokens);
  } catch (error) {
    FAEventLogger.sendSAPApiFailureEventLog(
      profileInfo?.loyaltyInformation?.memberNumber,
      'base-sagas.upgradeK7AuthorizationToken',
    );
    if (!isLoginRefusal(error)) return;
    if (baseState().tokens === tokens) yield* logout({ deviceId: 'tokenExpire' });
  }
  yield* put(BaseActions.setDidAutoUpgradeK7AuthorizationToken());
}

function* exchangeTokens(storedTokens: Tokens) {
  const refreshToken = decryptToken(storedTokens.refresh_token, storedTokens.refresh_token_iv);
  if (!refreshToken) {
    yield* logout({ deviceId: 'tokenExpire' });
    return;
  }
  const tokens = requireAccessToken(yield* call(requestK7Tokens, K7OathTokenRequestParams.xToken(refreshToken)));
  if (baseState().tokens !== storedTokens) return;
  const accessToken = tokens.access_token;
  yield* put(BaseActions.setTokens(tokens));
  yield* postGetVeltraToken(accessToken);
}

/** Requests the member's recommendation ID in the background, so that no login or start waits for it. */
export function* postGetVeltraToken(accessToken: string) {
  yield* spawn(fetchGetVeltraToken, accessToken);
}

export const workers = {
  postGetTokenByUsernameAndPassword,
  postGetTokenByAuthId,
  ssoTokenFirstSignin,
  watchSsoLogout,
} satisfies Workers<typeof BaseActions>;
