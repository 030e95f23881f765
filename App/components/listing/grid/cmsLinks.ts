import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';

/** Opens the link of a cover: a JSON object, or the first one in an array. */
export function getCMSParamsToLink(value = '') {
  let link: unknown;
  try {
    link = JSON.parse(value);
  } catch {
    return;
  }
  const first: unknown = Array.isArray(link) ? link[0] : link;
  if (typeof first === 'object' && first !== null) handleModuleLink(first);
}

const NAMES: Readonly<Record<string, string | undefined>> = {
  ProductDetail: 'itemCode',
  promotionDetail: 'promotionType',
  PromotionPlp: 'promoId',
  PromotionBrand: 'brandCode',
  TopicDetail: 'topicId',
};
const PLAIN = ['StoreLocator', 'BuyItAgain', 'Home', 'Promotion', 'StoreOfferList'];

/** The parameters for a screen that a CMS page names; undefined if the screen cannot be opened this way. */
export function getCMSParams(screenName: string, code: string): Readonly<Record<string, string>> | undefined {
  if (screenName === 'ProductListing') return { categoryCode: code, comeFrom: 'cms' };
  const name = NAMES[screenName];
  if (name) return { [name]: code };
  return PLAIN.includes(screenName) ? {} : undefined;
}
