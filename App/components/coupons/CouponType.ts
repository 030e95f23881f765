/** The list that a coupon is in, which decides what can be done with it. */
export const CouponType = {
  AvailableCoupons: 'availableCoupons',
  UnavailableCoupons: 'unavailableCoupons',
  /** Entered by the shopper, and valid for the cart. */
  ValidatedCoupons: 'validatedCoupons',
  /** Applied to the cart. */
  UsedCoupons: 'usedCoupons',
  MyAccountCoupons: 'myAccountCoupons',
} as const;
export type CouponType = (typeof CouponType)[keyof typeof CouponType];

export const VoucherType = { CHECKOUT: 'CHECKOUT', VOUCHER_LIST: 'VOUCHER_LIST' } as const;
export type VoucherType = keyof typeof VoucherType;
