export const couponsTestIds = [
  'btnComponentCoupondetailsheetPressable1',
  'btnComponentCoupondetailsheetPressable2',
  'btnComponentHowtousesheetPressable1',
  'btnGrabCouponFlashgrabcouponPressable1',
] as const;
