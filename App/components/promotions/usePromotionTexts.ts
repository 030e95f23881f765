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

/** The name and description of a listing. They are requested if a link or a cart only provides the promotion's code. */
export function usePromotionTexts({ isPromo, code, name, description, promotionTag }: Listing) {
  const textKey = isPromo && description === undefined ? code : undefined;
  const tagKey = isPromo && !name ? promotionTag || undefined : undefined;
  const text = useAnswer({
    key: textKey,
    isPublic: true,
    request: async () => dispatchAsync<string>((resolve) => PromotionActions.getLDesc(code, resolve)),
  });
  const tag = useAnswer({
    key: tagKey,
    isPublic: true,
    request: async () => dispatchAsync<string>((resolve) => PromotionActions.getTag(promotionTag ?? '', resolve)),
  });
  return {
    name:
      name ||
      tag.answer ||
      // An empty answer means that the tag has no name.
      (isPromo && (!promotionTag || tag.answer === '') ? I18n.t('goodsDetail.promotionTitle') : ''),
    description: description ?? text.answer,
    /** Requests missing texts again. */
    retry: () => {
      if (textKey && text.answer === undefined) text.refresh();
      if (tagKey && tag.answer === undefined) tag.refresh();
    },
  };
}
