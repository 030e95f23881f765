/*
 * Asks the recommendation service for products, keywords and image matches. Each request builds
 * its URL from the shop's configuration or a built-in path, then adds the service headers. The
 * top-ten lists go through the public client, while the others use the member client and include
 * the member's token. Settings and token are read from the store at the time of the call.
 */
import { EnvConfig, getNexoV3Url } from '@/config/EnvConfig';
import { MemberClient, PublicClient } from '@/services/http/clients';
import AppStore from '@/store/AppStore';
import MemberUtils from '@/utils/account/MemberUtils';
import { recommendationSettings, serviceHeaders, recommendationSetting, SITE_ID } from './service';

/** A refused request resolves to undefined, which callers must treat like an empty result. */
type Answer<T> = Promise<Partial<T & { recommendation_id: string }> | undefined>;

/** The URL for the configured or built-in path, with its placeholders replaced. */
function buildUrl(key: string, builtIn: string, places: Readonly<Record<string, string>> = {}) {
  // A missing setting arrives as an empty string, so this needs "||" and not "??".
  let path = recommendationSetting('NEXO', key) || builtIn;
  // Only the first occurrence of each placeholder is replaced, and one without an entry in
  // "places" stays in the path.
  for (const [place, value] of Object.entries({ ':baseSiteId': SITE_ID, ...places })) path = path.replace(place, value);
  return getNexoV3Url(recommendationSettings(), path);
}

/**
 * Despite the name, callers put this among the parameters or body fields, not the HTTP headers.
 */
const memberHeaders = () => ({ 'X-JWT-HASH': AppStore.getState().base.veltraToken ?? '' });
const getForMember = <T>(url: string, more: object = {}, config: { maxContentLength?: number } = {}) =>
  MemberClient.json<T>(url, { params: { ...memberHeaders(), ...more } }, { ...config, headers: serviceHeaders() });
const get = <T>(url: string) => PublicClient.get<T>(url, {}, { headers: serviceHeaders() });

const ALL_CATEGORIES = '1';
const FOOD = '04000000';
const MAX_ANSWER_SIZE = 10_000_000;

type Products = Answer<{ products: readonly { code: string }[] }>;

export const recommendationRequests = {
  // Without a category the code is "1", which gives "prodrecomm/browsed/zuvar/category/1".
  requestTop10BrowseProduct(categoryCode = ''): Products {
    const code = categoryCode || ALL_CATEGORIES;
    const builtIn = `prodrecomm/browsed/${SITE_ID}/category/${code}`;
    return get(buildUrl('VELTRA_TOP_10_BROWSE_PRODUCT_PATH', builtIn, { ':categoryId': code }));
  },
  // A configured path must spell its placeholder ":categoryCode" here, unlike the ":categoryId" of
  // the browsed products.
  requestTop10PurchaseProduct(categoryCode = ''): Products {
    const code = categoryCode || ALL_CATEGORIES;
    const builtIn = `prodrecomm/purchased/${SITE_ID}/category/${code}`;
    return get(buildUrl('TOP10_PURCHASE_PRODUCT', builtIn, { ':categoryCode': code }));
  },
  // Also works for a guest, who is sent with an empty member number.
  requestInspiredByYourBrowsingProduct(categoryCode = ''): Answer<{ products: readonly { base_product: string }[] }> {
    const memberNumber = AppStore.getState().base.isLogin ? MemberUtils.getMemberNumber() : '';
    const builtIn = `personalizedProductRecommendation/browsingHistory/${SITE_ID}`;
    return MemberClient.json(
      buildUrl('VELTRA_INSPIRED_BY_YOUR_BROWSING_PATH', builtIn),
      { memberNumber, category_code: categoryCode || FOOD, ...memberHeaders() },
      { headers: serviceHeaders(), stopHandle: true },
    );
  },
  requestGuessYouWantedToSearch: (): Answer<{
    reference_keyword_en: readonly string[];
    reference_keyword_zh_hk: readonly string[];
  }> => getForMember(buildUrl('GUESS_YOU_WANT_API', `gys/${SITE_ID}`)),
  requestImageSearch: (base64imgcode: string): Answer<{ top_10_similar_product_code: readonly string[] }> =>
    getForMember(
      buildUrl('IMAGE_SEARCH_API', 'imageSearch/lmtk'),
      { base64imgcode },
      { maxContentLength: MAX_ANSWER_SIZE },
    ),
  // The codes can be an array or a single string, so callers must handle both.
  getRecentlyView: (): Answer<{ productCode: readonly string[] | string }> =>
    getForMember(buildUrl('RECENTLY_VIEW_API', `browsingHistory/recentlyView/${SITE_ID}`)),
  // Without a first image the URI stays undefined instead of becoming the bare host.
  getImageUri: ({ images }: { images?: readonly { url?: string }[] }) => ({
    uri: images?.[0]?.url && EnvConfig.HYBRIS_K7_URL + images[0].url,
  }),
};
