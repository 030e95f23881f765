import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { analyticsPromotionOf } from '@/custom-module/home/heroBanners';
import { localizedLink } from '@/custom-module/home/ImgItem';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import { reportError } from '@/platform/errors';
import type { ModuleItem } from '@/services/home/records';
import type { ExpressModuleProps } from './props';

/** Reports a tap on the banner at `position`, and opens its link. */
export function openExpressBanner(
  { data: { config, fnkComponentId = '' }, lang }: ExpressModuleProps,
  { targetConfigV2, uri }: ModuleItem,
  position: number,
  comeFrom?: string,
) {
  const link = localizedLink(lang, targetConfigV2);
  if (!link) return;
  const { label: name = '', startDate, endDate, value = '' } = link.params ?? {};
  try {
    if (link.params) {
      const bannerSlot = { slotPosition: 'herobanner', bannerPosition: position };
      const promotion = analyticsPromotionOf({ name, startDate, endDate, ...bannerSlot });
      // With `promoId`, the view of the page that opens is credited to the promotion.
      FAEventLogger.sendSelectPromotionEventLog({ ...promotion, promoId: promotion.promotion_id });
      NexoClient.postNexoClickBannerEvent({
        targetPath: value,
        componentId: config?.selectedUid ?? '',
        componentType: fnkComponentId,
        bannerId: link.id,
        title: link.label,
        creative: uri?.[lang],
      });
    }
  } catch (error) {
    reportError(error, 'express banner');
  }
  handleModuleLink(comeFrom ? { ...link, comeFrom } : link);
}
