/*
 * Turns the key of a screen or module into the list ID and name that analytics events report, or
 * into the creative and promotion texts of a banner. The key selects an entry in a table; the
 * entry is either a fixed text or a function that builds its texts from the fields of the caller.
 * The result is then laid over a record of empty texts, so that callers get the same six
 * properties whatever the key. Navigation from the home page uses the same lookup twice, once for
 * the listing that opens and once for the module that the shopper leaves.
 */
import type { ItemListData } from './records';

/** The fields from which list names are built. */
export interface ListFields {
  brandCode?: string;
  brandName?: string;
  categoryCode?: string;
  categoryName?: string;
  categoryCodes?: readonly string[];
  categoryNames?: readonly string[];
  section?: string;
  searchTerm?: string;
  plpName?: string;
  wishlistName?: string;
  promotionName?: string;
  /**
   * When this is missing or empty, a banner reports its promotion name in place of the ID.
   */
  promotionId?: string;
  startDate?: string;
  endDate?: string;
  pageType?: string;
  slotPosition?: string;
  bannerPosition?: number | string;
}

/**
 * A list's ID and name, or one text for both. A missing field appears as "undefined", so that it is noticed in reports.
 */
const LISTS: Readonly<Record<string, string | ((fields: ListFields) => string | [id: string, name: string])>> = {
  brandPlp: ({ brandCode, brandName }) => [`brand_landing_${brandCode}`, `brand_landing_${brandName}`],
  brandLandingPage: ({ brandCode, brandName }) => [`brand_${brandCode}`, `brand_${brandName}`],
  // The position in the arrays decides the level: codes "10" and "20" give the ID
  // "category_10_20", and the names fill the same places in the list name.
  listCategory: ({ categoryCodes: codes, categoryNames: names }) => [
    `category_${codes?.[0]}_${codes?.[1]}`,
    `category_${names?.[0]}_${names?.[1]}`,
  ],
  subCategory({ categoryCodes: codes, categoryNames: names }) {
    // Unlike the first three levels, a missing or empty fourth name adds nothing, not even a
    // separator.
    const fourth = names?.[3] ? `_${names[3]}` : '';
    const join = (parts?: readonly string[]) => `plp_${parts?.[0]}_${parts?.[1]}_${parts?.[2]}${fourth}`;
    return [join(codes), join(names)];
  },
  searchResultPage: ({ searchTerm }) => `search_${searchTerm}`,
  search: 'search_suggested product',
  homepage: ({ categoryCode, categoryName, section }) => [
    `homepage_${categoryCode}_${section}`,
    `homepage_${categoryName}_${section}`,
  ],
  homepage_amazonTiles: ({ categoryCode, categoryName, section }) => [
    `homepage_${categoryCode}_ai product tiles_${section}`,
    `homepage_${categoryName}_ai product tiles_${section}`,
  ],
  homepage_dealsPickedForYou: ({ categoryCode, categoryName, section }) => [
    `homepage_${categoryCode}_deals picked for you_${section}`,
    `homepage_${categoryName}_deals picked for you_${section}`,
  ],
  plp: ({ section }) => `plp_${section}`,
  pdp: 'pdp',
  pdpBundle: 'pdp_bundle',
  pdpSimilarProduct: 'pdp_similar product',
  pdpBrand: ({ brandCode, brandName }) => [`pdp_${brandCode}`, `pdp_${brandName}`],
  pdpComboSet: 'pdp_combo set',
  pdpRelatedProduct: 'pdp_related product',
  pdpCategory: ({ categoryCode, categoryName }) => [`pdp_${categoryCode}`, `pdp_${categoryName}`],
  quickLinksExclusive: ({ plpName }) => `plp_${plpName}`,
  quickLinksExclusivePromotion: ({ promotionName }) => `promotion_${promotionName}`,
  myAccountViewAllProduct: 'my account_order history_order detail',
  cartCartTab: 'cart_cart item',
  cartBuyItAgain: 'cart_buy it again',
  myAccountBuyItAgain: 'buyitagain',
  myList: 'mylist_suggested',
  myListDefaultWishlist: 'wishlist_wishlist',
  myListBuyItAgain: 'buyitagain',
  myListRecentlyView: 'recentlyview',
  myListNotifyMe: 'notifyme',
  myListCustomWishlist: ({ wishlistName }) => `mylist_${wishlistName}`,
  ccsCartUnvailable: 'cart_unavailable',
  ccsCartUnvailableFindSimilar: 'cart_unavailable_similar product',
  cartPageFreeGift: 'cart_free gift',
  myListRecentlyViewed: 'recentlyview',
  pdpPromotionRedemption: 'pdp_promotion_redemption',
  promotionRedemptionPopup: 'promotion_redemption popup',
  promotionRedemptionPlp: ({ promotionName }) => `promotion_${promotionName}`,
  cartRedemptionOfferItemList: 'cart_promotion_redemption',
  cartRedemptionOfferBottemSheet: 'cart_promotion_redemption popup',
};

/**
 * Results spread this record into a new object, so the shared constant itself stays unchanged.
 */
const EMPTY: ItemListData = {
  item_list_id: '',
  item_list_name: '',
  creative_name: '',
  creative_slot: '',
  promotion_id: '',
  promotion_name: '',
};

/**
 * With the dates "0101" and "0131", page type "Home", category "Skin", slot "Top" and position 2,
 * the creative name is "0101_0131_top" and the creative slot "home_skin_top_2".
 */
function bannerData(fields: ListFields) {
  // The conversion to a string comes first, so that a missing field becomes "undefined" instead of
  // causing an exception.
  const lower = (name: keyof ListFields) => String(fields[name]).toLowerCase();
  const period = `${fields.startDate}_${fields.endDate}`;
  const slot = lower('slotPosition');
  return {
    creative_name: `${period}_${slot}`,
    creative_slot: `${lower('pageType')}_${lower('categoryName')}_${slot}_${fields.bannerPosition}`,
    promotion_id: `${period}_${lower(fields.promotionId ? 'promotionId' : 'promotionName')}`,
    promotion_name: `${period}_${lower('promotionName')}`,
  };
}

/** The ID and name of the list or banner that a screen shows. For an unknown source, all texts are empty. */
export function getGeneralItemListData(source: string, fields: ListFields = {}): ItemListData {
  // The banner has no entry in the table, so it must be handled before the lookup. Its list ID and
  // name stay empty.
  if (source === 'promotionBanner') return { ...EMPTY, ...bannerData(fields) };
  const list = LISTS[source] ?? '';
  // Only entries that are functions read the fields. The fixed texts ignore them.
  const names = typeof list === 'string' ? list : list(fields);
  // A single text serves as both ID and name, whereas a pair is taken apart in that order.
  const [item_list_id, item_list_name] = typeof names === 'string' ? [names, names] : names;
  return { ...EMPTY, item_list_id, item_list_name };
}

/**
 * Parameters for a listing that is opened from a home page module: the listing's own list, and the module as the
 * previous page.
 */
export function getHomePagePlpNavigationParams({
  source,
  ...fields
}: Pick<ListFields, 'categoryCode' | 'categoryName' | 'section'> & { source?: string }) {
  // The ID keeps its case and only the name is lowercased: section "Deals" gives "plp_Deals" and
  // "plp_deals".
  const { item_list_id, item_list_name } = getGeneralItemListData('plp', fields);
  // The source is compared with one value here and is not itself a key of the table, so any other
  // source, or none, counts as the ordinary home page.
  const home = getGeneralItemListData(source === 'amazonTiles' ? 'homepage_amazonTiles' : 'homepage', fields);
  return {
    item_list_id,
    item_list_name: item_list_name.toLowerCase(),
    previous_page: home.item_list_name.toLowerCase(),
    isFromHomePage: true,
  };
}
