/*
 * Reports searches by text, image, barcode and scan, and what shoppers then do with the products
 * they find. Text searches send the term with an interaction event. Scan events share one function
 * for the product fields and one for the list, to which they add their own index, quantity or
 * stock level. The list ID matters beyond its use as a label: the words "receipt" and "barcode" in
 * it change how results are read and which fields are sent.
 */
import { setSelectionLog as log } from '../client/FAClient';
import { getAnalyticsParameters } from '../facts/product';
import { interactionEvent } from './browse';
import {
  ADD_TO_CART,
  ADD_TO_WISH_LIST,
  SEARCH,
  SEARCH_KEYWORD_NO_RESULT_EVENT,
  SELECT_ITEM,
  VIEW_ITEM,
  VIEW_ITEM_LIST,
  VIEW_SEARCH_RESULT,
  VIEW_SEARCH_RESULTS,
} from './FAEventNames';
import { ownCategoryLevels, indexOrZero } from './items';
import type { Money, Product, Quantity } from './records';

/**
 * The term is sent under two names, so a change to one must include the other.
 */
const termOf = (term?: string) => ({ search_term: term, FirebaseAnalytics_Param_SEARCH_TERM: term });
/**
 * The event and the name of the interaction are separate texts and need not be equal. The term
 * doubles as the event label.
 */
const logTerm = (event: string, name: string, term?: string) =>
  log(event, { ...interactionEvent(name), eventLabel: term, ...termOf(term) });

interface HotKeyword {
  linkName?: string;
  /** Advertised keywords only. */
  onClickEvent?: string;
}

/** Results of a search with the camera. Receipts return products in groups, one for each line. */
type Group = { products?: readonly Product[] };
/**
 * The type alone does not tell products from groups, so the functions below need the list ID to
 * decide.
 */
type Found = readonly Product[] | readonly Group[] | Group;
/**
 * The casts rely on the flag: if it is wrong, groups are read as products or the reverse. A
 * receipt may be a single group or an array of them, and groups without products add nothing.
 */
function productsIn(results: Found, isReceipt: boolean) {
  if (!isReceipt) return results as readonly Product[];
  const groups = (Array.isArray(results) ? results : [results]) as readonly Group[];
  return groups.flatMap(({ products = [] }) => products);
}

const scanList = (listId: string) => ({ item_list_id: listId, item_list_name: listId });
/**
 * Index, quantity and list are left to the callers, since they differ between events.
 */
function scanItem(product: Product) {
  const { productId, productName, brandName, productPrice } = getAnalyticsParameters(product);
  return {
    item_id: productId,
    item_name: productName,
    item_brand: brandName,
    price: productPrice,
    ...ownCategoryLevels(product),
  };
}

export const searchEvents = {
  // Any truthy value marks the search as advertised, not just true.
  sendSearchEventLog: (term: string, sourceLabel?: string, isVantro?: unknown) =>
    log(SEARCH, {
      ...interactionEvent(SEARCH),
      eventLabel: sourceLabel,
      ...termOf(term),
      source: isVantro ? 'vantro' : 'general',
    }),
  sendViewSearchReesultEventLog: (_props: unknown, term: string) =>
    logTerm(VIEW_SEARCH_RESULTS, 'view_search_result', term),
  sendViewSearchResultEventLog: (term: string) => logTerm(VIEW_SEARCH_RESULT, 'view_search_results', term),
  // A missing term is reported as an empty text rather than left undefined.
  sendSearchKeywordNoResultEventLog: (term = '') =>
    logTerm(SEARCH_KEYWORD_NO_RESULT_EVENT, 'SearchKeywordNoResultEvent', term),

  sendScanSearchEventLog: (kind: string) => log('scan_search', { eventLabel: kind }),
  sendImageSearchEventLog: () => log('image_search'),
  sendBarcodeSearchEventLog: () => log('barcode_search'),
  sendScanSearchViewItemListEventLog(results?: Found, listId?: string) {
    // An empty list ID also ends the call, but an empty result array is still reported, with no
    // items.
    if (!results || !listId) return;
    const products = productsIn(results, listId.includes('receipt'));
    // The index counts through the flattened list: groups of two and one products give "0", "1"
    // and "2", so it does not restart with a new receipt line.
    const items = products.map((product, index) => ({ ...scanItem(product), index: indexOrZero(index) }));
    log(VIEW_ITEM_LIST, { ...scanList(listId), items });
  },
  sendScanSearchSelectItemEventLog(product: Product, index: number | string | undefined, listId: string) {
    const { discount } = getAnalyticsParameters(product);
    log(SELECT_ITEM, { ...scanList(listId), items: [{ ...scanItem(product), discount, index: indexOrZero(index) }] });
  },
  // The label is sent only for barcode lists and only if it is not empty. A quantity that is
  // missing or 0 is reported as 1, and the base price is used only when the product has no price
  // value of its own.
  sendScanSearchAddToCartEventLog(
    product: Product,
    { quantity, eventLabel, basePrice }: Quantity & { eventLabel?: string; basePrice?: Money },
    index: number | string | undefined,
    listId: string,
  ) {
    log(ADD_TO_CART, {
      ...(listId.includes('barcode') && eventLabel && { eventLabel }),
      currency: getAnalyticsParameters(product).currency,
      value: product.price?.value ?? basePrice?.value,
      items: [{ ...scanItem(product), ...scanList(listId), index: indexOrZero(index), quantity: quantity || 1 }],
    });
  },
  // Price and currency come straight from the product's price record here, and are empty texts if
  // it is missing.
  sendScanSearchAddToWishListEventLog: (product: Product, listId: string) =>
    log(ADD_TO_WISH_LIST, {
      value: product.price?.value ?? '',
      currency: product.price?.currencyIso ?? '',
      items: [{ ...scanItem(product), ...scanList(listId), quantity: 1 }],
    }),
  sendScanSearchViewItemLog(detail: Product, listId: string) {
    const { stock, zuduPrice, price, priceData } = detail;
    // Currency and value are taken from the same record, so that they belong together. If the
    // product has none of the three, both are undefined.
    const { currencyIso: currency, value } = zuduPrice ?? price ?? priceData ?? {};
    // A stock level of 0 is kept, because only a missing value leads to the second field.
    const stock_level = stock?.stock_level ?? stock?.stockLevel;
    // The price must follow the product fields in the item, as it replaces theirs and so matches
    // the event value.
    log(VIEW_ITEM, {
      currency,
      value,
      stock_level,
      items: [{ ...scanItem(detail), price: value, ...scanList(listId), stock_level, quantity: 1 }],
    });
  },
};

/** Whether the keyword is advertised. */
export const isVantroKeyword = (hotKeywordComponents: readonly HotKeyword[] | undefined, term: string) =>
  hotKeywordComponents?.some(({ linkName, onClickEvent }) => linkName === term && Boolean(onClickEvent)) ?? false;
