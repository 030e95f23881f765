export const ordersTestIds = [
  'txtOrderStatus',
  'addionalOrderViewProductList',
  'btnAdditionalAdditionalproductlistTouchableOpacity1',
  'btnAdditionalAdditionalproductlistTouchableOpacity2',
  'btnCheckoutCheckoutpageadditionalorderselecteditemsTouchableOpacity1',
  'btnCheckoutCheckoutpageadditionalorderselecteditemsTouchableOpacity2',
] as const;
