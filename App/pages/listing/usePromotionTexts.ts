import { useEffect, useState } from 'react';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import PromotionActions from '@/store/promotions/slice';
import type { Listing } from './describeListing';

/** A listing's name and what is said above it. Links and carts know no more of a promotion than its code. */
export function usePromotionTexts({ isPromo, code, name, description, promotionTag }: Listing) {
  const [found, setFound] = useState<{ name?: string; description?: string }>({});
  const needsText = isPromo && description === undefined;
  const needsName = isPromo && !name;
  useEffect(() => {
    if (needsText)
      AppStore.dispatch(PromotionActions.getLDesc(code, (text) => setFound((old) => ({ ...old, description: text }))));
  }, [needsText, code]);
  useEffect(() => {
    if (needsName && promotionTag)
      AppStore.dispatch(PromotionActions.getTag(promotionTag, (text) => setFound((old) => ({ ...old, name: text }))));
  }, [needsName, promotionTag]);
  return {
    name: name || found.name || (isPromo && !promotionTag ? I18n.t('goodsDetail.promotionTitle') : ''),
    description: description ?? found.description,
  };
}
