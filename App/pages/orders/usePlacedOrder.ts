import { useAnswer } from '@/components/kit/useAnswer';
import { OrderApi } from '@/services/orders/OrderApi';
import { orderNumberOf } from '@/utils/orders/codes';

/** An order as one screen needs it, by its number or code. */
export function usePlacedOrder(orderNo?: string) {
  const { answer, ...question } = useAnswer({
    key: orderNo,
    async ask() {
      const param = { fields: 'ASIA_DEFAULT', curr: 'HKD' };
      const { data } = await OrderApi.getOrderDetail({ orderNo: orderNumberOf(orderNo), param });
      if (!data?.type) throw new Error('There is no such order');
      return data;
    },
  });
  return { order: answer, ...question };
}
