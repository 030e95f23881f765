import type { StockAlarm, VoucherInfo } from '@/services/coupons/records';
import { isCouponReady } from '@/utils/coupons/validity';
import { defineActions, mergeHandlers, unchanged } from '../defineActions';

type Vouchers = readonly VoucherInfo[];
export interface CouponState {
  /** Products for which the member has set a stock alarm. */
  stockAlarList: readonly StockAlarm[];
  fetching: boolean | null;
  error: true | null;
  /** The last answer, unchanged. It counts as loaded only if it has `vouchers`. */
  couponList: { readonly vouchers?: Vouchers } | readonly never[] | null;
  /** The coupons that can be used now, and all others. */
  applicableList: Vouchers | null;
  inapplicableList: Vouchers | null;
  couponListPageInfo: { pageNo: number; pageSize: number; totalCount: number; status: string };
  /** When a stock alarm was last set successfully. */
  showToastTime?: number;
}
export const INITIAL_STATE: CouponState = {
  stockAlarList: [],
  fetching: null,
  error: null,
  couponList: null,
  applicableList: null,
  inapplicableList: null,
  couponListPageInfo: { pageNo: 1, pageSize: 10, totalCount: 0, status: '' },
};

const LOADED = { fetching: false, error: null };
const failed = () => ({ fetching: false, error: true }) as const;

const setters = {
  setVipLoading: (loading?: unknown) => ({ fetching: Boolean(loading) }),
  getStockAlarmListSuccess: (data: readonly StockAlarm[]) => ({ ...LOADED, stockAlarList: data }),
  getStockAlarmListFailure: failed,
  getCouponListSuccess({ list }: { list: CouponState['couponList'] }) {
    const vouchers = list && 'vouchers' in list ? list.vouchers : undefined;
    return {
      ...LOADED,
      couponList: list,
      applicableList: vouchers?.filter(isCouponReady) ?? null,
      inapplicableList: vouchers?.filter((voucher) => !isCouponReady(voucher)) ?? null,
    };
  },
  getCouponListFailure: failed,
  modifyStockAlarmSuccess: () => ({ showToastTime: Date.now() }),
  modifyStockAlarmFailure: failed,
} satisfies Record<string, (...args: never[]) => Partial<CouponState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  getStockAlarmList: () => ({}),
  getCouponListV2: () => ({}),
  modifyStockAlarm: (params: StockAlarm) => ({ params }),
  /** Shows the loading overlay unless `isSkip3DotLoading` is set. An answer without vouchers counts as a failure. */
  getCouponVoucherList: (
    data: { fields?: string; validationUsage?: string; excludeBUCode?: string; isSkip3DotLoading?: boolean },
    onSuccess?: () => void,
    onFailure?: () => void,
  ) => ({
    data,
    onSuccess,
    onFailure,
  }),
});
export default creators;
export const VipTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  GET_STOCK_ALARM_LIST: unchanged,
  GET_COUPON_LIST_V2: unchanged,
});
