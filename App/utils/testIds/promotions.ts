export const promotionsTestIds = [
  'btnBundledetailIndexTouchableOpacity1',
  'btnBundledetailIndexTouchableOpacity2',
  'promotionButtonBannerItem',
  'promotionViewMain',
  'promotionViewModuleList',
  'promotionViewTabList',
] as const;
