import { Platform } from 'react-native';
import {
  EnvConfig,
  setHybrisSchemaEmpty,
  updateHybisDomain,
  updateHybisMediaDomain,
  updateHybisWebSiteDomain,
} from '@/config/EnvConfig';
import { appVersion } from '@/platform/build';
import { DeviceStore } from '@/platform/storage';
import type { BuConfig } from '@/services/base/records';
import { CryptoUtils } from '@/utils/CryptoUtils';

/** The token record of an older generation of the app. */
const LEGACY = ['accessToken', 'accessTokenExpire', 'refreshToken', 'refreshTokenExpire', 'xToken'] as const;
export type LegacyToken = { [Name in (typeof LEGACY)[number]]?: string };

export const token: LegacyToken = {};

/** What every request is completed with. It is read at each request, so a change holds from the next one on. */
export const settings = {
  sessionId: '',
  language: 'EN',
  /** Base of the paths that name no schema. */
  defaultBaseUrl: EnvConfig.HYBRISK7_API,
  userAgent: 'ZUVAR/ (Android)',
};

export const setSessionId = (id: string) => void (settings.sessionId = id);
export const setLang = ({ lang }: { lang: string }) => void (settings.language = lang);
/** Tells other servers who asks. A browser sets this header itself, and refuses it from a script. */
export const userAgentHeader = (): Record<string, string> =>
  Platform.OS === 'web' ? {} : { 'User-Agent': settings.userAgent };
export const setAndroidUserAgent = () => void (settings.userAgent = `ZUVAR/${appVersion} (Android)`);

/** Takes over the legacy record, or forgets it; the device keeps it only encrypted. */
export function setToken(next?: LegacyToken, persist = true) {
  for (const name of LEGACY) {
    if (next) token[name] = next[name];
    else delete token[name];
  }
  const { encrypted, iv } = persist ? CryptoUtils.encrypt(CryptoUtils.convertToJSON(token)) : { encrypted: '', iv: '' };
  void DeviceStore.setItem('token_encrypted', encrypted);
  void DeviceStore.setItem('token_key', iv);
}

const HOSTS = {
  HYBRIS_DOMAIN: updateHybisDomain,
  HYBRIS_MEDIA_DOMAIN: updateHybisMediaDomain,
  HYBRIS_WEBSITE_DOMAIN: updateHybisWebSiteDomain,
};

/** The configuration may move the commerce platform, but never to an insecure host. */
export function setHybrisDomain(hybris: NonNullable<BuConfig['HYBRIS']>) {
  for (const [key, update] of Object.entries(HOSTS)) {
    const url = hybris[key];
    if (typeof url === 'string' && url.startsWith('https://')) update(url);
  }
  if (hybris.IS_ENABLE_API_GATEWAY === true) setHybrisSchemaEmpty();
  else EnvConfig.HybrisSchema = '';
}

export function onBuConfigChanged({ HYBRIS }: BuConfig) {
  if (!HYBRIS) return;
  setHybrisDomain(HYBRIS);
  settings.defaultBaseUrl = HYBRIS.IS_ENABLE_API_GATEWAY === true ? EnvConfig.BASE_URL : EnvConfig.HYBRISK7_API;
}
