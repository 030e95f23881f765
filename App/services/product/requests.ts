import type { FilterLists } from '@/utils/listing/filterData';

/** Promotion data that a promotion card passes to its product list. */
export interface PromotionData {
  /** The text above the list. */
  data?: string;
  tag?: { zuduTagCode?: string };
  promotionData?: PromotionData;
  [field: string]: unknown;
}

/**
 * A listing request. The first of `isFilter`, `query`, `itemFilter` and the categories that is set determines the
 * search.
 */
export interface ListingRequest {
  keyword?: string;
  /** "free text:sort:facet:value:facet:value", URL-encoded by the shop, or as typed. */
  query?: string;
  /** A search with selected filters. In the store's listing worker, `true` means that `query` is one. */
  isFilter?: string | boolean;
  itemFilter?: Partial<FilterLists>;
  /** "search", "category", "PDP" and others */
  cameFrom?: string;

  categoryCode?: string;
  /** A category linked on a product page. */
  categoryCode2?: string;
  /** False for a category that is not in the app's menu. */
  includeInCateTree?: boolean;
  selectedCategoryCode?: string;
  categoryArr?: readonly string[];
  brandCode?: string;
  allPromotionCodes?: string;
  promotionData?: PromotionData | string;
  isRedemption?: boolean;
  /** Lists only `productCodes`. */
  isExclusive?: boolean;
  productCodes?: readonly string[];
  originalPathValue?: string;

  sortType?: string;
  sort?: string;
  currentPage?: number;
  pageSize?: number;
  brandRedirect?: boolean;
  useDefaultSearch?: boolean;
  storeNumber?: string;
  district?: string;
  ignoreSort?: boolean;
  filterOOS?: boolean;
  ignoreSpellCheck?: boolean;
}
