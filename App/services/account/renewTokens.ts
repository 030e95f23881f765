import { currentRoute } from '@/navigation/NavigationService';
import { otherTabs } from '@/platform/otherTabs';
import type { Tokens } from '@/services/account/records';
import { isK7PlatformUpgradeEnabled } from '@/services/authorization/login';
import { OAuthClientConfig } from '@/services/authorization/tokenRequests';
import { memberNumberOf, currentUserKey } from '@/services/http/headers';
import { httpReporters } from '@/services/http/httpReporters';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { LoginResultCodes } from '@/utils/account/LoginResultCodes';
import { decryptToken } from '@/utils/CryptoUtils';
import {
  fetchGetVeltraToken,
  refreshInvalidAuthorizationTokens,
  showForceLogoutPopup,
  showSessionExpired,
} from './session';

const baseState = () => AppStore.getState().base;

/** Stores the new tokens, unless the stored ones have changed in the meantime. */
function storeTokens(next: Tokens | undefined, refreshed: Tokens | undefined, owner: string): Tokens {
  if (currentUserKey() !== owner) throw new Error('The session has changed during the refresh');
  if (baseState().tokens === refreshed) AppStore.dispatch(BaseActions.setTokens(next));
  return baseState().tokens ?? {};
}

/** Requests new tokens. If the server refuses, the member is logged out; if it does not answer, nothing changes. */
async function refreshTokenRequest(): Promise<Tokens> {
  const { tokens, isLogin, profileInfo } = baseState();
  const owner = currentUserKey();
  const { loginResultType } = profileInfo ?? {};
  // With a guest's token, the server would refuse the open form that completes their membership. The renewal link from
  // an e-mail works for guests too, and is often opened long after the login.
  const needsLogin = loginResultType && loginResultType !== LoginResultCodes.CF1_FORCE_UPGRADE_VERIFY_EMAIL;
  if (!isLogin && needsLogin && currentRoute()?.name === loginResultType) {
    showSessionExpired({ isFirstLogin: true });
    throw new Error('The first login has expired');
  }
  // Guests have no login to end, so a refusal does not log them out.
  if (!isLogin)
    return storeTokens(
      isK7PlatformUpgradeEnabled() ? undefined : await refreshInvalidAuthorizationTokens(),
      tokens,
      owner,
    );

  const refreshToken = decryptToken(tokens?.refresh_token, tokens?.refresh_token_iv);
  if (!refreshToken) {
    httpReporters.event('REFRESH_TOKEN_MISSING', {
      message: 'Refresh token is missing',
      client_id: OAuthClientConfig.CLIENT_ID,
      memberNumber: memberNumberOf(profileInfo),
    });
    throw new Error('RefreshTokenRequest Error: invalid refresh token');
  }
  const next = await refreshInvalidAuthorizationTokens(refreshToken);
  if (next) void fetchGetVeltraToken(next.access_token);
  if (next || baseState().tokens !== tokens) return storeTokens(next, tokens, owner);

  const error = new Error('refreshTokenRequest fetchRefreshTokens failed');
  showForceLogoutPopup();
  httpReporters.exception('RefreshToken error', error);
  httpReporters.event('FORCED_LOGOUT', { error: error.message });
  throw error;
}

/** A refresh token may be valid only once, so browser tabs take turns and share the first one's new tokens. */
export const renewTokens = () =>
  otherTabs.inTurn('tokens', async () => {
    const { tokens } = baseState();
    await otherTabs.agree();
    if (baseState().tokens !== tokens) return baseState().tokens ?? {};
    try {
      return await refreshTokenRequest();
    } finally {
      await otherTabs.agree();
    }
  });
