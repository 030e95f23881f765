import type { Tokens } from '@/services/account/records';
import AppStore from '@/store/AppStore';
import { decryptToken } from '@/utils/CryptoUtils';
import { http } from './ApiClient';
import type { Features } from './features';
import { currentUserKey } from './headers';
import type { ApiRequest } from './options';

const base = () => AppStore.getState().base;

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
export async function refreshAndReplay(
  request: ApiRequest,
  failure: object,
  { renewTokens, endLogin }: Features,
): Promise<unknown> {
  // After a login or logout the refusal no longer concerns the present shopper.
  if (request._retry || request.shopper !== currentUserKey()) throw failure;
  request._retry = true;
  const { tokens, isLogin, session } = base();
  // The refusal has come late: there is another token by now.
  if (sentToken(request) !== plain(tokens)) return replayRequest(request, tokens);
  if (!tokens) throw { error: 'State (tokens) is undefined' };
  if (isLogin && session?.isSave === false) {
    endLogin();
    throw failure;
  }
  if (!refreshing && AppStore.getState().account.isSsoLoginInProgress) throw 'SsoLoginInProgress';
  refreshing ??= renewTokens().finally(() => (refreshing = undefined));
  const renewed = await refreshing.catch((error: unknown) => {
    // Some callers show what a call has failed with.
    throw error instanceof Error ? failure : error;
  });
  return replayRequest(request, renewed);
}
