export interface VoucherInfo {
  /** "VOUCHER" for an e-voucher, "COUPON" for an e-coupon. */
  type?: string;
  voucherCode?: string;
}

/** The product that a member wants to hear of. */
export interface StockAlarm {
  itemCode?: string;
  code?: string;
}
