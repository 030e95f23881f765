/*
 * Builds the form fields for every way of getting a token, one set for each authorization server.
 * The builders send nothing; callers pass the result to the matching server's API. Each adds the
 * client's credentials to what it is given, so callers supply only their own part.
 */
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

/**
 * The older server gets the site as a field of its own, while the newer client has it inside its
 * ID, zuvar_app_android.
 */
const olderClient = { base_site: BASE_SITE, client_id: CLIENT_ID, client_secret };
const newerClient = { client_id: K7_CLIENT_ID, client_secret };

/** Parameters of token requests to the older authorization server. */
export const OathTokenRequestParams = {
  password: (username: string, password: string) => ({ username, password, ...olderClient, grant_type: 'password' }),
  refreshToken: (refresh_token: string) => ({ ...olderClient, refresh_token, grant_type: 'refresh_token' }),
  // Needs no member, so it serves guests who have no refresh token.
  clientCredential: () => ({ ...olderClient, grant_type: 'client_credentials' }),
  authId: (memberId: string, authId: string) => ({ ...olderClient, grant_type: 'custom', memberId, authId }),
  xToken: (xToken: string) => ({ ...olderClient, grant_type: 'custom', xToken }),
};

export interface AuthorizationCode {
  code: string;
  redirect_uri: string;
  code_verifier: string;
}

/** Parameters of token requests to the newer authorization server. */
export const K7OathTokenRequestParams = {
  // The redirect_uri has to equal the one sent when the code was requested.
  authorizationCode: (grant: AuthorizationCode) => ({ ...grant, ...newerClient, grant_type: 'authorization_code' }),
  refreshToken: (refresh_token: string) => ({ ...newerClient, refresh_token, grant_type: 'refresh_token' }),
  xToken: (xToken: string) => ({ ...newerClient, grant_type: 'custom', xToken }),
  biometric: (device_id: string, token: string) => ({ ...newerClient, grant_type: 'custom', device_id, token }),
  authId: (memberId: string, authId: string) => ({ ...newerClient, grant_type: 'custom', memberId, authId }),
};
