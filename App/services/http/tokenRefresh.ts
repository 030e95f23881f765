import {
  fetchGetVeltraToken,
  refreshInvalidAuthorizationTokens,
  showForceLogoutPopup,
} from '@/services/account/session';
import { otherTabs } from '@/platform/otherTabs';
import type { Tokens } from '@/services/account/records';
import { isK7PlatformUpgradeEnabled } from '@/services/authorization/login';
import { OAuthClientConfig } from '@/services/authorization/tokenRequests';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { decryptToken } from '@/utils/CryptoUtils';
import { http } from './ApiClient';
import { memberNumberOf, shopper } from './headers';
import type { ApiRequest } from './options';
import { reports } from './reports';

const base = () => AppStore.getState().base;

/** Puts new tokens into the store. A shopper who has got others in the meantime goes on with those. */
function storeTokens(next: Tokens | undefined, refreshed: Tokens | undefined, owner: string): Tokens {
  if (shopper() !== owner) throw new Error('The session has changed during the refresh');
  if (base().tokens === refreshed) AppStore.dispatch(BaseActions.setTokens(next));
  return base().tokens ?? {};
}

/** New tokens for the member. A refusal ends the login; a call without an answer changes nothing. */
export async function refreshTokenRequest(): Promise<Tokens> {
  const { tokens, isLogin, profileInfo } = base();
  const owner = shopper();
  // A guest cannot be logged out.
  if (!isLogin)
    return storeTokens(
      isK7PlatformUpgradeEnabled() ? undefined : await refreshInvalidAuthorizationTokens(),
      tokens,
      owner,
    );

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
  if (next) void fetchGetVeltraToken(next.access_token);
  if (next || base().tokens !== tokens) return storeTokens(next, tokens, owner);

  const error = new Error('refreshTokenRequest fetchRefreshTokens failed');
  showForceLogoutPopup();
  reports.exception('RefreshToken error', error);
  reports.event('FORCED_LOGOUT', { error: error.message });
  throw error;
}

/** A refresh token may serve only once, so the tabs of a browser take turns and share what the first one gets. */
const refreshInTurn = () =>
  otherTabs.inTurn('tokens', async () => {
    const { tokens } = base();
    await otherTabs.agree();
    if (base().tokens !== tokens) return base().tokens ?? {};
    try {
      return await refreshTokenRequest();
    } finally {
      await otherTabs.agree();
    }
  });

let refreshing: Promise<Tokens> | undefined;

const plain = ({ access_token, access_token_iv }: Tokens = {}) => decryptToken(access_token, access_token_iv);
const sentToken = ({ headers }: ApiRequest) => /^\S+ (.+)/.exec(String(headers.get('Authorization') ?? ''))?.[1];

const replayRequest = (request: ApiRequest, tokens?: Tokens) => {
  const accessToken = plain(tokens);
  if (accessToken) request.headers.set('Authorization', `bearer ${accessToken}`);
  else request.headers.delete('Authorization');
  const replay: ApiRequest = { ...request, isTokenRetryReplay: true };
  return http.request<unknown>(replay);
};

/**
 * Settles a call that the commerce platform answered with 401: however many calls meet the expired token, it is
 * refreshed once, and all of them are sent again in their order. `failure` is what such a call fails with otherwise.
 */
export async function refreshAndReplay(request: ApiRequest, failure: object): Promise<unknown> {
  // After a login or logout the refusal no longer concerns the present shopper.
  if (request._retry || request.shopper !== shopper()) throw failure;
  request._retry = true;
  const { tokens, isLogin, session } = base();
  // The refusal has come late: there is another token by now.
  if (sentToken(request) !== plain(tokens)) return replayRequest(request, tokens);
  if (!tokens) throw { error: 'State (tokens) is undefined' };
  if (isLogin && session?.isSave === false) {
    AppStore.dispatch(BaseActions.logout('tokenExpire'));
    throw failure;
  }
  if (!refreshing && AppStore.getState().account.isSsoLoginInProgress) throw 'SsoLoginInProgress';
  refreshing ??= refreshInTurn().finally(() => (refreshing = undefined));
  const renewed = await refreshing.catch((error: unknown) => {
    // Some callers show what a call has failed with.
    throw error instanceof Error ? failure : error;
  });
  return replayRequest(request, renewed);
}
