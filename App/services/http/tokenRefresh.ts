import type { Tokens } from '@/services/account/records';
import AppStore from '@/store/AppStore';
import { decryptToken } from '@/utils/CryptoUtils';
import { http } from './ApiClient';
import type { FeatureCallbacks } from './featureCallbacks';
import { currentUserKey } from './headers';
import type { ApiRequest } from './options';

const baseState = () => AppStore.getState().base;

let runningRefresh: Promise<Tokens> | undefined;

const decryptAccessToken = ({ access_token, access_token_iv }: Tokens = {}) =>
  decryptToken(access_token, access_token_iv);
const sentToken = ({ headers }: ApiRequest) => /^\S+ (.+)/.exec(String(headers.get('Authorization') ?? ''))?.[1];

const replayRequest = (request: ApiRequest, tokens?: Tokens) => {
  const accessToken = decryptAccessToken(tokens);
  if (accessToken) request.headers.set('Authorization', `bearer ${accessToken}`);
  else request.headers.delete('Authorization');
  const replay: ApiRequest = { ...request, isTokenRetryReplay: true };
  return http.request<unknown>(replay);
};

/**
 * Handles a 401 response from the commerce platform. However many calls are affected, the token is refreshed once, and
 * all of them are resent in order. `failure` is the error for calls that can't be resent.
 */
export async function refreshAndReplay(
  request: ApiRequest,
  failure: object,
  { renewTokens, endLogin }: FeatureCallbacks,
): Promise<unknown> {
  // After a login or logout, the refusal no longer concerns the current shopper.
  if (request._retry || request.shopper !== currentUserKey()) throw failure;
  request._retry = true;
  const { tokens, isLogin, session } = baseState();
  // The token has already been replaced since the call was sent.
  if (sentToken(request) !== decryptAccessToken(tokens)) return replayRequest(request, tokens);
  // A guest has none if the request for it was lost, and gets one now.
  if (!tokens && isLogin) throw { error: 'State (tokens) is undefined' };
  if (isLogin && session?.isSave === false) {
    endLogin();
    throw failure;
  }
  if (!runningRefresh && AppStore.getState().account.isSsoLoginInProgress) throw 'SsoLoginInProgress';
  runningRefresh ??= renewTokens().finally(() => (runningRefresh = undefined));
  const newTokens = await runningRefresh.catch((error: unknown) => {
    // Callers may display the error, so they get the call's own failure instead of an internal error.
    throw error instanceof Error ? failure : error;
  });
  return replayRequest(request, newTokens);
}
