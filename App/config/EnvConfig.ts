/*
 * Builds one flat record of hosts, link schemes and keys for the environment named in the
 * settings. `environment` lays the entry from `entryFor` over the defaults in `initial`, so an
 * entry holds only what differs. The result for the current environment is the shared, mutable
 * `EnvConfig`, whose commerce hosts the update functions overwrite in place. Recommendation URLs
 * are not part of the record: they are worked out on each call from the remote configuration, with
 * the settings as a fallback.
 */
import { sandboxOrigins } from '@/platform/build';
import type { BuConfig } from '@/services/base/records';
import settings from '../../settings.json';
import { APP_SCHEMA, GATEWAY_SCHEMA, K7_SCHEMA, WP_SCHEMA } from './schemas';

/**
 * The values must be upper case, as names are upper-cased before they are compared with them.
 */
export const Env = {
  TEST: 'TEST',
  DEV: 'DEV',
  SIT: 'SIT',
  UAT: 'UAT',
  PREPROD: 'PREPROD',
  PROD: 'PROD',
  SANDBOX: 'SANDBOX',
} as const;

const { hosts, chat, advertising, recommendations, recommendationKey, scanAndGo, applePayMerchant } = settings;

/**
 * Both accounts are optional in the settings. The required `appKey` keeps this from being a type
 * with optional fields only, which TypeScript rejects for a value that has none of them.
 */
const { geocoding, receipts }: { appKey: string; geocoding?: Account; receipts?: Account } = settings;

/** Access to an external service. */
interface Account {
  url: string;
  key: string;
}

/** Don't copy fields, read them when needed: the configuration may change the commerce platform's hosts at runtime. */
const initial = {
  APP_URL: '',
  BASE_URL: '',
  AppSchema: APP_SCHEMA,
  WpSchema: WP_SCHEMA,
  HybrisK7Schema: K7_SCHEMA,
  HybrisSchema: '',
  HYBRIS_K7_URL: '',
  HYBRIS_K7_MEDIA_URL: '',
  WEBSITE_K7_URL: '',
  HYBRISK7_API: '',
  HYBRIS_URL: '',
  DEEP_LINK_SCHEME: '',
  DEEP_LINK_STORE_SCHEME: '',
  AliPay_SCHEME: '',
  MERCHANTIDENTIFIER: '',
  OMNICHAT_APP_KEY: '',
  OMNICHAT_SSO_KEY: '',
  OMNICHAT_API_TOKEN: '',
  OMNICHAT_API_URL: '',
  OMNICHAT_CHAT_PAGE_URL: '',
  VELTRA_API_KEY: '',
  MATERIAL_AD_URL: advertising.production,
  TRACK_OMGUK_API: settings.trackingUrl,
  APP_KEY: settings.appKey,
  SNG_BASE_URL: '',
  /** Geocoding service, which looks up place names. URL and key come with an account there. */
  GEOCODING_URL: geocoding?.url ?? '',
  googleMapKey: geocoding?.key ?? '',
  /** Text recognition for receipts. The URL ends in "/". */
  RECEIPT_URL: receipts?.url ?? '',
  RECEIPT_TOKEN: receipts?.key ?? '',
};
/**
 * Fields that an entry leaves out keep their value from `initial`.
 */
type Entry = Partial<typeof initial>;

const appBackEnd = (url: string): Entry => ({ APP_URL: url, BASE_URL: url });
/**
 * The API address is joined here, once: `k7.SIT` becomes `k7.SIT/api/v2/zuvar`. Changing
 * `HYBRIS_K7_URL` later does not update it.
 */
const commerceSettings = (url: string, website: string): Entry => ({
  HYBRIS_K7_URL: url,
  HYBRIS_K7_MEDIA_URL: url,
  HYBRISK7_API: url + K7_SCHEMA,
  WEBSITE_K7_URL: website,
});
const schemes = (app: string): Entry => ({
  DEEP_LINK_SCHEME: `${app}://zuvar/`,
  AliPay_SCHEME: `${app}://`,
  DEEP_LINK_STORE_SCHEME: 'zuvar://',
});
const chatSettings = ({
  appKey,
  ssoKey,
  apiToken,
  apiUrl,
  pageUrl,
}: typeof chat.test & { pageUrl?: string }): Entry => ({
  OMNICHAT_APP_KEY: appKey,
  OMNICHAT_SSO_KEY: ssoKey,
  OMNICHAT_API_TOKEN: apiToken,
  OMNICHAT_API_URL: apiUrl,
  OMNICHAT_CHAT_PAGE_URL: pageUrl,
});
const released = ({ app, commerce: api, webShop, legacyWebShop }: typeof hosts.PROD): Entry => ({
  ...appBackEnd(app),
  ...commerceSettings(api, webShop),
  HYBRIS_URL: legacyWebShop,
});
/**
 * Contains no back-end or commerce hosts, so it can be spread after `released` without replacing
 * them.
 */
const testBuild: Entry = {
  ...schemes('lmtuat'),
  ...chatSettings(chat.test),
  VELTRA_API_KEY: recommendationKey.test,
  MERCHANTIDENTIFIER: applePayMerchant.test,
  MATERIAL_AD_URL: advertising.test,
};

/**
 * Expects an upper-case name. In the entries below, the later spread or field wins, so their order
 * matters.
 */
function entryFor(name: string): Entry {
  switch (name) {
    case Env.TEST:
      // There are no commerce hosts, link schemes or chat here; those fields stay empty.
      return appBackEnd(hosts.TEST.app);
    case Env.DEV:
      // Commerce calls go to UAT, and UAT's commerce host also serves as the website.
      return {
        ...appBackEnd(hosts.DEV.app),
        ...commerceSettings(hosts.UAT.commerce, hosts.UAT.commerce),
        HYBRIS_URL: hosts.UAT.legacyWebShop,
        MERCHANTIDENTIFIER: applePayMerchant.test,
      };
    case Env.SIT:
    case Env.UAT:
      // `name` is narrowed to the two cases above, so it can index `hosts`.
      return { ...released(hosts[name]), ...testBuild };
    case Env.PREPROD:
      // `schemes` and `chatSettings` must follow `testBuild` to replace its values. The
      // recommendation key and the merchant identifier remain those for tests.
      return {
        ...released(hosts.PREPROD),
        ...testBuild,
        ...schemes('lmtpre'),
        ...chatSettings(chat.production),
        MATERIAL_AD_URL: advertising.preproduction,
      };
    case Env.PROD:
      // The advertising host is already the production one in `initial`.
      return {
        ...released(hosts.PROD),
        ...schemes('lmt'),
        ...chatSettings(chat.production),
        VELTRA_API_KEY: recommendationKey.production,
        MERCHANTIDENTIFIER: applePayMerchant.production,
      };
    case Env.SANDBOX: {
      const { app, commerce: api } = sandboxOrigins();
      // The fields after `testBuild` send advertising, chat, tracking and receipt calls to the
      // sandbox's own origins instead of the external services.
      return {
        ...released({ app, commerce: api, webShop: api, legacyWebShop: api }),
        ...testBuild,
        MATERIAL_AD_URL: app,
        OMNICHAT_API_URL: app,
        OMNICHAT_CHAT_PAGE_URL: `${api}/en/chat`,
        TRACK_OMGUK_API: app,
        RECEIPT_URL: `${app}/`,
      };
    }
    default:
      // An unknown name gets the DEV back end and no commerce hosts. The empty store scheme has to
      // come after `schemes`, which sets one.
      return {
        ...appBackEnd(hosts.DEV.app),
        ...schemes('lmt'),
        DEEP_LINK_STORE_SCHEME: '',
        MERCHANTIDENTIFIER: applePayMerchant.test,
      };
  }
}

/** Hosts, paths, link schemes and keys of an environment. Its name is case-insensitive. */
export function environment(name: string): typeof initial {
  const key = name.toUpperCase();
  // The configured values end in "/", so the sandbox origin gets one too: `sng.test/` becomes
  // `sng.test/SAG/`. Any name other than PROD and SANDBOX uses the test host.
  const sng =
    key === Env.PROD ? scanAndGo.production : key === Env.SANDBOX ? `${sandboxOrigins().app}/` : scanAndGo.test;
  // Each call returns a new object, so updating `EnvConfig` changes neither `initial` nor the
  // result of another call.
  return { ...initial, ...entryFor(key), SNG_BASE_URL: `${sng}SAG/` };
}

const APP_ENVIRONMENT = settings.environment.toUpperCase();
export default APP_ENVIRONMENT;
export const getEnv = () => APP_ENVIRONMENT;

export const EnvConfig = environment(APP_ENVIRONMENT);

/**
 * Changes the shared object in place, so code that copied the field earlier keeps the old host.
 */
export const updateHybisDomain = (url: string) => {
  EnvConfig.HYBRIS_K7_URL = url;
};
export const updateHybisMediaDomain = (url: string) => {
  EnvConfig.HYBRIS_K7_MEDIA_URL = url;
};
export const updateHybisWebSiteDomain = (url: string) => {
  EnvConfig.WEBSITE_K7_URL = url;
};
/** Despite its name, this routes the legacy calls through the gateway. */
export const setHybrisSchemaEmpty = () => {
  EnvConfig.HybrisSchema = GATEWAY_SCHEMA;
};

/**
 * The result may end in `/ai`; `getNexoDomain` removes that.
 */
function defaultNexoDomain() {
  if (APP_ENVIRONMENT === Env.SANDBOX) return `${sandboxOrigins().app}/ai`;
  return APP_ENVIRONMENT === Env.PROD ? recommendations.production : recommendations.test;
}

/** Base URL of the recommendation service, without the version. A configured URL is ignored unless it uses https. */
export function getNexoDomain(config?: BuConfig) {
  const moved = String(config?.NEXO?.nexo_domain);
  const address = moved.startsWith('https://') ? moved : defaultNexoDomain();
  return address.replace(/\/ai(\/v\d+)?\/?$/, '').replace(/\/$/, '');
}

/** URL of a version 3 call. Any other version or host in the configured path is replaced. */
export function getNexoV3Url(config: BuConfig | undefined, path: string): string {
  // Each pattern is anchored at the start and works on what the previous one left, so a later
  // `v2/` in the path stays, except directly after `prodrecomm/`. For example,
  // `prodrecomm/v2/comboset/zuvar` becomes `prodrecomm/comboset/zuvar`. The last step prevents a
  // double slash when the parts are joined.
  const cleanPath = path
    .replace(/^https?:\/\/[^/]+\/ai\/v\d+\//, '')
    .replace(/^https?:\/\/[^/]+\/ai\//, '')
    .replace(/^\/?ai\/v\d+\//, '')
    .replace(/^v\d+\//, '')
    .replace(/^prodrecomm\/v\d+\//, 'prodrecomm/')
    .replace(/^\/+/, '');
  return `${getNexoDomain(config)}/ai/v3/${cleanPath}`;
}
