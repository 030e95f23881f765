import type { Product } from '@/services/product/records';

/** One of a member's lists. */
export interface WishlistInfo {
  code?: string;
  name?: string;
  /** The list that every member has; it is shown under a name of the app's own. */
  isDefault?: boolean;
  isPrivate?: boolean;
}

export interface WishlistEntry {
  product?: Product;
}
export interface SharedWishlist extends WishlistInfo {
  entries?: readonly WishlistEntry[];
}
