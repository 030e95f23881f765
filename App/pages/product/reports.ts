/*
 * Sends the analytics events of the product pages. A list reporter remembers what it has logged,
 * so one reporter must be kept for as long as repeated lists should be recognised. The two product
 * functions keep no state and log again on each call. They divide the work by how the shopper
 * arrived: reportProductView logs the screen and the general view, while reportBuyableView adds
 * the advertising event and the events for searches and scans.
 */
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { productEvents } from '@/analytics/events/productEvents';
import FacebookAppEvents, { AppEventsConstants } from '@/analytics/facebook/FacebookAppEvents';
import { getProductDiscount, NOT_SET } from '@/analytics/facts/product';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import type { ProductDetailParams } from '@/navigation/params';
import type { Breadcrumb } from '@/services/product/pageRecords';
import type { GoodsDetail, Product } from '@/services/product/records';
import { stripBpPrefix } from '@/utils/cart/ids';
import { getPDPMarkDownPriceValue } from '@/utils/product/card';
import { getPDPCode, getPDPProductName, getTaxonomy } from '@/utils/product/names';

type ListFields = Parameters<typeof FAEventLogger.getGeneralItemListData>[1];

export type ReportListView = (list: string, products?: readonly Product[], fields?: ListFields) => void;

/**
 * Logs the views of a page's product lists, unless they are empty. They load again whenever the shopper returns to the
 * page, but are logged again only if their products have changed.
 */
export function createListReporter(): ReportListView {
  // Maps a list's name to the codes last logged for it. Only the latest codes are kept, so going
  // from one set of products to another and back logs three views.
  const reportedCodes = new Map<string, string>();
  return (list, products = [], fields) => {
    // The order counts: '1,2' and '2,1' are different lists and are both logged.
    const codes = products.map(({ code }) => code).join();
    if (reportedCodes.get(list) === codes) return;
    reportedCodes.set(list, codes);
    const { item_list_id, item_list_name } = FAEventLogger.getGeneralItemListData(list, fields);
    FAEventLogger.sendGeneralViewItemListEventLog({ products, item_list_id, item_list_name });
  };
}

/** Logs the view of a product, and how the shopper has found it. */
export function reportProductView(
  product: GoodsDetail,
  breadcrumbs: readonly Breadcrumb[] | undefined,
  { searchType, itemListData, itemIndex, vantroParams, uxcamEventLabel }: ProductDetailParams,
  isExpress: boolean,
) {
  const productId = getPDPCode(product);
  if (!productId) return;
  FAEventLogger.sendScreenViewEvent(
    { screen_class: 'product', screen_name: `product_${productId}`, content_group: 'product' },
    false,
  );
  // Views that come from a search or scan are left out here, because reportBuyableView has its own
  // events for them.
  if (!searchType) productEvents().didViewProducts(product, itemListData, itemIndex, vantroParams);

  const { price, zuduMarkDownPrice, zuduPrice, contentSizeUnit } = product;
  const [category = NOT_SET, category2 = NOT_SET, category3 = NOT_SET] = getTaxonomy(breadcrumbs);
  // The vantro parameters replace the list data as a whole, so the id and the name below come from
  // the same source.
  const list = vantroParams?.isVantro ? vantroParams : itemListData;
  // Missing values get a neutral default, as the events expect a full set of fields. The ??
  // operator keeps a markdown price of 0 instead of moving on to the regular price. Spreading an
  // absent or empty label adds no field.
  const view = {
    productName: getPDPProductName(product),
    productId,
    productPrice: price?.value ?? 0,
    currency: price?.currencyIso ?? '',
    productOriginalPrice: getPDPMarkDownPriceValue(product),
    discount: getProductDiscount(product),
    item_category: category,
    item_category2: category2,
    item_category3: category3,
    item_category5: FAEventLogger.isVantroItem(stripBpPrefix(productId)) ? 'vantro' : 'general',
    item_variant: contentSizeUnit,
    item_selling_price: zuduMarkDownPrice?.value ?? zuduPrice?.value ?? 0,
    item_list_id: list?.item_list_id ?? NOT_SET,
    item_list_name: list?.item_list_name ?? NOT_SET,
    delivery_method: isExpress ? 'home_express' : '',
    ...(uxcamEventLabel && { eventLabel: uxcamEventLabel }),
  };
  UxcamEvents.viewProductEvent(view, uxcamEventLabel ?? '');
}

/** Logs the view of a product that can be bought, for advertisers and for the scanner's analytics. */
export function reportBuyableView(product: GoodsDetail, { searchType, itemIndex }: ProductDetailParams) {
  const { code, maxOrderQuantity, zuduMarkDownPrice, zuduPrice } = product;
  // Chooses the whole price object, not just its value, so that the amount and the currency belong
  // together.
  const price = zuduMarkDownPrice ?? zuduPrice;
  // A maximum quantity of 0 counts as not buyable. This also skips the search and scan events
  // below.
  if (!code || !maxOrderQuantity || !price) return;
  FacebookAppEvents.logEvent(AppEventsConstants.EVENT_NAME_VIEWED_CONTENT, {
    content: { id: code, quantity: maxOrderQuantity },
    valueInSum: price.value ?? 0,
    currency: price.currencyIso,
  });
  // A barcode search sends two events, the selection and then the view. Other search types send
  // just the view.
  if (searchType?.includes('barcode')) FAEventLogger.sendScanSearchSelectItemEventLog(product, itemIndex, searchType);
  if (searchType) FAEventLogger.sendScanSearchViewItemLog(product, searchType);
}
