/*
 * Runs the login, refresh and revocation code against a sandbox server over real HTTP, so that
 * redirects, cookies and token state behave as in use. Single calls are replaced by spies where a
 * test needs an answer of a particular shape. The last tests cover the token flag and the PKCE
 * helpers. All tests share one server, started before the first and closed after the last.
 */
import type { AxiosResponse } from 'axios';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { EnvConfig, updateHybisDomain, updateHybisWebSiteDomain } from '@/config/EnvConfig';
import type { Tokens } from '@/services/account/records';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { serveSandbox } from '../../../sandbox/serve';
import { authorizationClient, AuthorizationServerApi } from './AuthorizationServerApi';
import { getK7AuthorizationTokens, revokeAuthorizationToken } from './login';
import { generateCodeVerifier, isK7TempCustomer, s256 } from './PkceUtils';
import { loginErrorOf, isLoginRefusal } from './refusals';
import { K7OathTokenRequestParams } from './tokenRequests';

const password = 'Larch2026';
const logIn = (name: string, secret = password) =>
  getK7AuthorizationTokens({ username: `${name}@larchmart.example`, password: secret });

let close = () => {};
beforeAll(async () => {
  // Redirects and cookies need a real server.
  authorizationClient.defaults.adapter = 'http';
  const shop = await serveSandbox({ port: 0 });
  close = shop.close;
  // The authorization server is expected one port above the shop: a shop URL ending in 4100 gives
  // 4101. The port is known only after the start, so the addresses are set here.
  const platform = shop.url.replace(/\d+$/, (port) => String(Number(port) + 1));
  updateHybisWebSiteDomain(platform);
  updateHybisDomain(platform);
});
afterAll(() => close());
// Without this, a login answer faked in one test would also reach the real logins of later tests.
beforeEach(() => void vi.restoreAllMocks());

/**
 * Asks the server itself, since a token's text does not show whether it has been revoked.
 */
const isGood = async ({ access_token }: Tokens) => {
  const headers = { Authorization: `bearer ${access_token}` };
  return (await fetch(`${EnvConfig.HYBRIS_K7_URL}${EnvConfig.HybrisK7Schema}/users/current`, { headers })).ok;
};
const refresh = ({ refresh_token = '' }: Tokens) =>
  AuthorizationServerApi.getAuthorizationTokens(K7OathTokenRequestParams.refreshToken(refresh_token));

it('logs a member in through the authorization server, until the tokens are revoked', async () => {
  const tokens = await logIn('chan.siu.man');
  expect(await isGood(tokens)).toBe(true);
  store.dispatch(BaseActions.setTokens({ ...tokens }));
  // Revoking one token fails; the other must still be revoked.
  vi.spyOn(AuthorizationServerApi, 'revokeAuthorizationToken').mockRejectedValueOnce({ message: '' });
  // The access token's request goes out first and takes the mocked rejection. The check below
  // therefore passes only if revoking the refresh token also ends the access token.
  await revokeAuthorizationToken(store.getState().base.tokens);
  expect(await isGood(tokens)).toBe(false);
  const refusal: unknown = await refresh(tokens).catch((error: unknown) => error);
  expect(isLoginRefusal(refusal)).toBe(true);
  // The failed request carried the refresh token in its body, so this guards the interceptor that
  // cuts the request out of errors.
  expect(JSON.stringify(refusal)).not.toContain(tokens.refresh_token);
});

it('passes on the reason for a failed login', async () => {
  const failure: unknown = await logIn('chan.siu.man', 'guess').catch((error: unknown) => error);
  expect(loginErrorOf(failure)).toBe('Incorrect Password');
});

it('takes a failed login without a reason for a wrong password', async () => {
  // The error parameter is present but empty, which selects the default reason.
  const request = { responseURL: 'https://shop.example/authorizationserver/login?error' };
  vi.spyOn(AuthorizationServerApi, 'sendPasswordAuthenticationRequest').mockResolvedValue({ request } as AxiosResponse);
  expect(loginErrorOf(await logIn('chan.siu.man').catch((error: unknown) => error))).toBe('Incorrect Password');
});

it('rejects an authorization code from another login', async () => {
  const request = { responseURL: 'https://shop.example/?code=stolen&state=other' };
  vi.spyOn(AuthorizationServerApi, 'sendPasswordAuthenticationRequest').mockResolvedValue({ request } as AxiosResponse);
  const getTokens = vi.spyOn(AuthorizationServerApi, 'getAuthorizationTokens');
  await expect(logIn('chan.siu.man')).rejects.toThrow('invalid authorizationCode');
  // The state must be compared before the code is exchanged, so no token request may go out.
  expect(getTokens).not.toHaveBeenCalled();
});

it('recognises temporary customers by their token, if the newer platform is enabled', async () => {
  const { access_token: member = '' } = await logIn('chan.siu.man');
  const { access_token: newcomer = '' } = await logIn('wong.mei.ling');
  const answers = () => [member, newcomer, 'no.token'].map(isK7TempCustomer);
  // With the flag off, even the newcomer's token gives false, because it is not read.
  expect(answers()).toEqual([false, false, false]);
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { CEE_2126_ENABLE_K7_UPGRADE: true } }));
  // Now only the newcomer's token counts; the malformed one still gives false instead of throwing.
  expect(answers()).toEqual([false, true, false]);
});

it('creates PKCE verifiers and challenges', async () => {
  expect(generateCodeVerifier()).toMatch(/^[\w.~-]{64}$/);
  expect(generateCodeVerifier(43)).toHaveLength(43);
  // Example from RFC 7636, appendix B.
  expect(await s256('dBjftJeZ4CVP-mB92K27uhbUJU1p1r_wW1gFWFOEjXk')).toBe('E9Melhoa2OwvFrEMTJguCHaoeK1t8URWbuGJSstw-cM');
});
