import type { Order } from '@/services/orders/records';
import { defineActions, storing } from '../defineActions';

export interface OrderState {
  /** Names the affiliate whose link brought the shopper here, until the app closes. */
  ssKey: string;
}
export const INITIAL_STATE: OrderState = { ssKey: '' };

const setters = {
  setSsKey: (ssKey: string) => ({ ssKey }),
} satisfies Record<string, (...args: never[]) => Partial<OrderState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  resetOrder: () => ({}),
  /** Opens the order's screen too, unless `notRedirectDetail` says not to. */
  getLatestOrderEligibleForAdditionalOrder: () => ({}),
  getOrderDetail: (
    orderNo: string,
    notRedirectDetail?: boolean,
    comeFrom?: string,
    onSuccess?: (order: Order) => void,
    onFailure?: (error: unknown) => void,
  ) => ({ orderNo, notRedirectDetail, comeFrom, onSuccess, onFailure }),
});
export default creators;
export const OrderTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  ...storing(setters),
  RESET_ORDER: ({ ssKey }) => ({ ...INITIAL_STATE, ssKey }),
});
