import { EnvConfig } from '@/config/EnvConfig';
import type { Tokens } from '@/services/account/records';
import { finalUrlOf } from '@/services/http/finalUrlOf';
import AppStore from '@/store/AppStore';
import { decryptToken } from '@/utils/CryptoUtils';
import { AuthorizationServerApi } from './AuthorizationServerApi';
import { generateCodeVerifier, randomBase64Url, s256 } from './PkceUtils';
import { K7OathTokenRequestParams, OAuthClientConfig } from './tokenRequests';

const { K7_CLIENT_ID: client_id, CLIENT_SECRET: client_secret } = OAuthClientConfig;

export const isK7PlatformUpgradeEnabled = () =>
  AppStore.getState().base.buConfig?.config?.CEE_2126_ENABLE_K7_UPGRADE === true;

/** Logs a member in like the web shop does, with the authorization code flow and PKCE. */
export async function getK7AuthorizationTokens({ username, password }: { username: string; password: string }) {
  const code_verifier = generateCodeVerifier();
  const state = randomBase64Url();
  const { origin } = new URL(EnvConfig.WEBSITE_K7_URL);
  await AuthorizationServerApi.getAuthorizationPKCE({
    client_id,
    state,
    redirect_uri: origin,
    client_secret,
    code_challenge: await s256(code_verifier),
    code_challenge_method: 'S256',
    response_type: 'code',
    scope: '',
    continue: '',
  });
  const csrf = await AuthorizationServerApi.getAuthorizationCSRF(origin);
  const answer = await AuthorizationServerApi.sendPasswordAuthenticationRequest({
    username,
    password,
    client_id,
    _csrf: csrf.data.token,
  });
  const code = readCode(finalUrlOf(answer), state);
  const { data } = await AuthorizationServerApi.getAuthorizationTokens(
    K7OathTokenRequestParams.authorizationCode({ code, redirect_uri: origin, code_verifier }),
  );
  return data;
}

function readCode(finalUrl: string | undefined, state: string) {
  if (!finalUrl) throw new Error('PasswordAuthenticationResponse is undefined');
  const query = new URL(finalUrl).searchParams;
  if (query.has('error')) {
    // Login forms usually report a wrong password without a reason.
    const error = query.get('error') || 'Incorrect Password';
    throw Object.assign(new Error(error), { data: { error_description: error } });
  }
  const code = query.get('code');
  // A code from another login attempt is rejected.
  if (!code || (query.has('state') && query.get('state') !== state))
    throw new Error('getAuthorizationToken error: invalid authorizationCode');
  return code;
}

/**
 * Revokes the stored tokens on the authorization server, so that copies of them stop working too. If one request fails,
 * the other is still sent.
 */
export const revokeAuthorizationToken = (tokens: Tokens = {}) =>
  Promise.allSettled(
    (['access_token', 'refresh_token'] as const).map(async (name) => {
      const token = decryptToken(tokens[name], tokens[`${name}_iv`]);
      const form = { client_id, client_secret, token_type_hint: name };
      if (token) await AuthorizationServerApi.revokeAuthorizationToken({ ...form, token });
    }),
  );
