/*
 * Builds the requests for content from the app's, the commerce and the advertising servers.
 * Options for the HTTP layer travel in `$config`, beside the real query parameters. The two
 * advertising calls use materialRequest instead of the app's clients and depend on each other:
 * getMaterialFullScreenToken comes first, and getMaterialFullScreenAd needs the access token from
 * its answer.
 */
import { EnvConfig } from '@/config/EnvConfig';
import type { ServerMessage } from '@/services/base/records';
import { PublicClient } from '@/services/http/clients';
import { getPublic } from '@/services/http/commerce';
import type { ApiResult, CallOptions } from '@/services/http/options';
import { buildPath } from '@/services/http/paths';
import { userAgentHeader } from '@/services/http/settings';
import type { CmsComponent, CmsPage } from '@/services/product/pageRecords';
import type { MaterialAdResponse } from './advertising';
import {
  getMaterialAdApiBody,
  getMaterialAdApiHeader,
  getMaterialAdTokenApiParam,
  materialRequest,
  type MaterialToken,
} from './materialRequest';
import type { AppAdvertisement, BundleList, HomePageContent, StaticContentEntry } from './records';

export type Translations = Readonly<Record<string, string>>;
interface List<Entry> {
  data?: readonly Entry[];
}

const appUrl = (path: string) => `${EnvConfig.AppSchema}${path}`;
/**
 * Returns an object with the single key `$config`, so that callers can spread it among query
 * parameters: callConfig('x', { newApi: true }) gives { $config: { action: 'x', newApi: true } }.
 * The options are spread last, so an `action` among them would win.
 */
const callConfig = (action: string, options: CallOptions = {}) => ({ $config: { action, ...options } });

/**
 * The advertising platform's host. The configuration can change it, but not to an insecure host, because the app's
 * secret is sent there.
 */
const hostOf = (domain?: string | null) =>
  (domain?.startsWith('https://') ? domain : EnvConfig.MATERIAL_AD_URL).replace(/\/$/, '');

interface MaterialSlots {
  domain?: string | null;
  /**
   * The bare access token; getMaterialAdApiHeader adds the "bearer " prefix.
   */
  token: string;
  language: 'en' | 'zh-hk';
  pageCategory: string | readonly string[];
  /**
   * Two page categories with three codes give six entries in the request. Without codes there is
   * one entry for each category, but an empty list gives no entries at all.
   */
  pageTypeCode?: string | readonly string[];
}

/** Content that the shop's staff maintain (home page, texts, advertisements), and the advertising platform's. */
export const CmsApi = {
  getCustomConfig: async (configKey: string) =>
    PublicClient.get<HomePageContent>(buildPath(`${EnvConfig.WpSchema}/decorateCategory`, configKey), {
      params: callConfig('获取装修配置'),
    }),
  getFullScreenAd: () =>
    PublicClient.get<List<AppAdvertisement>>(appUrl('/advertisement/list'), { params: callConfig('获取全屏广告配置') }),
  // Calls with `newApi` are typed as an ApiResult around the body, and the others as the body
  // itself, so change the flag and the type together.
  getErrorMessageList: () =>
    PublicClient.get<ApiResult<List<ServerMessage>>>(appUrl('/appMsg/list'), {
      params: callConfig('获取APP Error Message', { newApi: true, header: { 'X-App-Name': 'LMT HK' } }),
    }),
  getSplashScreen: (platform: string) =>
    PublicClient.get<ApiResult<List<{ iconKey?: string }>>>(appUrl('/appSplash/list'), {
      params: { platform, ...callConfig('获取Splash Screen', { newApi: true }) },
    }),
  getAppIcon: (platform: string) =>
    PublicClient.get<ApiResult<unknown>>(appUrl('/appIcon/list'), {
      params: { platform, ...callConfig('获取APP Icon', { newApi: true }) },
    }),
  /** By default, the texts are in the app's language. */
  getTNC: ({ platform, lang }: { platform: string; lang?: 'en' | 'zt' }) =>
    PublicClient.get<ApiResult<List<StaticContentEntry>>>(appUrl('/staticContent/list'), {
      params: {
        platform,
        ...callConfig('获取TNC', { newApi: true, header: { 'Accept-Language': lang } }),
      },
    }),
  getRidaTranslation: (params: { bu: string; lang: string }) =>
    PublicClient.get<{ data?: Readonly<Record<string, Translations | undefined>> }>(appUrl('/translation/general'), {
      params: { ...params, ...callConfig('get app translations from mcms') },
    }),
  /** Converts an MP4 video to one that can be streamed. */
  callConvertVideoToTs: (params: { videoUrl: string }) =>
    PublicClient.json<{ data?: { tsUrl?: string } }>(appUrl('/media/mp4VideoToTs/convert'), {
      params: { ...params, ...callConfig('convertVideoToTs', { encryption: true }) },
    }),

  // The currency comes after the payload, so a caller can't override it.
  getHybrisCmsComponents: (payload: { componentIds: string; pageSize: number }) =>
    getPublic<{ component?: readonly CmsComponent[] }>(['cms', 'components'], { ...payload, curr: 'HKD' }),
  getInsiderFullScreenAd: (params: { fields: string; pageType: string; pageLabelOrId: string }) =>
    getPublic<CmsPage>(['cms', 'pages'], { ...params, ...callConfig('getInsiderFullScreenAd') }),
  getBundleList: async (bundleCode: string, params: { lang: string; curr: string }) =>
    PublicClient.get<BundleList>(buildPath(`${EnvConfig.HybrisSchema}/bundle/list`, bundleCode), { params }),

  // Doesn't check that credentials are configured; getMaterialFullAdToken asks hasMaterialAds
  // before calling this. The whole axios response is returned, because the token's age is later
  // worked out from its `date` header.
  getMaterialFullScreenToken: (domain?: string | null): Promise<MaterialToken> =>
    materialRequest.post(`${hostOf(domain)}/mp/oauth2/token`, getMaterialAdTokenApiParam()),
  // The headers are built for each call because the signature covers the current time in seconds.
  // This also resolves to the axios response, so the advertisements are in `data.data`.
  getMaterialFullScreenAd: ({ domain, token, language, pageCategory, pageTypeCode }: MaterialSlots) =>
    materialRequest.post<MaterialAdResponse>(
      `${hostOf(domain)}/mp/v1.0.0/ZUVAR/ad/AdMaterial`,
      getMaterialAdApiBody(language, pageCategory, pageTypeCode),
      { headers: { ...getMaterialAdApiHeader(token), ...userAgentHeader() } },
    ),
};
