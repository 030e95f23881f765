import { EnvConfig, getNexoDomain, getNexoV3Url } from '@/config/EnvConfig';
import type { BuConfig } from '@/services/base/records';
import { MemberClient, PublicClient } from '@/services/http/clients';
import { encodePathSegment } from '@/services/http/paths';
import type { HashTags } from '@/services/promotions/records';
import AppStore from '@/store/AppStore';
import { stripBpPrefix } from '@/utils/cart/ids';
import type { Recommendations } from './pageRecords';
import type { ExclusiveProducts, FavoriteBrands, TopKeyword } from './searchRecords';

/** This shop's site ID in the recommendation service. */
const SITE = 'zuvar';

interface Configured {
  param?: { buConfig?: BuConfig };
}
type Action = Configured & { itemCode: string };

const setting = (config: BuConfig | undefined, key: string) => {
  const value = config?.NEXO?.[key];
  return typeof value === 'string' ? value : undefined;
};

const headers = (config?: BuConfig) => ({ apikey: setting(config, 'VELTRA_API_KEY') ?? EnvConfig.VELTRA_API_KEY });

const fillPath = (template: string, code = '') =>
  template.replace(':baseSiteId', SITE).replace(':productCode', () => code);

/** Requests a list that the configuration can switch off or move. If it is off, the result is undefined. */
async function requestProducts(
  { param: { buConfig } = {} }: Configured,
  code: string,
  [isOn, place]: [isOn: string, place: string],
  builtInPath: string,
): Promise<Recommendations | undefined> {
  if (buConfig?.NEXO?.[isOn] === false) return undefined;
  const path = fillPath(setting(buConfig, place) || builtInPath, encodePathSegment(code));
  return PublicClient.get<Recommendations>(getNexoV3Url(buConfig, path), {}, { headers: headers(buConfig) });
}

/** Removes host and version from a configured path. */
const stripServer = (path: string) =>
  path
    .replace(/^https?:\/\/[^/]+\/(?=ai\/)/, '')
    .replace(/^\/?ai\/(prodrecomm\/v\d+\/|v\d+\/prodrecomm\/)?/, '')
    .replace(/^\/*prodrecomm\/(v\d+\/)?/, '')
    .replace(/^\/+/, '');

function keywordsPath(language: string, template?: string) {
  if (!template) return `hotKeywords/${SITE}?lang=${language}`;
  const path = fillPath(template);
  if (path.includes(':lang')) return path.replace(':lang', language);
  const named = /([?&]lang=)[^&]*/i;
  if (named.test(path)) return path.replace(named, `$1${language}`);
  return `${path}${path.includes('?') ? '&' : '?'}lang=${language}`;
}

interface Tagged extends Configured {
  param: { categoryCode?: string; productCode: string; buConfig?: BuConfig };
}
/** A product's hashtags. Without an API key, no request is sent. */
export async function getPDPHashTags({ param: { categoryCode = '', productCode, buConfig } }: Tagged) {
  const extra = { headers: headers(buConfig) };
  if (!extra.headers.apikey) return undefined;
  const template =
    setting(buConfig, 'VELTRA_RELATEDTAG') ??
    'prodrecomm/relatedTags/:baseSiteId/category/:categoryCode/product/:productCode';
  const path = fillPath(template, encodePathSegment(stripBpPrefix(productCode))).replace(':categoryCode', () =>
    encodePathSegment(categoryCode),
  );
  return PublicClient.get<HashTags | undefined>(getNexoV3Url(buConfig, path), {}, extra);
}

/** Requests to the recommendation service. If it refuses one, the result is undefined. */
export const recommendations = {
  getTopRecommendation: async ({ action, buConfig }: { action: Action; buConfig?: BuConfig }) => {
    const template = setting(buConfig, 'VELTRA_COMBO_SET_RECOMMENDATION_PATH') || `${SITE}/products/:productCode`;
    const path = stripServer(fillPath(template, encodePathSegment(stripBpPrefix(action.itemCode))));
    const url = `${getNexoDomain(buConfig)}/ai/prodrecomm/v3/${path}`;
    return PublicClient.get<Recommendations | undefined>(url, {}, { headers: headers(buConfig) });
  },
  getComboSetRecommendation: (action: Configured & { productCode: string }) =>
    requestProducts(
      action,
      stripBpPrefix(action.productCode),
      ['VELTRA_COMBO_SET_RECOMMENDATION_COMBOSET_ENABLE', 'VELTRA_COMBO_SET_RECOMMENDATION_COMBOSET_PATH'],
      'prodrecomm/comboset/:baseSiteId/product/:productCode',
    ),
  getFrequentlyBoughtTogether: (action: Action) =>
    requestProducts(
      action,
      stripBpPrefix(action.itemCode),
      ['VELTRA_FREQUENTLY_BOUGHT_TOGETHER_ENABLE', 'VELTRA_FREQUENTLY_BOUGHT_TOGETHER_PATH'],
      'frequentlyBuyTogether/:baseSiteId/:productCode',
    ),
  /** This list needs the full product code, with "BP_". */
  getSubstitutionProducts: (action: Action) =>
    requestProducts(
      action,
      action.itemCode,
      ['VELTRA_SUBSTITUTION_PRODUCTS_ENABLE', 'VELTRA_SUBSTITUTION_PRODUCTS_PATH'],
      'prodrecomm/substitutional/:baseSiteId/product/:productCode',
    ),
  getLevelThreeProductRecommendation: (action: Action) =>
    requestProducts(
      action,
      stripBpPrefix(action.itemCode),
      ['VELTRA_SIMILARITY_PRODUCT_ENABLE', 'VELTRA_SIMILARITY_PRODUCT'],
      'similarityProductRecommendation/:baseSiteId/products/:productCode',
    ),

  getTopTenKeywords: async ({ buConfig, lang }: { buConfig?: BuConfig; lang?: string } = {}) => {
    const { base } = AppStore.getState();
    const config = buConfig ?? base.buConfig;
    const path = keywordsPath(lang ?? base.session?.lang ?? 'en', setting(config, 'VELTRA_GET_TOP_TENKEYWORDS_PATH'));
    return PublicClient.get<{ keywords?: readonly TopKeyword[] } | undefined>(
      getNexoV3Url(config, path),
      {},
      { headers: headers(config) },
    );
  },
  /** The brands that the member buys most, by category. Guests get the most popular ones. */
  getFavoriteBrands: async (body: { memberNumber: string; 'X-JWT-HASH': string }, buConfig?: BuConfig) => {
    const template =
      setting(buConfig, 'VELTRA_FAVORITE_BRANDS_PATH') ?? 'personalizedBrandRecommendation/category/:baseSiteId';
    return MemberClient.json<FavoriteBrands | undefined>(getNexoV3Url(buConfig, fillPath(template)), body, {
      stopHandle: true,
      headers: headers(buConfig),
    });
  },
  /** Products that the service has chosen for the member. */
  getExclusiveProducts: async ({ buConfig, memberNumber }: { buConfig?: BuConfig; memberNumber: string }) => {
    const template =
      setting(buConfig, 'VELTRA_PERSONALIZED_RECOMMENDATION') ??
      'personalizedProductRecommendation/orderHistory/:baseSiteId?pageSize=20&currentPage=1';
    const answer = await MemberClient.json<(ExclusiveProducts & { data?: ExclusiveProducts }) | undefined>(
      getNexoV3Url(buConfig, fillPath(template)),
      { memberNumber, 'X-JWT-HASH': AppStore.getState().base.veltraToken ?? '' },
      { stopHandle: true, headers: headers(buConfig) },
    );
    // Some answers are wrapped.
    return answer?.data ?? answer;
  },
};
