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

/** A product that the member wants to hear of when it is back. */
export interface ProductInterest {
  product?: Product;
  /** Added by the app: the product's code. */
  itemCode?: string;
}
export interface NotifyMeQuery {
  maxNoOfProducts?: number;
  /** Counts from 0. */
  currentPage?: number;
  pageSize?: number;
}
export interface NotifyMePageInfo {
  count?: number;
  page?: number;
  totalCount?: number;
  totalPages?: number;
}
export interface NotifyMePage {
  results?: readonly ProductInterest[];
  pagination?: NotifyMePageInfo;
}

/** Products of a cart that go onto a list. */
export interface ProductsForWishlist {
  wishlistCode: string;
  productCodeList: { productCodes: readonly string[]; isRemoveEntries: boolean };
}
