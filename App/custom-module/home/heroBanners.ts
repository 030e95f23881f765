import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { MaterialBannerItem } from '@/services/home/advertising';
import type { Localized, ModuleItem, ModuleLanguage } from '@/services/home/records';
import { toTimestamp } from '@/utils/dates/clock';
import type { CustomModuleProps } from '../props';

/** A banner of the shop, or of an advertiser. */
export type HeroBanner = ModuleItem | MaterialBannerItem;
export const isAdvertisement = (banner: HeroBanner): banner is MaterialBannerItem =>
  'onClickEvent' in banner && banner.onClickEvent !== undefined;

export function isCurrent({ startDate, endDate }: ModuleItem) {
  const now = Date.now();
  return !endDate || (toTimestamp(startDate ?? '') < now && now < toTimestamp(endDate));
}

const placeOf = ({ page_index }: MaterialBannerItem) => Number.parseInt(String(page_index), 10) || 0;

/** Inserts advertisements at the positions that they were sold for, the first being 1. */
export function mergeBanners(banners: readonly ModuleItem[], advertisements: readonly MaterialBannerItem[]) {
  const merged: HeroBanner[] = [...banners];
  for (const banner of advertisements.toSorted((a, b) => placeOf(a) - placeOf(b)))
    merged.splice(Math.max(1, placeOf(banner)) - 1, 0, banner);
  return merged;
}

/** The image can be in any of these fields. */
interface AnyPicture {
  uri?: Localized | string;
  url?: string;
  image?: { url?: string } | string;
  media?: { url?: string };
}
export function bannerImage(banner: HeroBanner, lang: ModuleLanguage) {
  const { uri, url, image, media } = banner as AnyPicture;
  const imageUrl = typeof uri === 'string' ? uri : uri?.[lang] || uri?.zt;
  // URLs without a host are loaded from the media servers.
  return imageUrl || url || (typeof image === 'string' ? image : image?.url) || media?.url || '';
}

const orNotSet = (text?: string) => text || 'not set';

export function getFirebaseItem(
  banner: HeroBanner,
  { lang, categoryNameEn, titleEn }: Pick<CustomModuleProps, 'lang' | 'categoryNameEn' | 'titleEn'>,
  bannerPosition: number,
) {
  const bannerSlot = { slotPosition: 'herobanner', bannerPosition, category: categoryNameEn ?? titleEn };
  return isAdvertisement(banner)
    ? analyticsPromotionOf({ ...bannerSlot, name: String(FAEventLogger.getVantroAdPlanId(banner.onClickEvent)) })
    : analyticsPromotionOf({
        ...bannerSlot,
        name: banner.targetConfigV2?.[lang]?.label,
        startDate: FAEventLogger.returnDateOnlyForEventLog(banner.startDate),
        endDate: FAEventLogger.returnDateMMDDOnlyForEventLog(banner.endDate),
      });
}

interface Shown {
  name?: string;
  category?: string;
  startDate?: string;
  endDate?: string;
  slotPosition: string;
  bannerPosition: number;
}
/** The promotion that is reported when a banner is shown or tapped. */
export function analyticsPromotionOf({ name, category = '', startDate = '', endDate = '', ...place }: Shown) {
  const data = FAEventLogger.getGeneralItemListData('promotionBanner', {
    categoryName: category,
    promotionName: name,
    promotionId: name,
    startDate,
    endDate,
    pageType: 'homepage',
    ...place,
  });
  return {
    promotion_id: orNotSet(data.promotion_id),
    promotion_name: orNotSet(data.promotion_name),
    creative_slot: data.creative_slot,
    creative_name: orNotSet(data.creative_name),
  };
}
