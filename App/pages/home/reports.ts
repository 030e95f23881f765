import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { inLanguage } from '@/i18n';
import type { CustomModuleConfig, HomeTabConfig, ModuleLanguage } from '@/services/home/records';
import { parseModules } from '@/utils/home/moduleConfig';
import { readLocalized } from '@/utils/home/tabs';

/** The name of a tab in analytics. */
export const getCurrentCategoryNameEn = (homeConfig: readonly HomeTabConfig[], page: number) =>
  (readLocalized(homeConfig[page]?.templetNameV2)?.en || homeConfig[page]?.text?.en || '').toLowerCase();

export const sendScreenViewAnalyticsEvent = (categoryName = '') =>
  FAEventLogger.sendScreenViewEvent(
    { screen_class: 'homepage', content_group: 'homepage', screen_name: `homepage_${categoryName}` },
    false,
  );

/** Modules whose banners are reported as promotions. Hero banners report their own. */
const slots: Readonly<Record<string, string | undefined>> = {
  rectangleBannerModule: 'salesbanner',
  collectionBannerModule: 'collectionBanner',
  squareCollectionBannerModuleModule: 'squareCollectionBannerModuleBanner',
  storyProductBlockModule: 'storyProductBanner',
};

interface Shown {
  promotionName?: string;
  startDate?: string;
  endDate?: string;
}

function promotionsOf({ config, name, startDate, endDate }: CustomModuleConfig, lang: ModuleLanguage): Shown[] {
  if (config?.itemList?.length)
    return config.itemList.filter(Boolean).map((item) => {
      const { label, ...dates } = item.targetConfigV2?.[lang]?.params ?? {};
      return { promotionName: label, startDate: dates.startDate, endDate: dates.endDate };
    });
  return config?.targetConfigV2?.[lang]
    ? [{ promotionName: name, startDate: startDate || config.startDate, endDate: endDate || config.endDate }]
    : [];
}

/** Reports the promotions on a tab's page. */
export function sendPromotionAnalyticsEvent(
  homeConfig: readonly HomeTabConfig[],
  homePageNumber = 0,
  lang?: string,
  categoryName = '',
) {
  const modules = parseModules(homeConfig[homePageNumber]?.configJson) ?? [];
  if (modules.length === 0) return;
  const shownModules = modules.flatMap((module) => {
    const slotPosition = slots[module.fnkComponentId ?? '']?.toLowerCase();
    if (!slotPosition) return [];
    return promotionsOf(module, inLanguage({ en: 'en', zt: 'zt' }, lang)).map(
      ({ promotionName = '', startDate = '', endDate = '' }, bannerPosition) =>
        FAEventLogger.getGeneralItemListData('promotionBanner', {
          categoryName,
          promotionName,
          startDate,
          endDate,
          pageType: 'homepage',
          slotPosition,
          bannerPosition,
        }),
    );
  });
  FAEventLogger.sendFAViewPromotionEventlog(shownModules);
}
