import { useAnswer } from '@/components/kit/useAnswer';
import type { ApiError } from '@/services/http/options';
import { OrderApi } from '@/services/orders/OrderApi';
import { isUnknownOrder } from '@/services/orders/placed';
import { orderNumberOf } from '@/utils/orders/codes';

/** Loads an order for a single screen, by its number or code. */
export function usePlacedOrder(orderNo?: string) {
  const { answer, state, refresh } = useAnswer({
    key: orderNo,
    async request() {
      const param = { fields: 'ASIA_DEFAULT', curr: 'HKD' };
      try {
        const { data } = await OrderApi.getOrderDetail({ orderNo: orderNumberOf(orderNo), param });
        if (data?.type) return { order: data };
      } catch (error) {
        if (isUnknownOrder(error as ApiError)) return { problem: 'unknown' as const };
      }
      throw new Error('The order did not come');
    },
  });
  return { order: answer?.order, problem: state === 'failed' ? state : answer?.problem, refresh };
}

/** Like `usePlacedOrder`, but the problem is `unratable` if nothing is left to rate. */
export function useOrderToRate(orderNo: string) {
  const placed = usePlacedOrder(orderNo);
  return placed.order?.numberOfReviewableEntries === 0
    ? { ...placed, order: undefined, problem: 'unratable' as const }
    : placed;
}
