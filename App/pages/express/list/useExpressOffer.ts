import { usePromotionTexts } from '@/components/promotions/usePromotionTexts';
import type { PromotionData } from '@/services/product/requests';

const textIn = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/** The offer whose products are listed, with its texts. Some callers pass these, and some only a code. */
export function useExpressOffer(given: PromotionData = {}) {
  const { promoCode, promotionDescription, data, promotionData, tag } = given;
  const code = typeof promoCode === 'number' ? String(promoCode) : (textIn(promoCode) ?? '');
  const { name, description } = usePromotionTexts({
    isPromo: code !== '',
    code,
    name: textIn(promotionData?.description),
    description: textIn(promotionDescription) ?? textIn(data),
    promotionTag: tag?.zuduTagCode,
  });
  return { code, title: name, description };
}
