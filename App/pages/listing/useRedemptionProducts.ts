import { useEffect, useState } from 'react';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import GoodsActions from '@/store/product/slice';
import type { Listing } from './describeListing';

/** What the offer gives for these products. The page that led here has it already; a link knows only the offer's code. */
export function useRedemptionProducts({ isRedemption, code, redemptionProducts }: Listing) {
  const [found, setFound] = useState<readonly Product[]>([]);
  const isMissing = isRedemption && !redemptionProducts.length;
  useEffect(() => {
    if (isMissing)
      AppStore.dispatch(GoodsActions.getRedemptionListItem({ code }, (list) => setFound(list?.products ?? [])));
  }, [isMissing, code]);
  return isMissing ? found : redemptionProducts;
}
