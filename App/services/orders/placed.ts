import { isNotFound } from '@/services/http/notFound';
import type { ApiError } from '@/services/http/options';
import type { PlacedOrder } from './records';

/**
 * Whether the order does not exist for this member. It may belong to another member. The platform can also call an
 * unknown ID a bad request (400).
 */
export const isUnknownOrder = (error: Partial<ApiError>) => isNotFound(error) || Number(error.code) === 400;

/** An answer without an order is treated like no answer: the order may still have been placed, and even paid. */
export function requireOrder(order: PlacedOrder): PlacedOrder {
  if (!order.code && !order.paymentUrl) throw { message: '' } satisfies ApiError;
  return order;
}
