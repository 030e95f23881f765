import type { ApiError } from '@/services/http/options';
import type { PlacedOrder } from './records';

/** Whether the member has no such order; it may be somebody else's. */
export { isUnknown as isUnknownOrder } from '@/services/http/unknown';

/** An answer that names no order says as little of it as none: it may have been placed, and even paid, all the same. */
export function answeredOrder(order: PlacedOrder): PlacedOrder {
  if (!order.code && !order.paymentUrl) throw { message: '' } satisfies ApiError;
  return order;
}
