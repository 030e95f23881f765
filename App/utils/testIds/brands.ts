export const brandsTestIds = [
  'btnBrandBrandcategorybottomsheetTouchableOpacity1',
  'btnSelectallbrandsPageTouchableOpacity1',
  'btnBrandFlagshipbrandbottomsheetTouchableOpacity1',
  'btnBrandIndexTouchableOpacity1',
  'btnBrandIndexTouchableWithoutFeedback5',
  'btnBrandIndexPressable3',
  'btnBrandIndexPressable6',
  'btnBrandIndexTouchableOpacity7',
] as const;
