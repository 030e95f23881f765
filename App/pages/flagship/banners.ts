import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { EnvConfig } from '@/config/EnvConfig';
import { handleDeeplinkJump } from '@/navigation/links/DeepLinkRouter';
import { NavigationService } from '@/navigation/NavigationService';
import { mediaUrl } from '@/utils/cart/products';
import type { StoreComponent } from '@/utils/flagship/storePage';

const promotionOf = ({ name, startDate = '', endDate = '' }: StoreComponent, bannerPosition: number) =>
  FAEventLogger.getGeneralItemListData('promotionBanner', {
    promotionName: name,
    startDate,
    endDate,
    pageType: 'flagship',
    slotPosition: 'banner',
    bannerPosition,
  });

export function reportBanners(banners: readonly StoreComponent[]) {
  if (banners.length > 0) FAEventLogger.sendFAViewPromotionEventlog(banners.map(promotionOf));
}

/** Whatever has no host belongs to the web shop. */
const addressOf = (link: string) =>
  /^[a-z][\w+.-]*:\/\//i.test(link) ? link : `${EnvConfig.WEBSITE_K7_URL}${link.startsWith('/') ? '' : '/'}${link}`;

/** Opens a page with all of them below each other. */
export function openAll(banners: readonly StoreComponent[]) {
  const itemIndicator = banners.map(({ uid, name, title = name, picture, link }) => {
    const target = link ? { params: { contentType: 'URL', value: addressOf(link), label: title } } : undefined;
    return {
      id: uid,
      url: mediaUrl(picture),
      altText: { en: title, zt: title },
      targetConfigV2: { en: target, zt: target },
    };
  });
  NavigationService.navigate('NewPromotionIndex', { items: { itemIndicator } });
}

export function openBanner(banner: StoreComponent, index: number) {
  if (!banner.link) return;
  if (banner.name) FAEventLogger.sendSelectPromotionEventLog(promotionOf(banner, index));
  handleDeeplinkJump(addressOf(banner.link));
}

/** Follows the link of a brand, or of what an editor has put together. */
export function openLink(link?: string, from?: string) {
  if (link) handleDeeplinkJump(addressOf(link), null, from);
}
