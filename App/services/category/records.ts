export interface HotBrand {
  /** Lists have one of the two codes, and a picture in one of the two places. */
  brandCode?: string;
  code?: string;
  name?: string;
  url?: string;
  smallLogo?: { url?: string };

  // Brands that an advertiser has placed there have these as well.
  /** Counts the clicks. */
  cm?: string;
  page_category?: string;
  page_index?: number | string;
}

/** A category of the app's menu, with everything below it. */
export interface CategoryNode {
  categoryCode?: string;
  name?: string;
  iconUrl?: string;
  /** JSON: the modules of its page, each with an `id`. */
  configJson?: string;
  hotBrands?: readonly HotBrand[];
  subCategoryList?: readonly CategoryNode[];
}

/** A category as the commerce platform counts it. */
export interface MultiCategory {
  code?: string;
  name?: string;
  url?: string;
  /** How many products there are, as a text. */
  count?: string;
  allSubcategories?: readonly MultiCategory[];
}

/** The commerce platform's record of one category. */
export interface CategoryTitle {
  code?: string;
  name?: string;
  url?: string;
}
