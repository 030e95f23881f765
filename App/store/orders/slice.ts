import type { Order } from '@/services/orders/records';
import { defineActions, keeping, storing } from '../defineActions';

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

/** The affiliate has brought the shopper, logged in or not. */
const forgetOrders = keeping(INITIAL_STATE, 'ssKey');

export const reducer = reducerOf(INITIAL_STATE, {
  ...storing(setters),
  MEMBER_LEFT: forgetOrders,
  RESET_ORDER: forgetOrders,
});
