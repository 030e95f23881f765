import { call, put } from 'typed-redux-saga';
import { CmsApi } from '@/services/home/CmsApi';
import type { AppAdvertisement } from '@/services/home/records';
import { createLatestGuard } from '@/utils/createLatestGuard';
import CustomModuleActions from './slice';

const banners = {
  MYACC_BANNER_AD: CustomModuleActions.setMyaccBannerAd,
  PDP_BANNER_AD: CustomModuleActions.setPDPBannerAd,
  CHECKOUT_PROCESS_BANNER_AD: CustomModuleActions.setCheckoutProcessBannerAd,
  THANKYOU_PAGE_BANNER_AD: CustomModuleActions.setThankyouPageBannerAd,
  SECTION_BANNER_AD: CustomModuleActions.setSectionBannerAd,
  PLP_BANNER_AD: CustomModuleActions.setPlpBannerAd,
};

/** Stores each of the shop's advertisements in the field for its type. */
export function* setBannerAds(ads: readonly AppAdvertisement[]) {
  for (const [type, store] of Object.entries(banners)) yield* put(store(ads.find((ad) => ad.type === type)));
}

const requests = createLatestGuard();

export function* loadBanners() {
  const isNewest = requests.start('banners');
  const { data } = yield* call(CmsApi.getFullScreenAd);
  // An older answer may be in another language.
  if (Array.isArray(data) && isNewest()) yield* setBannerAds(data);
}
