import { alertError } from '@/components/popup/alerts';
import { captureOverlays } from '@/components/popup/overlayList';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { currentRouteWithUrlParams } from '@/navigation/AppRouterIntercepts';
import { isScreenOpen, NavigationService } from '@/navigation/NavigationService';
import { AuthorizationServerApi } from '@/services/authorization/AuthorizationServerApi';
import { requireAccessToken, isLoginRefusal } from '@/services/authorization/refusals';
import { K7OathTokenRequestParams, OathTokenRequestParams } from '@/services/authorization/tokenRequests';
import { getBuConfigFromCms } from '@/services/base/getBuConfigFromCms';
import { httpReporters } from '@/services/http/httpReporters';
import { onBuConfigChanged, setAndroidUserAgent } from '@/services/http/settings';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { decryptToken } from '@/utils/CryptoUtils';
import type { Tokens } from './records';
import { UserApi } from './UserApi';

/** Only a refusal means that the token is invalid; after a network error it may still be valid. */
const ignoreRefusal = (error: unknown) => {
  if (isLoginRefusal(error)) return undefined;
  throw error;
};

const requestK7Tokens = async (body: Readonly<Record<string, string>>) =>
  requireAccessToken((await AuthorizationServerApi.getAuthorizationTokens(body)).data);

async function fetchRefreshTokens(refreshToken: string) {
  if (FeatureFlags.enableK7Upgrade()) return requestK7Tokens(K7OathTokenRequestParams.refreshToken(refreshToken));
  const body = refreshToken
    ? OathTokenRequestParams.refreshToken(refreshToken)
    : OathTokenRequestParams.clientCredential();
  return requireAccessToken(await UserApi.postGetOAuthToken(body));
}

/** Exchanges tokens of the older generation for newer ones, once per installation. */
async function fetchUpgradeK7AuthorizationTokens(refreshToken: string) {
  const { dispatch, getState } = AppStore;
  if (getState().base.didAutoUpgradeK7AuthorizationToken) return undefined;
  const buConfig = await getBuConfigFromCms();
  if (!buConfig || !Object.keys(buConfig).length) return undefined;
  onBuConfigChanged(buConfig);
  setAndroidUserAgent();
  dispatch(BaseActions.getBuConfigFromCmsSuccess(buConfig));
  if (!FeatureFlags.enableK7Upgrade()) return undefined;
  const tokens = await requestK7Tokens(K7OathTokenRequestParams.xToken(refreshToken)).catch((error: unknown) => {
    httpReporters.event('UPGRADE_FAILED', { source: 'LoginUtils.fetchUpgradeK7AuthorizationTokens' });
    return ignoreRefusal(error);
  });
  dispatch(BaseActions.setDidAutoUpgradeK7AuthorizationToken());
  return tokens;
}

/**
 * Returns new tokens for an expired one, or undefined if the server refuses. Throws if the server can't be reached; the
 * old tokens then remain valid.
 */
export async function refreshInvalidAuthorizationTokens(refreshToken = '') {
  const tokens = await fetchRefreshTokens(refreshToken).catch(ignoreRefusal);
  if (!refreshToken) return tokens;
  if (!tokens) return fetchUpgradeK7AuthorizationTokens(refreshToken);
  // The server issues a new refresh token only if the old one is no longer valid.
  tokens.refresh_token ||= refreshToken;
  return tokens;
}

/** Fetches the member's ID for the recommendation service. */
export async function fetchGetVeltraToken(accessToken: string) {
  const answer = await UserApi.getVeltraToken(accessToken).catch(() => undefined);
  const { tokens } = AppStore.getState().base;
  // The member may have logged out in the meantime.
  const isCurrent = decryptToken(tokens?.access_token, tokens?.access_token_iv) === accessToken;
  if (answer?.hashedId && isCurrent) AppStore.dispatch(BaseActions.setVeltraToken(answer.hashedId));
}

export function showSessionExpired({ isFirstLogin = false } = {}) {
  // Closes the member's open overlays: a guest can't answer them, and they would cover the login page.
  const closeOldOverlays = captureOverlays();
  alertError({
    title: I18n.t('session_expired_title'),
    content: I18n.t('session_expired_content'),
    tokenExp: true,
    confirmButton() {
      closeOldOverlays();
      if (isFirstLogin) {
        // The login page is usually still open below the form, and knows where the customer wanted to go.
        NavigationService.popTo('Login');
        return;
      }
      const page = currentRouteWithUrlParams();
      // After the login the usual cart is current, so the checkout would show that one.
      const isOfExpress = page?.name.startsWith('Checkout') && !page.params.orderCode && isScreenOpen('ExpressTabs');
      NavigationService.jump({ name: 'Tab' }, { name: 'Login', params: isOfExpress ? { name: 'ExpressCart' } : page });
    },
  });
}

let endedTokens: Tokens | undefined;
/**
 * Several requests can find that the login has expired. Each logout would create another guest cart, so only one runs.
 */
export function showForceLogoutPopup() {
  const { isLogin, tokens } = AppStore.getState().base;
  if (isLogin && tokens && tokens === endedTokens) return;
  endedTokens = tokens;
  AppStore.dispatch(BaseActions.logout('tokenExpire'));
  if (isLogin) showSessionExpired();
}
