import type { Product, ProductSearchResult } from '@/services/product/records';

/** One of a member's lists. */
export interface WishlistInfo {
  pk?: string | number;
  code?: string;
  name?: string;
  /** The list that every member has; it is shown under a name of the app's own. */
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
  /** Products that are no longer sold are left out. */
  hasOfflineProduct?: boolean;
}
export interface WishlistPageQuery {
  wishlistCode: string;
  page: number;
  pageSize: number;
}

/** What is looked for on one list. */
export interface WishlistSearch {
  wishlistId: string;
  page: number;
  pageSize: number;
  query?: string;
  fields: string;
  sort?: string;
}
export interface WishlistFound {
  code?: string;
  result?: ProductSearchResult;
}

/** What is looked for among all that the member has bought before. */
export interface BoughtQuery {
  currentPage?: number;
  pageSize?: number;
  maxNoOfProducts?: number;
  query?: string;
  sort?: string;
  /** The answer is for the caller only: the list on screen stays. */
  isFilter?: boolean;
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
