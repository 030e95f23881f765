export const couponsTestIds = [
  'btnComponentCoupondetailsheetPressable1',
  'btnComponentCoupondetailsheetPressable2',
  'btnComponentHowtousesheetPressable1',
  'btnGrabCouponFlashgrabcouponPressable1',
  'btnVipEcoupondetailTouchableOpacity1',
  'btnVipEcoupondetailTouchableOpacity2',
] as const;
