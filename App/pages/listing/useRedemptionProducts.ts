import { useAnswer } from '@/components/kit/useAnswer';
import type { RedemptionList } from '@/services/product/pageRecords';
import { dispatchAsync } from '@/store/dispatchAsync';
import GoodsActions from '@/store/product/slice';
import type { Listing } from './describeListing';

/** The products of a redemption offer. The previous page passes them, but a link contains only the offer's code. */
export function useRedemptionProducts({ isRedemption, code, redemptionProducts }: Listing) {
  const { answer } = useAnswer({
    key: isRedemption && !redemptionProducts.length ? code : undefined,
    request: async () =>
      dispatchAsync<RedemptionList | undefined>((resolve, reject) =>
        GoodsActions.getRedemptionListItem({ code }, resolve, reject),
      ),
  });
  return answer?.products ?? redemptionProducts;
}
