export const wishlistTestIds = ['btnPdpWishlist', 'viewAddToWishlist', 'btnCreateNewList', 'btnShowWishlist'] as const;
