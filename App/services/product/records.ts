import type { PriceValue } from '@/services/cart/records';

// The platform leaves out what it does not know of a product, so every field may be missing.

interface Named {
  code?: string;
  name?: string;
}

export interface ProductImage {
  /** "GALLERY" for the pictures of the product's page */
  imageType?: string;
  /** "zoom" for the large size, "product" for lists */
  format?: string;
  url?: string;
  galleryIndex?: number;
  /** "video/mp4" for a film; it has a still picture. */
  mimeType?: string;
  previewImageURL?: string;
  /** Which side it shows, such as "front". */
  qualifier?: string;
}

export interface CategoryLevel extends Named {
  /** From 1 to 4. */
  level?: number;
  /** The name in reports, the same in both languages. */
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

/** A product as searches, its own page and carts know it. */
export interface Product extends Named {
  /** Other names for the code and the name. */
  productCode?: string;
  productName?: string;
  zuduProductName?: string;
  /** With "BP_" in front, as in `code`. */
  baseProduct?: string;
  baseCode?: string;
  /** The variant that is added to a cart. Lists of products send it with the misspelt name. */
  deafultVariantCode?: string;
  defaultVariantCode?: string;
  url?: string;
  /** The path of its categories, as reports name it. */
  gtmCategoryPath?: string;

  price?: PriceValue;
  /** What it costs without any offer. */
  zuduPrice?: PriceValue;
  zuduMarkDownPrice?: PriceValue;
  /** For members. */
  zuduMarkDownMemPrice?: PriceValue;
  zuduOldPrice?: PriceValue;
  /** The price elsewhere, as the supplier states it. */
  strikeThroughPrice?: number;
  priceData?: PriceValue;
  basePriceWithDiscount?: PriceValue;
  flashSalePrice?: { flashSalePriceData?: PriceValue; remainingQuota?: number };

  maxOrderQuantity?: number;
  zuduMaxOrderQuantity?: number;
  maxAllowedBuyQty?: number;
  stock?: StockLevel;
  /** The same as a number, in lists of the app's back end. */
  stockStatus?: number;

  masterBrand?: Named & { gtmName?: string; category?: { name?: string; url?: string } };
  brandName?: string;
  igcBrandName?: string;
  contentSizeUnit?: string;
  /** Set for advertised products only. */
  onClickEvent?: string;
  accessToken?: string;
  /** In lists of what a member has bought. */
  lastPurchaseDate?: string;
  lmtContentSizeUnit?: string;
  /** The path of its categories, with "/" between them. */
  lmtCategoriesName?: string;
  categoryNameLevels?: readonly CategoryLevel[];
  categories?: readonly Named[];

  /** In place of `images`, in some lists. */
  image?: { uri?: string };
  images?: readonly ProductImage[];
  regularProductFrontImages?: readonly ProductImage[];

  /** Records have one of the two. */
  zuduSupportedDeliveryMethod?: readonly string[];
  zuduSupportedDeliveryMethods?: readonly string[];
  zuduCountryDeliveryModeMap?: readonly { value?: { zoneDeliveryModes?: readonly { type?: string }[] } }[];
  zoneDeliveryModeValues?: readonly { deliveryMode?: { code?: string; type?: string } }[];
  zuduSameDayDelivery?: boolean;
  /** Why it cannot come where the cart goes. */
  unavailableDeliveryMode?: string;
  /** The day on which it comes, of a product that is sold before the shop has it. */
  preOrderDeliveryDate?: string;
  /** The first day on which its supplier can bring it. */
  fastestDeliveryDate?: string;
  /** How many days it keeps. */
  expiryDate?: number;

  /** Names of the marks that it carries, such as "zuduNewInIcon". */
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
  /** The member may ask to be told when it is back. */
  subscribeInd?: boolean;

  reviewAvgRating?: string | number;
  averageRating?: number;
  numberOfReviews?: number;
  productNumberOfReview?: number;
  sellQuantity?: number;
  zuduBestSellerQty?: number;

  /** HTML. */
  description?: string;
  /** What the label says. */
  classifications?: readonly {
    features?: readonly { name?: string; featureValues?: readonly { value?: string }[] }[];
  }[];
  zuduIsAdultOnly?: boolean;
  zuduIsVirtualProduct?: boolean;
  zuduIsDonate?: boolean;
  supplierCode?: string;
  zuduCountryOfOrigin?: string;
  /** The picture of an offer that applies to it. */
  zuduRedemptionsItem?: string;
  /** "ColorVariant" or "SizeVariant" for a product with options to choose from */
  variantType?: string;
  baseOptions?: readonly { options?: readonly ProductOption[]; selected?: { stock?: StockLevel } }[];
  /** Why the product was not found; the answer then has no code. */
  errorMessage?: string;

  /** What was found for a receipt, whose lines are one record. */
  products?: readonly Product[];

  // Added by the app.
  /** The code once more. Products of a list have it, recommended ones do not. */
  itemCode?: string;
  isMaterialProduct?: boolean;
  /** The address that counts the clicks on an advertised product. */
  cm?: string;
}
export type GoodsDetail = Product;

export interface StockLevel {
  stockLevel?: number;
  /** "inStock", "lowStock" or "outOfStock" */
  stockLevelStatus?: string;
}
/** What is available of a product where the cart goes. */
export interface StockStatus extends StockLevel {
  maxOrderQuantity?: number;
}

// Searches

interface QueryLink {
  /** URL-encoded, with "+" for a blank. */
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
  /** The highest comes first. */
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
  /** The conditions that hold. */
  breadcrumbs?: readonly SearchBreadcrumb[];
  currentQuery?: QueryLink;
  sorts?: readonly { code?: string; name?: string; selected?: boolean }[];
  categoryHierarchyData?: Readonly<Record<string, unknown>>;
  productCategoryHierarchy?: { subCategories?: readonly SearchCategory[] };
  /** Where to go instead of showing products. */
  keywordRedirectUrl?: string;
  isNotExactMatchResult?: boolean;
  spellCheckList?: readonly string[];
  suggestions?: readonly string[];
  freeTextSearch?: string;
  /** Added by the app: some of the facets are ticked. */
  isFilter?: boolean;
}
