import type { ApiError } from '@/services/http/options';
import type { PlacedOrder } from './records';

/** Whether the order does not exist for this member. It may belong to another member. */
export { isNotFound as isUnknownOrder } from '@/services/http/notFound';

/** An answer without an order is treated like no answer: the order may still have been placed, and even paid. */
export function requireOrder(order: PlacedOrder): PlacedOrder {
  if (!order.code && !order.paymentUrl) throw { message: '' } satisfies ApiError;
  return order;
}
