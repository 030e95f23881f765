import { useAnswer } from '@/components/kit/useAnswer';
import { I18n } from '@/i18n';
import { dispatchAsync } from '@/store/dispatchAsync';
import PromotionActions from '@/store/promotions/slice';

interface Listing {
  isPromo: boolean;
  code: string;
  name?: string;
  description?: string;
  promotionTag?: string;
}

/** A listing's name and what is said above it. Links and carts know no more of a promotion than its code. */
export function usePromotionTexts({ isPromo, code, name, description, promotionTag }: Listing) {
  const textKey = isPromo && description === undefined ? code : undefined;
  const tagKey = isPromo && !name ? promotionTag || undefined : undefined;
  const text = useAnswer({
    key: textKey,
    isPublic: true,
    ask: async () => dispatchAsync<string>((resolve) => PromotionActions.getLDesc(code, resolve)),
  });
  const tag = useAnswer({
    key: tagKey,
    isPublic: true,
    ask: async () => dispatchAsync<string>((resolve) => PromotionActions.getTag(promotionTag ?? '', resolve)),
  });
  return {
    name: name || tag.answer || (isPromo && !promotionTag ? I18n.t('goodsDetail.promotionTitle') : ''),
    description: description ?? text.answer,
    /** Asks again for what has not arrived. */
    retry: () => {
      if (textKey && text.answer === undefined) text.refresh();
      if (tagKey && tag.answer === undefined) tag.refresh();
    },
  };
}
