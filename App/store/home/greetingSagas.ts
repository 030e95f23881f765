import { all, call, put, select } from 'typed-redux-saga';
import type { MaterialAdResponse } from '@/services/home/advertising';
import { CmsApi } from '@/services/home/CmsApi';
import type { AppAdvertisement } from '@/services/home/records';
import { popupBannerOf } from '@/utils/home/popupBanner';
import { ignoringErrors } from '../base/ignoringErrors';
import BaseActions from '../base/slice';
import type { RootState } from '../reducers';
import { setBannerAds } from './bannerSagas';
import { getMaterialFullAd, getMaterialToken } from './materialSagas';
import CustomModuleActions from './slice';

const MINUTE = 60_000;

/** Whether the full-screen advertisement may be shown again: after its pause, or when the shop has changed it. */
function canShowAdvertisement(ad: AppAdvertisement, { adsTimestamp: last, deliveryFilter }: RootState['base']) {
  // On the first visit, the tutorial is shown first.
  if (!last || Object.keys(last).length === 0) return !deliveryFilter;
  const isChanged =
    last.lastUpdatedBanner !== ad.lastUpdatedBanner ||
    last.lastUpdatedHideSplashAdTime !== ad.lastUpdatedHideSplashAdTime;
  return isChanged || Date.now() > (last.currentTimestamp ?? 0) + Number(last.hideSplashAdTime) * MINUTE;
}

/** Loads the shop's own advertisements, and returns the full-screen one if it may be shown. */
export const getCmsFullAd = ignoringErrors(function* () {
  const { data } = yield* call(CmsApi.getFullScreenAd);
  if (!Array.isArray(data)) return undefined;
  const ads: readonly AppAdvertisement[] = data;
  yield* put(CustomModuleActions.setFloatBtnAd(ads.filter(({ type }) => type === 'FLOATING_POPUP_AD')));
  yield* setBannerAds(ads);
  yield* put(CustomModuleActions.setVideoFullScreenAd(ads.find(({ type }) => type === 'SPLASH_VIDEO_AD') ?? null));

  const greeting = ads.find(({ type }) => type === 'FULL_SCREEN_AD');
  if (!greeting || !canShowAdvertisement(greeting, yield* select(({ base }: RootState) => base))) return undefined;
  yield* put(BaseActions.setAdsTimestamp({ ...greeting, currentTimestamp: Date.now() }));
  return greeting;
});

/** Returns the campaign popup of a page, if it has one. */
export const getInsiderAd = ignoringErrors(function* (fields: string, pageType: string, pageLabelOrId: string) {
  return popupBannerOf(yield* call(CmsApi.getInsiderFullScreenAd, { fields, pageType, pageLabelOrId }));
});

const bidOf = (answer?: MaterialAdResponse) => answer?.data?.seatbid?.[0]?.bid?.[0];

/** Shows the first advertisement of an answer in full screen. */
export function* getMaterialFullAdSuccess(answer: MaterialAdResponse, accessToken: string) {
  const { adm = {}, pm, cm } = bidOf(answer) ?? {};
  const viewUrl = pm?.[0];
  const planParameter = viewUrl?.split('&').find((part) => part.startsWith('l='));
  const ad = {
    adPlanId: planParameter?.slice(2),
    creative_name: adm.creative_name,
    id: answer.data?.id ?? '',
    page_category: adm.page_category ?? '',
    page_index: adm.page_index ?? 0,
    image: adm.pic_urls?.[0] ?? null,
    fromAdVideo: adm.video_urls?.[0] ?? null,
    ladingTarget: adm.landing_page,
    onClickEvent: cm?.[0],
    onShowEvent: viewUrl,
  };
  // `adsTimestamp` is saved on the device, where the token must not be stored.
  yield* put(BaseActions.setAdsTimestamp({ ...ad, currentTimestamp: Date.now() }));
  yield* put(CustomModuleActions.setFullScreenAd({ ...ad, accessToken }));
}

/** Requests a full-screen advertisement from the advertising platform, and returns it with the token. */
function* getSplash(domain?: string) {
  const token = yield* getMaterialToken();
  const answer = token ? yield* getMaterialFullAd(domain, token, 'Splash') : undefined;
  const { pic_urls, video_urls } = bidOf(answer)?.adm ?? {};
  return answer && token && (pic_urls?.[0] || video_urls?.[0]) ? { answer, token } : undefined;
}
function* nothing() {}

/** Chooses the full-screen advertisement: an advertiser's image or video, else a campaign, else the shop's own. */
export const getFullAd = ignoringErrors(function* (
  hasMaterial: boolean,
  domain: string | undefined,
  hasCampaigns: boolean,
) {
  const { own, sold, campaign } = yield* all({
    own: call(getCmsFullAd),
    sold: hasMaterial ? call(getSplash, domain) : call(nothing),
    campaign: hasCampaigns ? call(getInsiderAd, 'DEFAULT', 'ContentPage', 'web3-homepage') : call(nothing),
  });
  if (sold) yield* getMaterialFullAdSuccess(sold.answer, sold.token);
  else if (campaign) yield* put(CustomModuleActions.setInsiderFullScreenAd(campaign));
  else if (own) yield* put(CustomModuleActions.setFullScreenAd(own));
});
