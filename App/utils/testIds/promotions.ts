export const promotionsTestIds = [
  'btnBundledetailIndexTouchableOpacity1',
  'btnBundledetailIndexTouchableOpacity2',
  'btnPromotionBundleTouchableWithoutFeedback1',
  'promotionButtonBannerItem',
  'promotionViewMain',
  'promotionViewModuleList',
  'promotionViewTabList',
] as const;
