import settings from '../../../settings.json';

const BASE_SITE = 'zuvar';

/** The app's OAuth client credentials. */
export const OAuthClientConfig = {
  AUTHORIZATION_BASE_SITE: BASE_SITE,
  CLIENT_ID: 'app_android',
  K7_CLIENT_ID: `${BASE_SITE}_app_android`,
  CLIENT_SECRET: settings.clientSecret,
};
const { CLIENT_ID, K7_CLIENT_ID, CLIENT_SECRET: client_secret } = OAuthClientConfig;

const older = { base_site: BASE_SITE, client_id: CLIENT_ID, client_secret };
const newer = { client_id: K7_CLIENT_ID, client_secret };

/** Parameters of token requests to the older authorization server. */
export const OathTokenRequestParams = {
  password: (username: string, password: string) => ({ username, password, ...older, grant_type: 'password' }),
  refreshToken: (refresh_token: string) => ({ ...older, refresh_token, grant_type: 'refresh_token' }),
  clientCredential: () => ({ ...older, grant_type: 'client_credentials' }),
  authId: (memberId: string, authId: string) => ({ ...older, grant_type: 'custom', memberId, authId }),
  xToken: (xToken: string) => ({ ...older, grant_type: 'custom', xToken }),
};

export interface AuthorizationCode {
  code: string;
  redirect_uri: string;
  code_verifier: string;
}

/** Parameters of token requests to the newer authorization server. */
export const K7OathTokenRequestParams = {
  authorizationCode: (grant: AuthorizationCode) => ({ ...grant, ...newer, grant_type: 'authorization_code' }),
  refreshToken: (refresh_token: string) => ({ ...newer, refresh_token, grant_type: 'refresh_token' }),
  xToken: (xToken: string) => ({ ...newer, grant_type: 'custom', xToken }),
  biometric: (device_id: string, token: string) => ({ ...newer, grant_type: 'custom', device_id, token }),
  authId: (memberId: string, authId: string) => ({ ...newer, grant_type: 'custom', memberId, authId }),
};
