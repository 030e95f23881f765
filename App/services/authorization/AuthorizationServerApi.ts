import axios, { type AxiosError, type AxiosResponse } from 'axios';
import { EnvConfig } from '@/config/EnvConfig';
import type { Tokens } from '@/services/account/records';

const PAGE = {
  Accept:
    'text/html,application/xhtml+xml,application/xml;q=0.9,image/avif,image/webp,image/apng,*/*;q=0.8,application/signed-exchange;v=b3;q=0.7',
};
const FORM = { 'Content-Type': 'application/x-www-form-urlencoded' };

/** Calls the authorization server like a browser would: with cookies, and following redirects. */
export const authorizationClient = axios.create({ timeout: 30_000, withCredentials: true });
// An axios error contains the whole request. These requests are full of credentials, and the error could be logged.
authorizationClient.interceptors.response.use(undefined, ({ message, code, response }: AxiosError) => {
  throw { message, code, response: response && { status: response.status, data: response.data } };
});
type Form = Readonly<Record<string, string>>;
type Answer<T> = Promise<AxiosResponse<T>>;

const url = (path: string) => `${EnvConfig.HYBRIS_K7_URL}/authorizationserver${path}`;

export const AuthorizationServerApi = {
  getAuthorizationPKCE: (params: Form): Answer<unknown> =>
    authorizationClient.get(url('/oauth/authorize'), { params, headers: PAGE }),
  getAuthorizationCSRF: (origin: string): Answer<{ token: string }> =>
    authorizationClient.get(url('/csrf'), { headers: browserHeaders(origin) }),
  sendPasswordAuthenticationRequest: (fields: Form): Answer<unknown> =>
    authorizationClient.post(url('/login'), fields, { headers: { ...PAGE, ...FORM } }),
  getAuthorizationTokens: (body: Form): Answer<Tokens> =>
    authorizationClient.post(url('/oauth/token'), body, { headers: FORM }),
  revokeAuthorizationToken: (body: Form): Answer<unknown> =>
    authorizationClient.post(url('/oauth/revoke'), body, { headers: FORM }),
};

/** Browsers set these headers themselves, and forbid scripts to do so. */
const browserHeaders = (origin: string): Record<string, string> =>
  typeof document === 'undefined' ? { Origin: origin, Referer: origin } : {};
