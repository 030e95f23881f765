/** Where a coupon stands, which decides what can be done with it. */
export const CouponType = {
  AvailableCoupons: 'availableCoupons',
  UnavailableCoupons: 'unavailableCoupons',
  /** Typed in, and good for the cart. */
  ValidatedCoupons: 'validatedCoupons',
  /** In force. */
  UsedCoupons: 'usedCoupons',
  MyAccountCoupons: 'myAccountCoupons',
} as const;
export type CouponType = (typeof CouponType)[keyof typeof CouponType];

export const VoucherType = { CHECKOUT: 'CHECKOUT', VOUCHER_LIST: 'VOUCHER_LIST' } as const;
export type VoucherType = keyof typeof VoucherType;
