import type { CartWsDTO } from '@/services/cart/records';

/** An order that is placed: a cart, and what became of it. */
export interface Order extends CartWsDTO {
  eligibleForAdditionalOrder?: boolean;
  additionalOrderCutoffTime?: string;
  childOrderCode?: string;
  parentOrderCode?: string;
}
