import { PromotionApi } from '@/services/promotions/PromotionApi';
import type { BrandDetail } from '@/services/promotions/records';

/** Where the banner of the brand's page in the web shop leads. */
export async function findBannerLink(label: string) {
  const { contentSlots } = await PromotionApi.getMultipleBrandPromotion(label);
  const slot = contentSlots?.contentSlot?.find(({ position }) => position === 'PLPHeaderBanner');
  const link = slot?.components?.component?.[0]?.urlLink;
  return typeof link === 'string' ? link : undefined;
}

export interface Topic {
  topicId: string;
  type: 'Brand' | 'Cat';
  title: string;
}

/** A topic whose query cannot be read, or that has no name, is left out. */
export const readTopics = ({ topics = [] }: BrandDetail, lang: 'en' | 'zt') =>
  topics.flatMap(({ queryStr = '', title }): Topic[] => {
    try {
      const [{ id, name }] = JSON.parse(queryStr) as [{ id?: string | number; name?: string }];
      const text = title?.[lang];
      return id && text ? [{ topicId: String(id), type: name === 'BRD' ? 'Brand' : 'Cat', title: text }] : [];
    } catch {
      return [];
    }
  });
