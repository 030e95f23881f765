import type { VoucherInfo } from '@/services/coupons/records';
import type { RootState } from '@/store/reducers';
import { isCouponReady, couponStatusOf } from '@/utils/coupons/validity';
import { toTimestamp } from '@/utils/dates/clock';

export type Kind = 'COUPON' | 'VOUCHER';

const ORDER = ['RESERVED', 'READY', 'REDEEMED', 'EXPIRED'];
/** Sorts unknown states last. */
const statusRank = (voucher: VoucherInfo) =>
  (ORDER.indexOf(couponStatusOf(voucher)) + ORDER.length + 1) % (ORDER.length + 1);
const endOf = ({ endDate }: VoucherInfo) => toTimestamp(endDate ?? null) || Infinity;

/** Usable ones first, and among those, the ones that expire first. */
export const sortVouchers = (vouchers: readonly VoucherInfo[] = []) =>
  vouchers
    // Reading the dates anew for each comparison would block phones.
    .map((voucher) => ({ voucher, rank: statusRank(voucher), end: endOf(voucher) }))
    .sort((a, b) => a.rank - b.rank || Number(a.end > b.end) - Number(a.end < b.end))
    .map(({ voucher }) => voucher);

/** Vouchers reserved for an unpaid order become available again if the payment fails. */
export const isVoucherUsable = (voucher: VoucherInfo) => ['READY', 'RESERVED'].includes(couponStatusOf(voucher));

/** The e-vouchers that can pay for a cart, including those that already do. */
export const vouchersForPayment = (vouchers: readonly VoucherInfo[], applied: readonly VoucherInfo[] = []) =>
  vouchers.filter(
    (voucher) =>
      voucher.type !== 'COUPON' &&
      voucher.voucherType !== 'PROMOTION' &&
      (isCouponReady(voucher) || applied.some(({ voucherCode }) => voucherCode === voucher.voucherCode)),
  );

/**
 * Whether the shop uses white tickets, which open a page with the code for the till, instead of coloured ones with
 * their own details page.
 */
export const hasCouponOverview = ({ base }: RootState) =>
  base.buConfig?.MYACCOUNT?.ENABLE_ECOUPON_EVOUCHER_OVERVIEW === true;

/** Whether the voucher counts towards the badges of the coupon tabs and the account page. */
export const isCountedInBadges = (voucher: VoucherInfo) =>
  isCouponReady(voucher) || (voucher.type === 'VOUCHER' && isVoucherUsable(voucher));
