import { I18n } from '@/i18n';

/** "1 product", "12 products" */
export const productCountText = (count: number) =>
  `${count} ${I18n.t(count === 1 ? 'wishlist.wishlistItem' : 'wishlist.wishlistItems')}`;
