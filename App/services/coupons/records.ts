/** An e-coupon or e-voucher that the member holds. */
export interface VoucherInfo {
  id?: string;
  /** "VOUCHER" for an e-voucher, "COUPON" for an e-coupon. */
  type?: string;
  /** "READY" if it can be used; otherwise "RESERVED", "REDEEMED", "EXPIRED" or "INVALID". */
  status?: string;
  code?: string;
  voucherCode?: string;
  name?: string;
  description?: string;
  startDate?: string;
  endDate?: string;
  /** Whole days until it expires. From 1 to 7 it is marked as expiring soon. */
  remainingDay?: number;
  value?: number;
  /** With the currency symbol. */
  valueFormatted?: string;
  currency?: { symbol?: string };
  onlineExclusive?: boolean;
  /** "PROMOTION" for a promotion code, "REFUND" for a voucher that refunds a return. */
  voucherType?: string;
  /** The system that issued it. "GIT" means that it can be redeemed in stores too. */
  voucherSourceType?: string;
  terms?: string;
  /** Key of the app's text for this kind of e-voucher. */
  voucherDescCode?: string;
  /** False for a code that the shopper typed in, which doesn't belong to a member. */
  assignedToCustomer?: boolean;
}

/** A product for which the member wants a back-in-stock alert. */
export interface StockAlarm {
  itemCode?: string;
  code?: string;
}

/** A coupon that members can collect. Once collected, it is one of their e-coupons. */
export interface GrabCouponInfo {
  voucherCode?: string;
  name?: string;
  description?: string;
  /** HTML. */
  terms?: string;
  /** See `DiscountType`. */
  discountType?: string;
  /** The member has already collected it. */
  grabbed?: boolean;
  startDate?: string;
  couponCreationDate?: string;
  endDate?: string;
  /** Whole days until it expires. */
  remainingDay?: number;
  /** The web shop finds the eligible products by these codes. */
  code?: string;
  activationCode?: string;
  /** Free delivery coupons only: path of the listing with the eligible products. */
  couponPLP?: string;
  image?: { url?: string };
  brandCode?: string;
  /** Position on the home page and on the coupon page. Without one, the coupon is not shown there. */
  homePage?: number | string | null;
  feature?: number | string | null;
  multiLangImages?: { url?: string } | null;
  featureImage?: { url?: string } | null;
  hiddenFromLanding?: boolean;
}
