export interface HotBrand {
  /** Each list uses only one of the two code fields, and one of the two image fields. */
  brandCode?: string;
  code?: string;
  name?: string;
  url?: string;
  smallLogo?: { url?: string };

  // Advertised brands only.
  /** Click tracking URL. */
  cm?: string;
  page_category?: string;
  page_index?: number | string;
}

/** A category of the app's menu, with all its subcategories. */
export interface CategoryNode {
  categoryCode?: string;
  name?: string;
  iconUrl?: string;
  /** JSON list of the category page's modules, each with an `id`. */
  configJson?: string;
  hotBrands?: readonly HotBrand[];
  subCategoryList?: readonly CategoryNode[];
}

/** A category with its product count, from the commerce platform. */
export interface MultiCategory {
  code?: string;
  name?: string;
  url?: string;
  /** The number of products, as a string. */
  count?: string;
  allSubcategories?: readonly MultiCategory[];
}

/** The commerce platform's record of one category. */
export interface CategoryTitle {
  code?: string;
  name?: string;
  url?: string;
}
