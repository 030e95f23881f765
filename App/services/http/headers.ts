import { EnvConfig } from '@/config/EnvConfig';
import { appVersion } from '@/platform/build';
import { getDeviceUuid } from '@/platform/device';
import type { Profile } from '@/services/account/records';
import AppStore from '@/store/AppStore';
import { CryptoUtils, decryptToken } from '@/utils/CryptoUtils';
import type { ApiRequest, Fields } from './options';
import { settings, token } from './settings';

const originOf = (url: string) => /^(https?:)?\/\/[^/]+/i.exec(url)?.[0].toLowerCase();

/** Whether a request goes to one of the shop's own servers. No others receive credentials or the member's identity. */
export function isOwnHost({ url = '', baseURL = '' }: Pick<ApiRequest, 'url' | 'baseURL'>) {
  const { APP_URL, BASE_URL, HYBRIS_K7_URL, HYBRISK7_API } = EnvConfig;
  const origin = originOf(url) ?? originOf(baseURL);
  return origin !== undefined && [APP_URL, BASE_URL, HYBRIS_K7_URL, HYBRISK7_API].map(originOf).includes(origin);
}

export const memberNumberOf = (profile?: Profile) => profile?.loyaltyInformation?.memberNumber || profile?.cfId;

/** Identifies the current login. All guests have the same key. */
export function currentUserKey() {
  const { isLogin, profileInfo } = AppStore.getState().base;
  return (isLogin && profileInfo?.uid) || '';
}

/** Whether the member who sent a call has since logged out. If so, it is not resent, and its answer is dropped. */
export const hasSenderLoggedOut = ({ isPublic, shopper: asker }: ApiRequest) =>
  !isPublic && Boolean(asker) && asker !== currentUserKey();

type Headers = Record<string, string>;

/**
 * Headers with the encrypted member number and its initialisation vector. If encryption fails, the number is not sent
 * at all.
 */
function encryptedHeaders(memberNumber: string, header: string, vectorHeader: string): Headers {
  try {
    const { encrypted: text, iv } = CryptoUtils.encrypt(CryptoUtils.convertToJSON(memberNumber));
    return { [header]: text, [vectorHeader]: iv };
  } catch {
    return {};
  }
}

/** Headers that identify the member, in plain text or encrypted, depending on the configuration. */
export function memberHeaders(): Headers {
  const { profileInfo, buConfig } = AppStore.getState().base;
  const memberNumber = memberNumberOf(profileInfo);
  if (!memberNumber) return {};
  const { ENABLE_X_IDENTICAL_ENCRYPTION: encryptsIdentity, ENABLE_X_CARD_NUMBER_ENCRYPTION: encryptsCard } =
    buConfig?.config ?? {};
  return {
    ...(encryptsIdentity === true
      ? encryptedHeaders(memberNumber, 'X-Session-Identical', 'x-identical-iv')
      : { 'X-Session-Identical': memberNumber }),
    ...(encryptsCard === true
      ? encryptedHeaders(memberNumber, 'X-Session-Entity', 'X-Entity-IV')
      : { 'X-Session-Card-Number': memberNumber }),
  };
}

function authorization() {
  const { tokens } = AppStore.getState().base;
  const accessToken = decryptToken(tokens?.access_token, tokens?.access_token_iv);
  return accessToken && `${tokens?.token_type ?? 'bearer'} ${accessToken}`;
}

function credentials({ baseURL = '' }: ApiRequest) {
  const { isLogin, queueItToken } = AppStore.getState().base;
  return {
    'Waiting-Room-Access-Token': queueItToken,
    sessionId: settings.sessionId,
    'access-token': token.accessToken,
    Authorization: baseURL === EnvConfig.HYBRIS_K7_URL ? authorization() : undefined,
    ...(isLogin && baseURL.includes(EnvConfig.APP_URL) ? memberHeaders() : {}),
  };
}

/** Headers that every request has; those without a value are omitted. */
export function setCommonHeaders(request: ApiRequest, { headerConfig }: Fields) {
  const commonHeaders = {
    version: headerConfig?.headers.version === 2 ? '2' : undefined,
    'X-Device-ID': getDeviceUuid(),
    'X-App-Version': request.baseURL && request.baseURL === EnvConfig.APP_URL ? appVersion : undefined,
    'Accept-Language': settings.language,
    ...(isOwnHost(request) ? credentials(request) : {}),
  };
  for (const [name, value] of Object.entries(commonHeaders)) if (value) request.headers.set(name, value);
}
