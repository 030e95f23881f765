import type { Facet, Product } from './records';

// Additional records for product searches. Any field may be missing.

/** Suggestions for a text in the search box. */
export interface Autocompletion {
  suggestions?: readonly { term?: string }[];
  facets?: readonly Facet[];
  products?: readonly Product[];
  hashTagList?: readonly string[];
}

/** Categories and products suggested for a text. */
export interface Association {
  categorys?: readonly { categoryCode?: string; name?: string; itemCount?: number }[];
  itemLists?: readonly { itemCode?: string; name?: string; brandName?: string; url?: string }[];
}

/** A product code, or an object that has it in one of these fields. */
type Exclusive = string | { base_product?: string; productCode?: string; code?: string };
export interface ExclusiveProducts {
  recommendation_id?: string;
  recommends?: readonly Exclusive[];
  products?: readonly Exclusive[];
}

/** `brand` is the brand's code. */
export interface FavoriteBrand {
  brand?: string;
  brand_name_en?: string;
  brand_name_zh_hk?: string;
}
export interface FavoriteBrands {
  recommendation_id?: string;
  /** "-1" for the list that is the same for everybody. */
  customer_id?: string;
  categories?: readonly { brands?: readonly FavoriteBrand[] }[];
}

export interface TopKeyword {
  modifykeyword?: string;
  rank?: number;
  trend?: string;
}

export interface BrandRecord {
  code?: string;
  name?: string;
  gtmName?: string;
  brandUrl?: string;
  smallLogo?: { url?: string };
  [field: string]: unknown;
}

/** Products that may match a receipt's lines. */
export interface ReceiptProducts {
  resultDataList?: readonly { keyword?: string | null; products?: readonly Product[] }[];
}

/** A column of images. */
export interface ImageColumn {
  pageComponentVOList?: readonly { background?: string; subComponent?: readonly { image?: string }[] }[];
}

export interface SmartAddress {
  streetName?: string;
  [field: string]: unknown;
}
/** The location of a suggested address. */
export interface AddressLocation {
  area?: string;
  district?: string;
  [field: string]: unknown;
}
