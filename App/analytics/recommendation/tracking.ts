/*
 * Turns shopper actions into event records and hands them to the tracking queue, which sends them
 * in batches. Most senders reduce a product, search or banner to the fields of their event, then
 * pass through "send" or "sendTyped", which add the common data. Product impressions take a longer
 * path: they gather in module variables until a timer joins them into one record. That record
 * enters the same queue and can wait there for a second period.
 */
import { bytesToHex } from '@noble/hashes/utils.js';
import { randomBytes } from '@/platform/random';
import { allInBackground } from '../client/allInBackground';
import type { Banner, Keyword, Recommendation, SearchDetail, TrackedProduct } from './records';
import { type DoneCallbacks, getCommonMsg, BATCH_PERIOD, postNexoTracking } from './trackingQueue';

/** Limits the size of a record, because fast scrolling shows many products. */
const MAX_IMPRESSIONS = 500;

/**
 * The 16 bytes give 32 hex digits. The pattern puts dashes after the first 8, 4, 4 and 4, and the
 * remaining 12 follow unchanged.
 */
const uuid2 = () => bytesToHex(randomBytes(16)).replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');

/**
 * The common data is collected now, not when the batch leaves, so the time stamp is that of the
 * event. Fields come last and would replace common ones of the same name.
 */
const send = (event: string, fields: object, callbacks: DoneCallbacks = []) =>
  postNexoTracking({ event, ...getCommonMsg(), ...fields }, ...callbacks);
/** These events contain their name twice. */
const sendTyped = (event: string, fields: object, callbacks?: DoneCallbacks) =>
  send(event, { eventType: event, ...fields }, callbacks);

/**
 * If there is a master brand, the flat brand fields are ignored even where it has no values. A
 * master brand without code or category gives an empty code, although "brandCode" may be set.
 */
const brandOf = ({ masterBrand, brandCode, brandName }: TrackedProduct) =>
  masterBrand
    ? {
        brandCode: masterBrand.code ?? masterBrand.category?.code ?? '',
        brandName: masterBrand.name ?? masterBrand.category?.name ?? '',
      }
    : { brandCode: brandCode ?? '', brandName: brandName ?? '' };
/**
 * Each field falls back separately, so a recommendation whose item has no price takes the price
 * beside the item.
 */
const productOf = ({ item, code, name, price, defaultVariantCode = '' }: TrackedProduct) => ({
  id: item?.code ?? code,
  name: item?.name ?? name,
  price: item?.price?.value ?? price?.value,
  variant: defaultVariantCode,
});
const brandedProduct = (product: TrackedProduct) => ({ ...brandOf(product), ...productOf(product) });
/**
 * An empty default variant also falls back to the product code, which is why this uses "||".
 */
const notifiedProduct = ({ code = '', zuduPrice, defaultVariantCode }: TrackedProduct) => ({
  product: { id: code, price: zuduPrice?.value ?? 0, variant: defaultVariantCode || code },
});

const NEXO = { recommendType: 'NEXO' };
/**
 * Each call creates a new UUID, so two events from one recommendation differ in it. Empty keywords
 * are left out of the block instead of being sent as empty strings.
 */
const recommendationParams = ({
  recommendation_id = '',
  product_code = '',
  display,
  original,
}: Recommendation = {}) => ({
  ...NEXO,
  recommendationId: recommendation_id,
  referrerProduct: product_code,
  recommendUUID: uuid2(),
  ...(display && { recommendedDisplayKeyword: display }),
  ...(original && { recommendedKeyword: original }),
});

/**
 * Products waiting for the next joint impression record, in the order they were shown.
 */
let shownProducts: readonly TrackedProduct[] = [];
/**
 * Everything in the joint record except the products, taken from the latest call.
 */
let impression: object = {};
/**
 * Set only while products are waiting, which tells the next call whether it must start the period.
 */
let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Positions count across all joined calls: three products and then two get 0 to 4. The timer has
 * to be cleared here, since "??=" would otherwise never start another one and later impressions
 * would stay unsent.
 */
function reportImpressions() {
  const impressions = shownProducts.map((product, positionIndex) => ({ positionIndex, ...brandedProduct(product) }));
  timer = undefined;
  shownProducts = [];
  postNexoTracking({ ...impression, productImpression: { impressions } });
}

/**
 * The parts may stand anywhere in the path and must match in case, so "/c/PMLAND-9" is a promotion
 * and "/c/pmland-9" is not.
 */
const isPromotion = (path: string) => ['promo', 'PMLAND', 'PMC'].some((part) => path.includes(part));

/** Reports what shoppers see and do to the recommendation service, which learns from it. */
export const trackingSenders = allInBackground({
  /** Products shown within ten seconds of each other are reported together. */
  postNexoProductImpression(products: readonly TrackedProduct[], info?: Recommendation) {
    const event = 'ProductImpressionEvent';
    // The earliest products are kept. With 490 waiting and 20 new ones, the last 10 are dropped.
    shownProducts = [...shownProducts, ...products].slice(0, MAX_IMPRESSIONS);
    // Replaces the data of the previous call, so all waiting products are reported with the latest
    // recommendation and time stamp.
    impression = { event, eventType: event, ...getCommonMsg(), recommend: recommendationParams(info) };
    // Only the first call starts the timer. Later ones do not extend it, so constant scrolling
    // cannot delay the report.
    timer ??= setTimeout(reportImpressions, BATCH_PERIOD);
  },
  postNexoProductClick(product: TrackedProduct, search?: SearchDetail, info?: Recommendation) {
    const { searchType, currentSearchKeyword, positionIndex } = search ?? {};
    const { id, price, variant } = productOf(product);
    const { componentId = '', componentType = '' } = product.CMS ?? {};
    // A search type marks the product as a search result. Without one, the click is described by
    // the target path and the page module, and its position is always 0.
    const action = searchType
      ? { searchResultAction: { searchType, currentSearchKeyword, positionIndex, product: brandedProduct(product) } }
      : {
          clickAction: {
            targetPath: product.url ?? '',
            CMS: { componentId, componentType },
            product: { positionIndex: 0, id, price, variant },
          },
        };
    sendTyped('ProductClickEvent', { ...action, recommend: recommendationParams(info) });
  },
  postNexoAddToBasket(product: TrackedProduct, search?: SearchDetail, info: Recommendation = {}) {
    const { componentId, componentType } = product.CMS ?? {};
    // Both forms carry a count, but a search result takes it from the search, with 0 as default,
    // and a plain click takes it from the product.
    const action = search?.searchType
      ? {
          searchResultAction: {
            searchType: search.searchType,
            imageId: search.imageId,
            currentSearchKeyword: search.currentSearchKeyword,
            sortingType: search.sortingType,
            selectorFilter: search.selectorFilter,
            numberOfSearchResult: search.numberOfSearchResult ?? 0,
            positionIndex: search.positionIndex,
            product: brandedProduct(product),
            count: search.count ?? 0,
            originalKeyword: search.originalKeyword ?? '',
            alternateKeyword: search.alternativeKeyword ?? '',
          },
        }
      : {
          clickAction: { CMS: { componentId, componentType }, product: brandedProduct(product), count: product.count },
        };
    // This block is built by hand because it differs from "recommendationParams": empty values are
    // sent as empty strings, and the UUID is named "recommendedUUID".
    sendTyped('AddToBasketEvent', {
      ...action,
      recommend: {
        ...NEXO,
        recommendationId: info.recommendation_id ?? '',
        referrerProduct: info.product_code ?? '',
        referrerCategory: info.categoryCode ?? '',
        referrerKeyword: '',
        referrerDisplayKeyword: '',
        recommendedDisplayKeyword: info.display ?? '',
        recommendedKeyword: info.original ?? '',
        recommendedUUID: uuid2(),
      },
    });
  },
  postNexoRemoveFromBasket(product: TrackedProduct) {
    const { name, price } = productOf(product);
    // The ID prefers the base product, and the product's own code serves as the variant. A product
    // with code "A1" and base product "A" is reported as ID "A" and variant "A1", unless it has an
    // item or a default variant.
    const id = product.item?.code ?? product.baseProduct;
    const variant = product.defaultVariantCode || product.code;
    const { brandName: brand } = brandOf(product);
    sendTyped('RemoveFromBasketEvent', {
      removeFromBasket: { product: { brand, id, name, price, variant }, count: product.count },
    });
  },
  postAddToWishlistEvent(tracked: TrackedProduct, search?: SearchDetail, info?: Recommendation) {
    // The brand comes from the master brand's name alone, without the fallbacks of "brandOf".
    const product = { brand: tracked.masterBrand?.name ?? '', ...productOf(tracked) };
    // The image ID is read from "image" here, while the basket event reads "imageId". The number
    // of results is always sent as 0.
    const action = search?.searchType
      ? {
          searchResultAction: {
            searchType: search.searchType,
            imageId: search.image ?? '',
            currentSearchKeyword: search.currentSearchKeyword,
            sortingType: search.sortingType ?? '',
            positionIndex: search.positionIndex,
            numberOfSearchResult: 0,
            product,
          },
        }
      : { clickAction: { product } };
    sendTyped('AddToWishlistEvent', { ...action, recommend: recommendationParams(info) });
  },
  // The price is sent as formatted text, not as a number as in the other product events.
  // "zuduPrice" goes first if it has such text.
  postNexoRemoveFromWishlistEvent({ zuduPrice, price, ...product }: TrackedProduct, ...callbacks: DoneCallbacks) {
    const removedProduct = {
      brand: product.masterBrand?.name,
      id: product.code,
      name: product.zuduProductName,
      price: zuduPrice?.formattedValue ?? price?.formattedValue,
      variant: product.defaultVariantCode ?? '',
    };
    send('RemoveFromWishlistEvent', { removeFromWishlist: { product: [removedProduct] } }, callbacks);
  },
  // The search is required, and there is no recommendation block. A link in "urlLink" takes
  // precedence over "targetPath".
  postNexoClickSearchResult(product: TrackedProduct, search: SearchDetail, ...callbacks: DoneCallbacks) {
    const searchResultAction = {
      searchCategoryPath: search.searchCategoryPath,
      targetPath: search.urlLink ?? search.targetPath ?? '',
      searchType: search.searchType,
      imageId: search.imageId,
      currentSearchKeyword: search.currentSearchKeyword,
      sortingType: search.sortingType,
      selectorFilter: search.selectorFilter,
      numberOfSearchResult: search.numberOfSearchResult,
      positionIndex: search.positionIndex,
      product: { ...productOf(product), brandName: brandOf(product).brandName },
    };
    sendTyped('ClickSearchResultEvent', { searchResultAction }, callbacks);
  },
  postNexoClickBannerEvent(banner: Banner, ...callbacks: DoneCallbacks) {
    const targetPath = banner.urlLink ?? banner.targetPath ?? '';
    const title = banner.name ?? banner.title ?? '';
    // The title stands in for a campaign only if the banner links to a promotion. A campaign or
    // promotion number on the banner itself takes precedence, even an empty one.
    const promotion = isPromotion(targetPath) ? title : '';
    const clickAction = {
      targetPath,
      CMS: {
        componentId: banner.uid ?? banner.componentId ?? '',
        componentType: banner.typeCode ?? banner.componentType ?? '',
      },
      banner: {
        title,
        creative: banner.media?.url ?? banner.creative ?? '',
        bannerId: banner.uid ?? banner.bannerId ?? '',
        campaign: banner.campaign ?? promotion,
        promotionNumber: banner.promotionNumber ?? promotion,
      },
    };
    sendTyped('ClickBannerEvent', { clickAction }, callbacks);
  },
  postNexoKeywordClick(
    { original = '', display = '' }: Keyword,
    info: Recommendation = {},
    referrer: { referrerKeyword?: string; referrerDisplayKeyword?: string } = {},
    ...callbacks: DoneCallbacks
  ) {
    // Some recommendations carry their ID in "_id", which is used if "recommendation_id" is
    // missing.
    const block = {
      ...NEXO,
      recommendationId: info.recommendation_id ?? info._id ?? '',
      referrerCategory: info.categoryCode ?? '',
      recommendedKeyword: original,
      recommendedDisplayKeyword: display,
      referrerKeyword: referrer.referrerKeyword ?? '',
      referrerDisplayKeyword: referrer.referrerDisplayKeyword ?? '',
    };
    send('KeywordClickEvent', { recommend: block }, callbacks);
  },
  postNexoKeywordImpression(
    keywords: readonly Keyword[] | undefined,
    recommendationId?: string,
    {
      category = '',
      keyword = '',
      displayKeyword = '',
    }: { category?: string; keyword?: string; displayKeyword?: string } = {},
    ...callbacks: DoneCallbacks
  ) {
    // With no keywords nothing is queued, and neither callback runs.
    if (!keywords?.length) return;
    // Positions start at 0 and follow the order of the given list.
    const impressions = keywords.map(({ original, display }, positionIndex) => ({
      positionIndex,
      recommendedKeyword: original,
      recommendedDisplayKeyword: display,
    }));
    const referrer = { referrerCategory: category, referrerKeyword: keyword, referrerDisplayKeyword: displayKeyword };
    const block = { ...NEXO, recommendationId, ...referrer };
    send('KeywordImpressionEvent', { keywordImpression: { impressions }, recommend: block }, callbacks);
  },
  postNexoCustomerLogin: (socialNetwork = '', ...callbacks: DoneCallbacks) =>
    send('CustomerLoginEvent', { loginAction: { socialNetwork } }, callbacks),
  // The search action is passed on as it is, so the caller must already use the service's field
  // names.
  postNexoOnlineSearch: (searchAction: object, ...callbacks: DoneCallbacks) =>
    send('OnlineSearchEvent', { searchAction }, callbacks),
  // The checkout events share "checkOutAction" and differ in the one field they put in it.
  postNexoCheckoutStart: (orderNumber: string, ...callbacks: DoneCallbacks) =>
    send('CheckoutStartEvent', { checkOutAction: { orderNumber } }, callbacks),
  postNexoCheckoutUseCouponEvent: (couponCode: string, ...callbacks: DoneCallbacks) =>
    send('CheckoutUseCouponEvent', { checkOutAction: { couponCode } }, callbacks),
  postNexoCheckoutUseLoyPointsEvent: (pointsAmount: string, ...callbacks: DoneCallbacks) =>
    send('CheckoutUseLoyPointsEvent', { checkOutAction: { pointsAmount } }, callbacks),
  postNexoAddProductFromNotifyEvent: (product: TrackedProduct, ...callbacks: DoneCallbacks) =>
    send('AddProductToNotifyEvent', notifiedProduct(product), callbacks),
  postNexoRemoveProductFromNotifyEvent: (product: TrackedProduct, ...callbacks: DoneCallbacks) =>
    send('RemoveProductFromNotifyEvent', notifiedProduct(product), callbacks),
});
