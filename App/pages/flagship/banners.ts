/*
 * Handles what a store's banners have in common wherever they are shown: reporting views, opening
 * one banner and opening the page with all promotions. Views and presses are described by the same
 * promotion data, so both carry the same name, dates and position for a banner.
 */
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { followLink, webPageOfLink } from '@/components/kit/followLink';
import { NavigationService } from '@/navigation/NavigationService';
import { mediaUrl } from '@/utils/cart/products';
import type { StoreComponent } from '@/utils/flagship/storePage';

/**
 * It is passed straight to map, so bannerPosition is the index in the list and starts at 0.
 * Callers of openStoreBanner must count in the same way.
 */
const promotionOf = ({ name, startDate = '', endDate = '' }: StoreComponent, bannerPosition: number) =>
  FAEventLogger.getGeneralItemListData('promotionBanner', {
    promotionName: name,
    startDate,
    endDate,
    pageType: 'flagship',
    slotPosition: 'banner',
    bannerPosition,
  });

export function reportBannerViews(banners: readonly StoreComponent[]) {
  // An empty list sends no event.
  if (banners.length > 0) FAEventLogger.sendFAViewPromotionEventlog(banners.map(promotionOf));
}

/** Opens the page with all promotions. It shows these banners only until the home page's tabs have loaded. */
export function openAllPromotions(banners: readonly StoreComponent[]) {
  const itemIndicator = banners.map(({ uid, name, title = name, picture, link }) => {
    // Without a link, or if webPageOfLink finds no page, the target stays undefined, but the
    // banner is still listed.
    const page = link && webPageOfLink(link);
    const target = page ? { params: { ...page, label: title } } : undefined;
    return {
      id: uid,
      url: mediaUrl(picture),
      altText: { en: title, zt: title },
      targetConfigV2: { en: target, zt: target },
    };
  });
  NavigationService.navigate('NewPromotionIndex', { items: { itemIndicator } });
}

export function openStoreBanner(banner: StoreComponent, index: number) {
  if (!banner.link) return;
  // A banner without a name is still opened, but its press is not logged.
  if (banner.name) {
    // The select event takes these two fields under other names, and the rest are passed on
    // unchanged.
    const { promotion_id: promoId, promotion_name: promoName, ...promotion } = promotionOf(banner, index);
    FAEventLogger.sendSelectPromotionEventLog({ promoId, promoName, ...promotion });
  }
  followLink(banner.link);
}
