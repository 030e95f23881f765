import axios, { type AxiosResponse } from 'axios';
import { EnvConfig } from '@/config/EnvConfig';
import type { Tokens } from '@/services/account/records';

const PAGE = {
  Accept:
    'text/html,application/xhtml+xml,application/xml;q=0.9,image/avif,image/webp,image/apng,*/*;q=0.8,application/signed-exchange;v=b3;q=0.7',
};
const FORM = { 'Content-Type': 'application/x-www-form-urlencoded' };

/** Speaks to the authorization server as a browser would: with its cookies, and following it to where it leads. */
const server = axios.create({ timeout: 30_000, withCredentials: true });
type Form = Readonly<Record<string, string>>;
type Answer<T> = Promise<AxiosResponse<T>>;

const url = (path: string) => `${EnvConfig.HYBRIS_K7_URL}/authorizationserver${path}`;

export const AuthorizationServerApi = {
  getAuthorizationPKCE: (params: Form): Answer<unknown> =>
    server.get(url('/oauth/authorize'), { params, headers: PAGE }),
  getAuthorizationCSRF: (origin: string): Answer<{ token: string }> =>
    server.get(url('/csrf'), { headers: browserSets(origin) }),
  sendPasswordAuthenticationRequest: (fields: Form): Answer<unknown> =>
    server.post(url('/login'), fields, { headers: { ...PAGE, ...FORM } }),
  getAuthorizationTokens: (body: Form): Answer<Tokens> => server.post(url('/oauth/token'), body, { headers: FORM }),
  revokeAuthorizationToken: (body: Form): Answer<unknown> => server.post(url('/oauth/revoke'), body, { headers: FORM }),
};

/** A browser names the page itself and lets nobody else do it. */
const browserSets = (origin: string): Record<string, string> =>
  typeof document === 'undefined' ? { Origin: origin, Referer: origin } : {};

/** Where the server's redirects ended. */
export const finalUrlOf = ({ request }: AxiosResponse<unknown>): string | undefined => {
  const {
    responseURL,
    res,
    url: fetched,
  } = (request ?? {}) as {
    responseURL?: string;
    res?: { responseUrl?: string };
    url?: string;
  };
  return responseURL ?? res?.responseUrl ?? fetched;
};
