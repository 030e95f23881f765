import type { ApiError } from '@/services/http/options';
import type { PlacedOrder } from './records';

/** Whether the member has no such order; it may be somebody else's. */
export { isUnknown as isUnknownOrder } from '@/services/http/unknown';

/** An answer without an order is as good as none: the order may still have been placed, and even paid. */
export function answeredOrder(order: PlacedOrder): PlacedOrder {
  if (!order.code && !order.paymentUrl) throw { message: '' } satisfies ApiError;
  return order;
}
