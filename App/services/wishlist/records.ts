import type { Product, ProductSearchResult } from '@/services/product/records';

/** One of a member's wishlists. */
export interface WishlistInfo {
  pk?: string | number;
  code?: string;
  name?: string;
  /** The default list that every member has. The app shows its own name for it. */
  isDefault?: boolean;
  isPrivate?: boolean;
}

export interface WishlistEntry {
  product?: Product;
  addedDate?: string;
}
export interface WishlistPagination {
  page?: number;
  totalPages?: number;
  count?: number;
  totalCount?: number;
  hasNext?: boolean;
  hasPrevious?: boolean;
}
export interface WishlistPage extends WishlistInfo {
  entries?: readonly WishlistEntry[];
  pagination?: WishlistPagination;
  /** Some products were omitted because they are no longer sold. */
  hasOfflineProduct?: boolean;
}
export interface WishlistPageQuery {
  wishlistCode: string;
  page: number;
  pageSize: number;
}

/** A search within one list. */
export interface WishlistSearch {
  wishlistId: string;
  page: number;
  pageSize: number;
  query?: string;
  fields: string;
  sort?: string;
}
export interface WishlistSearchResult {
  code?: string;
  result?: ProductSearchResult;
}

/** A search among the member's purchases. */
export interface BuyItAgainQuery {
  currentPage?: number;
  pageSize?: number;
  maxNoOfProducts?: number;
  query?: string;
  sort?: string;
  /** The result is only for the caller; the displayed list does not change. */
  isFilter?: boolean;
}
export interface SharedWishlist extends WishlistInfo {
  entries?: readonly WishlistEntry[];
}

/** A back-in-stock alert. */
export interface ProductInterest {
  product?: Product;
  /** The product's code, added by the app. */
  itemCode?: string;
}
export interface NotifyMeQuery {
  maxNoOfProducts?: number;
  /** Starts at 0. */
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

/** Cart products to add to a list. */
export interface ProductsForWishlist {
  wishlistCode: string;
  productCodeList: { productCodes: readonly string[]; isRemoveEntries: boolean };
}
