import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { inLanguage } from '@/i18n';
import type { LinkTarget, ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';
import type { Localized, ModuleLanguage } from '@/services/home/records';

/** The text in the shopper's language, or in another one if it is missing. */
export const localizedText = (text: Localized | undefined, lang: ModuleLanguage) =>
  text?.[lang] || text?.en || text?.zh || text?.zt || '';

/** Copies a link and adds the language and other parameters, because the link itself belongs to the store. */
export const withLanguageParams = (
  link: ModuleLinkParams,
  lang: ModuleLanguage,
  moreLink?: LinkTarget,
): ModuleLinkParams => ({
  ...link,
  params: { ...link.params, lang: inLanguage({ en: 'en', zt: 'zh-hk' }, lang), ...moreLink },
});

/** Reports a tap on a module's own banner. */
export function reportModuleBannerTap(
  { params: { label = '', value = '', startDate = '', endDate = '' } = {} }: ModuleLinkParams,
  slotPosition: string,
) {
  const banner = FAEventLogger.getGeneralItemListData('promotionBanner', {
    promotionName: label,
    startDate,
    endDate,
    pageType: 'homepage',
    slotPosition,
    bannerPosition: '0',
  });
  FAEventLogger.sendSelectPromotionEventLog({
    promoId: banner.promotion_id || value,
    promoName: banner.promotion_name || label,
    creative_slot: banner.creative_slot,
    creative_name: banner.creative_name || label,
  });
}
