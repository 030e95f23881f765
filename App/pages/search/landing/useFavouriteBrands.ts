import { useEffect, useState } from 'react';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import type { BrandRecord } from '@/services/product/searchRecords';
import AppStore from '@/store/AppStore';
import MemberUtils from '@/utils/account/MemberUtils';

export interface Favourites {
  codes: string;
  brands: readonly BrandRecord[];
  /** "-1" for everybody's favourites. */
  customer: string;
  nexoReferrerData: { recommendation_id?: string };
}

const MOST = 6;

async function load(): Promise<Favourites | undefined> {
  const { buConfig, isLogin, veltraToken = '' } = AppStore.getState().base;
  if (buConfig?.NEXO?.SEARCH_FAVOURITE_CATEGORY_ENABLE === false) return undefined;
  const memberNumber = isLogin ? MemberUtils.getMemberNumber() : '';
  const answer = await PromotionApi.getFavoriteBrands({ memberNumber, 'X-JWT-HASH': veltraToken }, buConfig);
  const favourites = answer?.categories?.[0]?.brands?.slice(0, MOST) ?? [];
  const codes = favourites.flatMap(({ brand }) => brand || []).join(',');
  if (!codes) return undefined;
  const { brands = [] } = await PromotionApi.getMultipleBrandInfo({ codes });
  return {
    codes,
    brands: brands.slice(0, MOST),
    customer: isLogin ? (answer?.customer_id ?? '') : '-1',
    nexoReferrerData: { recommendation_id: answer?.recommendation_id },
  };
}

/** The brands that a member buys most. Without an answer there is nothing to show, which needs no words. */
export function useFavouriteBrands() {
  const [favourites, setFavourites] = useState<Favourites>();
  useEffect(() => {
    load().then(setFavourites, () => undefined);
  }, []);
  return favourites;
}
