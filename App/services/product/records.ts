import type { PriceValue } from '@/services/cart/records';

// The platform omits unknown values, so any field may be missing.

interface Named {
  code?: string;
  name?: string;
}

export interface ProductImage {
  /** "GALLERY" for the images of the product page */
  imageType?: string;
  /** "zoom" for the large size, "product" for lists */
  format?: string;
  url?: string;
  galleryIndex?: number;
  /** "video/mp4" for a video, which has a preview image. */
  mimeType?: string;
  previewImageURL?: string;
  /** The side that it shows, such as "front". */
  qualifier?: string;
}

export interface CategoryLevel extends Named {
  /** From 1 to 4. */
  level?: number;
  /** The name used in analytics, the same in both languages. */
  gtmName?: string;
}

export interface ProductPromotion extends Named {
  title?: string;
  description?: string;
  longDescription?: string;
  tag?: { zuduTagCode?: string; label?: string };
  promotionCode?: string;
  promotionDescription?: string;
  promotionLongDescription?: string;
  zuduGiftProduct?: Product;
}

/** One colour or size of a product. */
export interface ProductOption {
  code?: string;
  stockStatus?: number;
  colorDescription?: string;
  smallSwatch?: { url?: string };
  igcContentSizeUnit?: string;
}

/** A product in searches, on its own page and in carts. */
export interface Product extends Named {
  /** Alternatives to `code` and `name`. */
  productCode?: string;
  productName?: string;
  zuduProductName?: string;
  /** With the prefix "BP_", as in `code`. */
  baseProduct?: string;
  baseCode?: string;
  /** The variant to add to the cart. Product lists use the misspelt name. */
  deafultVariantCode?: string;
  defaultVariantCode?: string;
  url?: string;
  /** The category path used in analytics. */
  gtmCategoryPath?: string;

  price?: PriceValue;
  /** The regular price, without offers. */
  zuduPrice?: PriceValue;
  zuduMarkDownPrice?: PriceValue;
  /** The price for members. */
  zuduMarkDownMemPrice?: PriceValue;
  zuduOldPrice?: PriceValue;
  /** The comparison price stated by the supplier. */
  strikeThroughPrice?: number;
  priceData?: PriceValue;
  basePriceWithDiscount?: PriceValue;
  flashSalePrice?: { flashSalePriceData?: PriceValue; remainingQuota?: number };

  maxOrderQuantity?: number;
  zuduMaxOrderQuantity?: number;
  maxAllowedBuyQty?: number;
  stock?: StockLevel;
  /** The stock status as a number, in lists from the app's back end. */
  stockStatus?: number;

  masterBrand?: Named & { gtmName?: string; category?: { name?: string; url?: string } };
  brandName?: string;
  igcBrandName?: string;
  contentSizeUnit?: string;
  /** Advertised products only. */
  onClickEvent?: string;
  accessToken?: string;
  /** Only in lists of the member's purchases. */
  lastPurchaseDate?: string;
  lmtContentSizeUnit?: string;
  /** The category path, separated by "/". */
  lmtCategoriesName?: string;
  categoryNameLevels?: readonly CategoryLevel[];
  categories?: readonly Named[];

  /** Used instead of `images` in some lists. */
  image?: { uri?: string };
  images?: readonly ProductImage[];
  regularProductFrontImages?: readonly ProductImage[];

  /** Each record has only one of these two fields. */
  zuduSupportedDeliveryMethod?: readonly string[];
  zuduSupportedDeliveryMethods?: readonly string[];
  zuduCountryDeliveryModeMap?: readonly { value?: { zoneDeliveryModes?: readonly { type?: string }[] } }[];
  zoneDeliveryModeValues?: readonly { deliveryMode?: { code?: string; type?: string } }[];
  zuduSameDayDelivery?: boolean;
  /** Why the product can't be delivered to the cart's destination. */
  unavailableDeliveryMode?: string;
  /** The delivery date of a pre-order product. */
  preOrderDeliveryDate?: string;
  /** The supplier's earliest delivery date. */
  fastestDeliveryDate?: string;
  /** Minimum shelf life after delivery, in days. */
  expiryDate?: number;

  /** Names of the product's badges, such as "zuduNewInIcon". */
  zuduFeatureIcons?: readonly string[];
  zuduFirstMultiBuyDatas?: readonly { totalDiscountedPrice?: PriceValue; quantity?: number }[];
  zuduFirstMemberMultiBuyDatas?: Product['zuduFirstMultiBuyDatas'];
  topPromotion?: { badge?: { description?: string }; tag?: { label?: string }; title?: string };
  promotionFirstTag?: string;
  promotionFirstTagStartDate?: string | number;
  promotionTags?: readonly Named[];
  zuduPromotions?: readonly ProductPromotion[];
  igcPromotionTag?: readonly string[];
  isFreeGift?: boolean;
  /** The member can request a back-in-stock alert. */
  subscribeInd?: boolean;

  reviewAvgRating?: string | number;
  averageRating?: number;
  numberOfReviews?: number;
  productNumberOfReview?: number;
  sellQuantity?: number;
  zuduBestSellerQty?: number;

  /** HTML. */
  description?: string;
  /** Label information, such as ingredients. */
  classifications?: readonly {
    features?: readonly { name?: string; featureValues?: readonly { value?: string }[] }[];
  }[];
  zuduIsAdultOnly?: boolean;
  zuduIsVirtualProduct?: boolean;
  zuduIsDonate?: boolean;
  supplierCode?: string;
  zuduCountryOfOrigin?: string;
  /** Image of an offer that applies to the product. */
  zuduRedemptionsItem?: string;
  /** "ColorVariant" or "SizeVariant" for a product with variants */
  variantType?: string;
  baseOptions?: readonly { options?: readonly ProductOption[]; selected?: { stock?: StockLevel } }[];
  /** Why the product was not found. In that case, there is no `code`. */
  errorMessage?: string;

  /** For a line of a scanned receipt: the products found for it. */
  products?: readonly Product[];

  // Added by the app.
  /** A copy of `code`. Listed products have it, recommended ones do not. */
  itemCode?: string;
  isMaterialProduct?: boolean;
  /** Click tracking URL of an advertised product. */
  cm?: string;
}
export type GoodsDetail = Product;

export interface StockLevel {
  stockLevel?: number;
  /** "inStock", "lowStock" or "outOfStock" */
  stockLevelStatus?: string;
}
/** A product's availability at the cart's destination. */
export interface StockStatus extends StockLevel {
  maxOrderQuantity?: number;
}

// Searches

interface QueryLink {
  /** URL-encoded, with "+" for spaces. */
  query?: { value?: string };
  url?: string;
}
export interface FacetValue extends Named {
  count?: number;
  selected?: boolean;
  /** The whole search with this value toggled. */
  query?: QueryLink;
}
export interface Facet extends Named {
  facetCode?: string;
  /** Facets with the highest priority are shown first. */
  priority?: number;
  values?: readonly FacetValue[];
}
export interface SearchBreadcrumb {
  facetCode?: string;
  facetName?: string;
  facetValueCode?: string;
  facetValueName?: string;
  truncateQuery?: QueryLink;
}
export interface Pagination {
  currentPage?: number;
  pageSize?: number;
  totalResults?: number;
  totalCount?: number;
  totalPages?: number;
  sort?: string;
}
export interface SearchCategory extends Named {
  subCategories?: readonly SearchCategory[];
}

export interface ProductSearchResult {
  products?: readonly Product[];
  pagination?: Pagination;
  facets?: readonly Facet[];
  /** The active filters. */
  breadcrumbs?: readonly SearchBreadcrumb[];
  currentQuery?: QueryLink;
  sorts?: readonly { code?: string; name?: string; selected?: boolean }[];
  categoryHierarchyData?: Readonly<Record<string, unknown>>;
  productCategoryHierarchy?: { subCategories?: readonly SearchCategory[] };
  /** A page to open instead of the search results. */
  keywordRedirectUrl?: string;
  isNotExactMatchResult?: boolean;
  spellCheckList?: readonly string[];
  suggestions?: readonly string[];
  freeTextSearch?: string;
  /** Added by the app: the results are filtered. */
  isFilter?: boolean;
}
