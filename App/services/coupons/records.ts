export interface VoucherInfo {
  /** "VOUCHER" for an e-voucher, "COUPON" for an e-coupon. */
  type?: string;
  voucherCode?: string;
}
