/*
 * Finds a shopper's favourite brands in two steps: one request ranks the brands, and a second one
 * fetches the records for the codes of the first six.
 */
import type { BrandRecord } from '@/services/product/searchRecords';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import AppStore from '@/store/AppStore';
import MemberUtils from '@/utils/account/MemberUtils';

export interface Favourites {
  codes: string;
  brands: readonly BrandRecord[];
  /** "-1" if these are the favourites of all shoppers. */
  customer: string;
  nexoReferrerData: { recommendation_id?: string };
}

const MAX_BRANDS = 6;

/** The brands that this shopper buys most, or else those that all shoppers do. */
export async function loadFavouriteBrands(): Promise<Favourites | undefined> {
  const { buConfig, isLogin, veltraToken = '' } = AppStore.getState().base;
  const memberNumber = isLogin ? MemberUtils.getMemberNumber() : '';
  const answer = await PromotionApi.getFavoriteBrands({ memberNumber, 'X-JWT-HASH': veltraToken }, buConfig);
  // A missing answer is an error, whereas an answer without brand codes gives undefined.
  if (!answer) throw new Error('The favourite brands did not arrive');
  const favourites = answer.categories?.[0]?.brands?.slice(0, MAX_BRANDS) ?? [];
  // An entry without a code becomes an empty array, which flatMap drops: A, none and B give "A,B".
  const codes = favourites.flatMap(({ brand }) => brand || []).join(',');
  if (!codes) return undefined;
  const { brands = [] } = await PromotionApi.getMultipleBrandInfo({ codes });
  // The records are cut again, in case the lookup returns more than were asked for.
  return {
    codes,
    brands: brands.slice(0, MAX_BRANDS),
    customer: answer.customer_id ?? '',
    nexoReferrerData: { recommendation_id: answer.recommendation_id },
  };
}
