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

/** Fields of the token record that older app versions used. */
const LEGACY = ['accessToken', 'accessTokenExpire', 'refreshToken', 'refreshTokenExpire', 'xToken'] as const;
export type LegacyToken = { [Name in (typeof LEGACY)[number]]?: string };

export const token: LegacyToken = {};

/** Defaults for every request. They are read for each request, so a change takes effect with the next one. */
export const settings = {
  sessionId: '',
  language: 'EN',
  /** Base URL for paths without a schema prefix. */
  defaultBaseUrl: EnvConfig.HYBRISK7_API,
  userAgent: 'ZUVAR/ (Android)',
};

export const setSessionId = (id: string) => {
  settings.sessionId = id;
};
export const setLang = ({ lang }: { lang: string }) => {
  settings.language = lang;
};
/** Identifies the app to other servers. Browsers set this header themselves, and forbid scripts to do so. */
export const userAgentHeader = (): Record<string, string> =>
  Platform.OS === 'web' ? {} : { 'User-Agent': settings.userAgent };
export const setAndroidUserAgent = () => {
  settings.userAgent = `ZUVAR/${appVersion} (Android)`;
};

/** Replaces or clears the legacy token record. The device stores it only encrypted. */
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

/** The configuration can change the commerce platform's hosts, but never to insecure ones. */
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
