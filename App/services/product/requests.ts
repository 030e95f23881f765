import type { FilterLists } from '@/utils/listing/filterData';

/** What a promotion's card hands to the list of its products. */
export interface PromotionData {
  /** What is said above the list. */
  data?: string;
  tag?: { zuduTagCode?: string };
  promotionData?: PromotionData;
  [field: string]: unknown;
}

/** What a list of products asks for. The first of `isFilter`, `query`, `itemFilter` and the categories that it has decides. */
export interface ListingRequest {
  keyword?: string;
  /** "free text:sort:facet:value:facet:value", encoded by the shop, or as typed. */
  query?: string;
  /** A search with ticked facets; in the store's loader `true` says that `query` is one. */
  isFilter?: string | boolean;
  itemFilter?: Partial<FilterLists>;
  /** "search", "category", "PDP" and others */
  cameFrom?: string;

  categoryCode?: string;
  /** A category that a product's page names. */
  categoryCode2?: string;
  /** False for a category that the app's menu does not have. */
  includeInCateTree?: boolean;
  selectedCategoryCode?: string;
  categoryArr?: readonly string[];
  brandCode?: string;
  allPromotionCodes?: string;
  promotionData?: PromotionData | string;
  isRedemption?: boolean;
  /** Just these products. */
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
