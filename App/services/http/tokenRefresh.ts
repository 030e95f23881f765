import {
  fetchGetVeltraToken,
  refreshInvalidAuthorizationTokens,
  showForceLogoutPopup,
} from '@/services/account/session';
import type { Tokens } from '@/services/account/records';
import { isK7PlatformUpgradeEnabled } from '@/services/authorization/login';
import { OAuthClientConfig } from '@/services/authorization/tokenRequests';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { decryptToken } from '@/utils/CryptoUtils';
import { http } from './ApiClient';
import { memberNumberOf } from './headers';
import type { ApiRequest } from './options';
import { reports } from './reports';

const base = () => AppStore.getState().base;

/** Puts new tokens into the store, unless a login or logout has changed them in the meantime. */
function storeTokens(next: Tokens | undefined, refreshed: Tokens | undefined): Tokens {
  if (base().tokens !== refreshed) throw new Error('The session has changed during the refresh');
  AppStore.dispatch(BaseActions.setTokens(next));
  return next ?? {};
}

/** New tokens for the member. A refusal ends the login; a call without an answer changes nothing. */
export async function refreshTokenRequest(): Promise<Tokens> {
  const { tokens, isLogin, profileInfo } = base();
  // A guest owns nothing but the cart, and there is nobody to log out.
  if (!isLogin)
    return storeTokens(isK7PlatformUpgradeEnabled() ? undefined : await refreshInvalidAuthorizationTokens(), tokens);

  const refreshToken = decryptToken(tokens?.refresh_token, tokens?.refresh_token_iv);
  if (!refreshToken) {
    reports.event('REFRESH_TOKEN_MISSING', {
      message: 'Refresh token is missing',
      client_id: OAuthClientConfig.CLIENT_ID,
      memberNumber: memberNumberOf(profileInfo),
    });
    throw new Error('RefreshTokenRequest Error: invalid refresh token');
  }
  const next = await refreshInvalidAuthorizationTokens(refreshToken);
  if (next) {
    if (next.access_token) void fetchGetVeltraToken(next.access_token);
    return storeTokens(next, tokens);
  }

  const error = new Error('refreshTokenRequest fetchRefreshTokens failed');
  showForceLogoutPopup();
  reports.exception('RefreshToken error', error);
  reports.event('FORCED_LOGOUT', { error: error.message });
  throw error;
}

let refreshing: Promise<Tokens> | undefined;
/** What the last refresh replaced and by what, for the calls whose refusal arrives after it. */
let renewed: { expired?: string; tokens?: Tokens } = {};

const authorizationOf = ({ headers }: ApiRequest) => String(headers.get('Authorization') ?? '');

const replayRequest = (request: ApiRequest, { access_token, access_token_iv }: Tokens) => {
  const accessToken = decryptToken(access_token, access_token_iv);
  if (accessToken) request.headers.set('Authorization', `bearer ${accessToken}`);
  else request.headers.delete('Authorization');
  return http.request<unknown>({ ...request, isTokenRetryReplay: true });
};

/**
 * Settles a call that the commerce platform answered with 401: whatever number of calls meet the expired token, it is
 * refreshed once, and all of them are sent again in their order. `failure` is what such a call fails with otherwise.
 */
export async function refreshAndReplay(request: ApiRequest, failure: object): Promise<unknown> {
  const { tokens, isLogin, session } = base();
  if (renewed.expired && renewed.expired === authorizationOf(request) && renewed.tokens === tokens) {
    request._queued = true;
    return replayRequest(request, tokens ?? {});
  }
  if (!tokens) throw { error: 'State (tokens) is undefined' };
  if (isLogin && session?.isSave === false) {
    AppStore.dispatch(BaseActions.logout('tokenExpire'));
    throw failure;
  }
  if (request._retry || request._queued) throw failure;
  if (refreshing) {
    request._queued = true;
    return replayRequest(
      request,
      await refreshing.catch(() => {
        throw failure;
      }),
    );
  }
  if (AppStore.getState().account.isSsoLoginInProgress) throw 'SsoLoginInProgress';
  request._retry = true;
  const expired = authorizationOf(request);
  refreshing = refreshTokenRequest()
    .then((next) => {
      renewed = { expired, tokens: base().tokens };
      return next;
    })
    .finally(() => (refreshing = undefined));
  return replayRequest(request, await refreshing);
}
