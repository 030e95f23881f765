export const promotionsTestIds = [
  'btnBundledetailIndexTouchableOpacity1',
  'btnBundledetailIndexTouchableOpacity2',
  'btnPromotionBundleTouchableWithoutFeedback1',
  'promotionButtonBannerItem',
  'promotionViewMain',
  'promotionViewModuleList',
  'promotionViewTabList',
  'btnPromotionPlpTouchableOpacity1',
  'btnPromotionPromotiontermsTouchableOpacity1',
  'btnPromotionTopicdetailTouchableOpacity2',
  'btnFavoritebrandIndexPressable1',
] as const;
