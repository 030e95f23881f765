export const wishlistTestIds = [
  'btnPdpWishlist',
  'viewAddToWishlist',
  'btnCreateNewList',
  'btnShowWishlist',
  'btnWishlistStockAlarm',
] as const;
