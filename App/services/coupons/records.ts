/** An e-coupon or e-voucher of the member. */
export interface VoucherInfo {
  id?: string;
  /** "VOUCHER" for an e-voucher, "COUPON" for an e-coupon. */
  type?: string;
  /** "READY" when it can be used; otherwise "RESERVED", "REDEEMED", "EXPIRED" or "INVALID". */
  status?: string;
  code?: string;
  voucherCode?: string;
  name?: string;
  description?: string;
  startDate?: string;
  endDate?: string;
  /** Whole days that are left; it is about to end with 1 to 7 of them. */
  remainingDay?: number;
  value?: number;
  /** With the currency's sign. */
  valueFormatted?: string;
  currency?: { symbol?: string };
  onlineExclusive?: boolean;
  /** "PROMOTION" for a promotion code, "REFUND" for what a return was paid with. */
  voucherType?: string;
  /** The system that has issued it; "GIT" when it can be redeemed in a store as well. */
  voucherSourceType?: string;
  terms?: string;
  /** Names the kind of e-voucher in the app's texts. */
  voucherDescCode?: string;
  /** False for a typed code, which does not belong to a member. */
  assignedToCustomer?: boolean;
}

/** The product that a member is waiting for. */
export interface StockAlarm {
  itemCode?: string;
  code?: string;
}

/** A coupon that the shop gives away. Once collected it is among the member's e-coupons. */
export interface GrabCouponInfo {
  voucherCode?: string;
  name?: string;
  description?: string;
  /** HTML. */
  terms?: string;
  /** See `DiscountType`. */
  discountType?: string;
  /** The member has it already. */
  grabbed?: boolean;
  startDate?: string;
  couponCreationDate?: string;
  endDate?: string;
  /** Whole days that are left. */
  remainingDay?: number;
  /** By these the web shop finds the products that it is good for. */
  code?: string;
  activationCode?: string;
  /** Of a coupon for free delivery: the listing that it is good for. */
  couponPLP?: string;
  image?: { url?: string };
  brandCode?: string;
  /** Its place on the home page and on the coupons' own page. Without one it is not shown there. */
  homePage?: number | string | null;
  feature?: number | string | null;
  multiLangImages?: { url?: string } | null;
  featureImage?: { url?: string } | null;
  hiddenFromLanding?: boolean;
}
