export const brandsTestIds = [
  'btnBrandBrandcategorybottomsheetTouchableOpacity1',
  'btnSelectallbrandsPageTouchableOpacity1',
] as const;
