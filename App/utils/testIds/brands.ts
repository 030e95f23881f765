export const brandsTestIds = ['btnSelectallbrandsPageTouchableOpacity1'] as const;
