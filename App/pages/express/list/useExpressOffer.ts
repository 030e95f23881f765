import { usePromotionTexts } from '@/components/promotions/usePromotionTexts';
import type { PromotionData } from '@/services/product/requests';

const asText = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/** The offer whose products are listed, with its texts. Some callers pass these, and some only a code. */
export function useExpressOffer(promotion: PromotionData = {}) {
  const { promoCode, promotionDescription, data, promotionData, tag } = promotion;
  const code = typeof promoCode === 'number' ? String(promoCode) : (asText(promoCode) ?? '');
  const { name, description } = usePromotionTexts({
    isPromo: code !== '',
    code,
    name: asText(promotionData?.description),
    description: asText(promotionDescription) ?? asText(data),
    promotionTag: tag?.zuduTagCode,
  });
  return { code, title: name, description };
}
