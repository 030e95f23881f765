interface Price {
  value?: number;
  formattedValue?: string;
}
interface Brand {
  code?: string;
  name?: string;
}

/** A product, or a recommendation that contains one in `item`. */
export interface TrackedProduct {
  item?: { code?: string; name?: string; price?: Price };
  code?: string;
  baseProduct?: string;
  name?: string;
  zuduProductName?: string;
  price?: Price;
  zuduPrice?: Price;
  masterBrand?: Brand & { category?: Brand };
  brandCode?: string | null;
  brandName?: string | null;
  defaultVariantCode?: string;
  url?: string;
  /** The page module that showed the product. */
  CMS?: { componentId?: string; componentType?: string };
  count?: number;
}

/** The recommendation that led to the reported event. */
export interface Recommendation {
  recommendation_id?: string;
  _id?: string;
  product_code?: string;
  categoryCode?: string;
  display?: string;
  original?: string;
}

/** The search whose results included the product. */
export interface SearchDetail {
  searchType?: string;
  currentSearchKeyword?: string;
  positionIndex?: number;
  imageId?: string;
  image?: string;
  sortingType?: string;
  selectorFilter?: unknown;
  numberOfSearchResult?: number;
  count?: number;
  originalKeyword?: string;
  alternativeKeyword?: string;
  searchCategoryPath?: string;
  urlLink?: string;
  targetPath?: string;
}

export interface Keyword {
  original?: string;
  display?: string;
}

export interface Banner {
  urlLink?: string;
  targetPath?: string;
  uid?: string;
  componentId?: string;
  typeCode?: string;
  componentType?: string;
  bannerId?: string;
  name?: string;
  title?: string;
  media?: { url?: string };
  creative?: string;
  campaign?: string;
  promotionNumber?: string;
}
