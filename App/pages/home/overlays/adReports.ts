import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { callWhenMaterialFullScreenAdOnclick, callWhenMaterialFullScreenAdShow } from '@/analytics/events/promotions';
import type { PromotionItem } from '@/analytics/events/records';
import type { RootState } from '@/store/reducers';

type Ad = RootState['customModuleStore']['fullScreenAd'];

/** The advertisement's names in analytics, which depend on whether it comes from the platform or from the shop. */
function promotionOf(ad: Ad, isFromPlatform: boolean): PromotionItem {
  const { adPlanId, page_category, page_index = 0, ladingTarget = '' } = ad;
  const ownPromotion = { promotionName: ladingTarget.split('/').at(-2), slotPosition: 'fullpagead', bannerPosition: 0 };
  const soldPromotion = {
    promotionName: String(adPlanId),
    promotionId: String(adPlanId),
    slotPosition: page_category,
    bannerPosition: page_index,
  };
  const data = FAEventLogger.getGeneralItemListData('promotionBanner', {
    startDate: '',
    endDate: '',
    pageType: 'homepage',
    ...(isFromPlatform ? soldPromotion : ownPromotion),
  });
  const target = ladingTarget.split('/').at(-1) ?? '';
  return {
    promotion_id: data.promotion_id || target,
    promotion_name: data.promotion_name || target,
    creative_slot: data.creative_slot,
    creative_name: data.creative_name || ladingTarget || 'not set',
  };
}

const slotOf = ({ page_category, page_index }: Ad, url: string) =>
  FAEventLogger.getVantroParams(url, page_category, page_index);

/** Reports a view of the advertisement. Returns what `reportAdTap` needs. */
export function reportAdView(ad: Ad) {
  const promotion = promotionOf(ad, Boolean(ad.fromAdVideo || ad.image));
  FAEventLogger.sendFAViewPromotionEventlog([promotion]);
  if (ad.onShowEvent) callWhenMaterialFullScreenAdShow(ad.onShowEvent, ad.accessToken, slotOf(ad, ad.onShowEvent));
  return promotion;
}

export function reportAdTap(ad: Ad, promotion?: PromotionItem) {
  FAEventLogger.sendSelectPromotionEventLog(promotion);
  if (ad.onClickEvent && ad.accessToken)
    callWhenMaterialFullScreenAdOnclick(ad.onClickEvent, ad.accessToken, slotOf(ad, ad.onClickEvent));
}
