export const listingTestIds = [
  'txtTotal',
  'productGridSkeleton',
  'plpSplitPdpPane',
  'txtCategoryTitle1',
  'txtCategoryTitle2',
  'btnCategoryBar',
  'btnProductlistingCategorybarPressable1',
  'btnProductlistingCategorybarTouchableOpacity1',
  'btnProductlistingCategorybarTouchableOpacity2',
  'btnProductingListingGoBack',
  'btnProductingListingSearch',
] as const;
