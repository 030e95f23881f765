import type { StockAlarm, VoucherInfo } from '@/services/coupons/records';
import { defineActions } from '../defineActions';
export interface CouponState {
  /** The last answer as it came. It counts as loaded only when it has vouchers: a logout leaves an empty list. */
  couponList: { readonly vouchers?: readonly VoucherInfo[] } | readonly never[] | null;
  /** When the shop last agreed to tell of a product that is back in stock. */
  showToastTime?: number;
}
export const INITIAL_STATE: CouponState = { couponList: null };

const { creators, types, reducerOf } = defineActions({
  getCouponListSuccess: ({ list }: { list: CouponState['couponList'] }) => ({ list }),
  modifyStockAlarm: (params: StockAlarm) => ({ params }),
  modifyStockAlarmSuccess: () => ({ time: Date.now() }),
  /** Its worker covers the app while it loads, and calls back only when the answer has vouchers. */
  getCouponVoucherList: (
    data: { fields?: string; validationUsage?: string; excludeBUCode?: string },
    onSuccess?: () => void,
  ) => ({
    data,
    onSuccess,
  }),
});
export default creators;
export const VipTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  MODIFY_STOCK_ALARM_SUCCESS: (state, { time }) => ({ ...state, showToastTime: time }),
  GET_COUPON_LIST_SUCCESS: (state, { list }) => ({ ...state, couponList: list }),
});
