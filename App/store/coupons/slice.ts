import type { StockAlarm, VoucherInfo } from '@/services/coupons/records';
import { defineActions, storing } from '../defineActions';

type Vouchers = readonly VoucherInfo[];
export interface CouponState {
  /** The last answer as it came. It counts as loaded only when it has vouchers: a logout leaves an empty list. */
  couponList: { readonly vouchers?: Vouchers } | readonly never[] | null;
  /** What can be used now, and all the rest. */
  applicableList: Vouchers | null;
  inapplicableList: Vouchers | null;
  /** The QR code for a store's till, and the e-voucher that it belongs to. */
  eVoucherQrcode: string;
  qrcodeVoucher?: string;
  /** When the shop last agreed to tell of a product that is back in stock. */
  showToastTime?: number;
}
export const INITIAL_STATE: CouponState = {
  couponList: null,
  applicableList: null,
  inapplicableList: null,
  eVoucherQrcode: '',
};

const isReady = ({ status }: VoucherInfo) => status === 'READY';
const setters = {
  getCouponListSuccess({ list }: { list: CouponState['couponList'] }) {
    const vouchers = (list && 'vouchers' in list && list.vouchers) || undefined;
    return {
      couponList: list,
      applicableList: vouchers?.filter(isReady) ?? null,
      inapplicableList: vouchers?.filter((voucher) => !isReady(voucher)) ?? null,
    };
  },
  getEvoucherQrcodeSuccess: ({ qrcode, voucherCode }: { qrcode: string; voucherCode?: string }) => ({
    eVoucherQrcode: qrcode,
    qrcodeVoucher: voucherCode,
  }),
  modifyStockAlarmSuccess: () => ({ showToastTime: Date.now() }),
} satisfies Record<string, (...args: never[]) => Partial<CouponState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  modifyStockAlarm: (params: StockAlarm) => ({ params }),
  /** Covers the app while it loads, unless told not to, and calls back only when the answer has vouchers. */
  getCouponVoucherList: (
    data: { fields?: string; validationUsage?: string; excludeBUCode?: string; isSkip3DotLoading?: boolean },
    onSuccess?: () => void,
    onFailure?: () => void,
  ) => ({
    data,
    onSuccess,
    onFailure,
  }),
  /** `onFailure` is for a voucher that a till no longer takes. */
  getEvoucherQrcode: (data: { voucherId: string; voucherSourceType?: string }, onFailure?: () => void) => ({
    data,
    onFailure,
  }),
});
export default creators;
export const VipTypes = types;

export const reducer = reducerOf(INITIAL_STATE, storing(setters));
