/*
 * Sends the requests behind the secondary content of a product's page and passes each answer on
 * through the function that `receive` returns for its key. The loaders are nested by what can
 * change: `loadPageData` includes `loadDataForDestination`, which includes `loadDataForCart`, so a
 * new cart or destination can reload just its own part. The requests are started side by side in
 * the background; only the hash tags and the category report wait for an earlier answer, the
 * breadcrumbs.
 */
import { FeatureFlags } from '@/config/FeatureFlags';
import { deliverySlotError } from '@/services/product/deliverySlotError';
import { GoodsApi } from '@/services/product/GoodsApi';
import { padCode } from '@/services/product/listings';
import type { Breadcrumb, CmsPage } from '@/services/product/pageRecords';
import { ProductApi } from '@/services/product/ProductApi';
import type { GoodsDetail } from '@/services/product/records';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import type { HashTags } from '@/services/promotions/records';
import AppStore from '@/store/AppStore';
import { currentCartGuid } from '@/store/cart/selectors';
import { fetchBrandProducts, fetchDeliverySlots } from '@/store/product/questions';
import { stripBpPrefix } from '@/utils/cart/ids';
import { isCC, isHD } from '@/utils/cart/modes';
import { deliverySlot } from '@/utils/product/deliverySlot';
import { getPDPBreadcrumbCodes } from '@/utils/product/names';
import type { Asking, ProductPageData, ReceiveData } from './productPageData';
import { loadRecommendations } from './recommended';
import type { ReportListView } from './reports';
import { requestInBackground } from './requestInBackground';

const { getState } = AppStore;

/** The product's category, if the breadcrumbs contain one that can be opened. */
function categoryAbove(breadcrumbs: readonly Breadcrumb[]): ProductPageData['category'] {
  // Takes the second-to-last breadcrumb. With fewer than two, the fallback's `linkClass` leads to
  // an empty code and so to no category, as does a breadcrumb that has a `linkClass` itself.
  // Otherwise the code is what follows the last slash: '/c/100' gives '100', and a URL without a
  // slash is used whole.
  const { name, url = '', linkClass } = breadcrumbs.at(-2) ?? { linkClass: 'none' };
  const code = linkClass ? '' : url.slice(url.lastIndexOf('/') + 1);
  return code ? { code, name } : undefined;
}

/** Logs a view of the category's products. The section that shows them loads its own list. */
async function reportCategory(
  { code, name }: NonNullable<ProductPageData['category']>,
  reportListView: ReportListView,
) {
  // The query needs the padded code, whereas the event below gets the code as it was in the
  // breadcrumb.
  const { products } = await ProductApi.searchProductList({
    query: `::category:${padCode(code)}`,
    pageSize: 10,
    sort: 'bestSeller',
    filterOOS: true,
    fields: 'PRODUCT_CAROUSEL',
  });
  reportListView('pdpCategory', products, { categoryCode: code, categoryName: name });
}

/** The content that the shop's editors have written for the product. */
function readContent({ contentSlots }: CmsPage) {
  // Missing slots count as an empty list, so a page without content gives no modes and no warnings
  // instead of failing.
  const slots = contentSlots?.contentSlot ?? [];
  const modes = slots
    .filter(({ slotId }) => slotId === 'ProductDeliveryModeSlot')
    .flatMap(({ components }) => components?.component ?? [])
    .filter(({ typeCode }) => typeCode === 'K7DeliveryModeComponent');
  // Delivery modes are keyed by `uid`. If two share one, the later replaces the earlier.
  return {
    deliveryModes: Object.fromEntries(modes.map((mode) => [mode.uid ?? '', mode])),
    ageWarnings: slots.filter(({ slotId }) => slotId === 'Product18WarningSlot'),
  };
}

async function loadContent(baseProduct: string, receive: ReceiveData) {
  // One request fills two parts of the page. Both functions are obtained before the await, so that
  // older pending answers are dropped now and not after this request.
  const showModes = receive('deliveryModes');
  const showWarnings = receive('ageWarnings');
  const { deliveryModes, ageWarnings } = readContent(await GoodsApi.getGoodsDetailProductPage(baseProduct));
  showModes(deliveryModes);
  showWarnings(ageWarnings);
}

/** Requests the earliest delivery slot for the product. */
function loadEarliestSlot({ itemCode, receive }: Asking) {
  // Called before any return, because it drops a pending answer for the previous destination.
  const show = receive('deliverySlot');
  const state = getState();
  const { currentCart } = state.cart;
  const lang = state.base.session?.lang ?? '';
  // Leaves without calling `show` if the setting is off or `isHD` doesn't hold for the cart.
  if (!state.base.buConfig?.PDP_DELIVERY?.AddOnOfferPDP_EARLIEST_TIMESLOT || !isHD(currentCart)) return;
  // A failed request also ends in `show`, with what `deliverySlotError` makes of the error. As the
  // handler is the second argument of `then`, it doesn't catch errors thrown while the slots
  // themselves are being shown.
  requestInBackground(() =>
    fetchDeliverySlots(itemCode).then(
      (slots) => show(deliverySlot(slots, true, lang)),
      (error: Parameters<typeof deliverySlotError>[0]) => show(deliverySlotError(error)),
    ),
  );
}

/** Requests everything that depends on the cart and its shopper, except for the stock. */
export function loadDataForCart(request: Asking) {
  const { itemCode, receive } = request;
  const guid = currentCartGuid(getState());
  // Members pay less for some products that are sold together.
  requestInBackground(() => GoodsApi.getGoodsDetailRedemptionList({ itemCode, guid }).then(receive('redemption')));
  loadEarliestSlot(request);
}

function loadSameBrand({ masterBrand }: GoodsDetail, { itemCode, isExpress, receive, reportListView }: Asking) {
  if (!masterBrand?.code) return;
  const { code: brandCode, gtmName: brandName } = masterBrand;
  const { currentCart } = getState().cart;
  // Only a cart in the `isCC` mode narrows the products to a store. Before a store is known, the
  // number stays empty.
  const storeNumber = isCC(currentCart) ? (currentCart.pickupStore?.zuduStoreNumber ?? '') : '';
  const show = receive('sameBrand');
  requestInBackground(async () => {
    const result = await fetchBrandProducts(brandCode, { storeNumber, isExpressDelivery: isExpress });
    // Removes the page's own product from the list. Both codes lose their prefix first, as the
    // same product would otherwise not match if only one of them had it. The list view below
    // reports this filtered list.
    const products = result.products?.filter(({ code = '' }) => stripBpPrefix(code) !== stripBpPrefix(itemCode));
    show({ ...result, products });
    reportListView('pdpBrand', products, { brandCode, brandName });
  });
}

async function loadFlagshipStore(brandCode: string, receive: ReceiveData) {
  const show = receive('flagshipStore');
  const { flagshipStores } = await PromotionApi.getBrandWebUrl(brandCode);
  // Only the first store is used. An empty or missing list passes on undefined.
  show(flagshipStores?.[0]);
}

/** Requests everything that depends on the cart's destination, except for the stock. */
export function loadDataForDestination(product: GoodsDetail, request: Asking) {
  loadSameBrand(product, request);
  loadRecommendations(request);
  // Already included here, so calling `loadDataForCart` as well for the same change would send its
  // requests twice.
  loadDataForCart(request);
}

async function loadHashTags(productCode: string, breadcrumbs: readonly Breadcrumb[], show: (tags?: HashTags) => void) {
  const { buConfig } = getState().base;
  const [categoryCode] = getPDPBreadcrumbCodes(breadcrumbs);
  // The setting counts as on unless it is exactly false, so a configuration without it doesn't
  // turn the tags off. The feature flag has to be on as well.
  const isOff = buConfig?.NEXO?.VELTRA_RELATEDTAG_ENABLE === false || !FeatureFlags.enableNexoComponentsInExpressMode();
  if (categoryCode && !isOff)
    show(await PromotionApi.getPDPHashTags({ param: { categoryCode, productCode, buConfig } }));
}

export const loadPromotions = (itemCode: string, receive: ReceiveData) =>
  requestInBackground(() => GoodsApi.getGoodsDetailPromotion({ itemCode }).then(receive('promotions')));

export function loadReviews(itemCode: string, receive: ReceiveData) {
  const show = receive('reviews');
  requestInBackground(async () => show(await GoodsApi.getGoodsDetailPaginatedReviews({ itemCode })));
}

/**
 * Requests everything that the page shows, except for the product itself, its stock and its flash sale. `onPath`
 * receives the breadcrumbs, which are part of the page view event.
 */
export function loadPageData(
  product: GoodsDetail,
  request: Asking,
  onPath?: (breadcrumbs: readonly Breadcrumb[]) => void,
) {
  const { itemCode, receive } = request;
  const { baseProduct, masterBrand } = product;
  requestInBackground(() => GoodsApi.getGoodsDetailDeliveryMethod({ itemCode }).then(receive('deliveryMethods')));
  requestInBackground(() => GoodsApi.getVirtualProductTNC({ itemCode }).then(receive('terms')));
  loadPromotions(itemCode, receive);

  // Breadcrumbs and editors' content are requested by the base product, not by the item code.
  // Without a base product neither is requested and `onPath` is not called, so a caller can't
  // count on it.
  if (baseProduct) {
    const show = receive('category');
    // Obtained together with the function for the category, although the tags can't be requested
    // until the breadcrumbs have arrived.
    const showTags = receive('hashTags');
    requestInBackground(async () => {
      const { breadcrumbs = [] } = await GoodsApi.getProductPageBreadCrumb({ itemCode: baseProduct });
      const category = categoryAbove(breadcrumbs);
      // Called even with undefined, which tells the page that there is no category to show.
      show(category);
      onPath?.(breadcrumbs);
      // Runs as a request of its own, so the category report neither waits for the tags nor
      // depends on their success.
      requestInBackground(() => loadHashTags(itemCode, breadcrumbs, showTags));
      if (category) await reportCategory(category, request.reportListView);
    });
    requestInBackground(() => loadContent(baseProduct, receive));
  }
  loadDataForDestination(product, request);
  if (masterBrand?.code) {
    // Taken out of `masterBrand` first, because TypeScript doesn't keep the check of a property
    // inside a callback.
    const { code } = masterBrand;
    requestInBackground(() => loadFlagshipStore(code, receive));
  }
  requestInBackground(() => GoodsApi.getGoodsDetailMultiBuy({ itemCode }).then(receive('multiBuy')));
  loadReviews(itemCode, receive);
}
