import { bytesToHex } from '@noble/hashes/utils.js';
import { randomBytes } from '@/platform/random';
import { allInBackground } from '../client/allInBackground';
import type { Banner, Keyword, Recommendation, SearchDetail, TrackedProduct } from './records';
import { type DoneCallbacks, getCommonMsg, BATCH_PERIOD, postNexoTracking } from './trackingQueue';

/** Limits the size of a record, because fast scrolling shows many products. */
const MOST_IMPRESSIONS = 500;

const uuid2 = () => bytesToHex(randomBytes(16)).replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');

const send = (event: string, fields: object, done: DoneCallbacks = []) =>
  postNexoTracking({ event, ...getCommonMsg(), ...fields }, ...done);
/** These events contain their name twice. */
const sendTyped = (event: string, fields: object, done?: DoneCallbacks) =>
  send(event, { eventType: event, ...fields }, done);

const brandOf = ({ masterBrand, brandCode, brandName }: TrackedProduct) =>
  masterBrand
    ? {
        brandCode: masterBrand.code ?? masterBrand.category?.code ?? '',
        brandName: masterBrand.name ?? masterBrand.category?.name ?? '',
      }
    : { brandCode: brandCode ?? '', brandName: brandName ?? '' };
const productOf = ({ item, code, name, price, defaultVariantCode = '' }: TrackedProduct) => ({
  id: item?.code ?? code,
  name: item?.name ?? name,
  price: item?.price?.value ?? price?.value,
  variant: defaultVariantCode,
});
const brandedProduct = (product: TrackedProduct) => ({ ...brandOf(product), ...productOf(product) });
const notifiedProduct = ({ code = '', zuduPrice, defaultVariantCode }: TrackedProduct) => ({
  product: { id: code, price: zuduPrice?.value ?? 0, variant: defaultVariantCode || code },
});

const NEXO = { recommendType: 'NEXO' };
const recommend = ({ recommendation_id = '', product_code = '', display, original }: Recommendation = {}) => ({
  ...NEXO,
  recommendationId: recommendation_id,
  referrerProduct: product_code,
  recommendUUID: uuid2(),
  ...(display && { recommendedDisplayKeyword: display }),
  ...(original && { recommendedKeyword: original }),
});

let shown: readonly TrackedProduct[] = [];
let impression: object = {};
let timer: ReturnType<typeof setTimeout> | undefined;

function reportImpressions() {
  const impressions = shown.map((product, positionIndex) => ({ positionIndex, ...brandedProduct(product) }));
  timer = undefined;
  shown = [];
  postNexoTracking({ ...impression, productImpression: { impressions } });
}

const isPromotion = (path: string) => ['promo', 'PMLAND', 'PMC'].some((part) => path.includes(part));

/** Reports what shoppers see and do to the recommendation service, which learns from it. */
export const trackingSenders = allInBackground({
  /** Products shown within ten seconds of each other are reported together. */
  postNexoProductImpression(products: readonly TrackedProduct[], info?: Recommendation) {
    const event = 'ProductImpressionEvent';
    shown = [...shown, ...products].slice(0, MOST_IMPRESSIONS);
    impression = { event, eventType: event, ...getCommonMsg(), recommend: recommend(info) };
    timer ??= setTimeout(reportImpressions, BATCH_PERIOD);
  },
  postNexoProductClick(product: TrackedProduct, search?: SearchDetail, info?: Recommendation) {
    const { searchType, currentSearchKeyword, positionIndex } = search ?? {};
    const { id, price, variant } = productOf(product);
    const { componentId = '', componentType = '' } = product.CMS ?? {};
    const action = searchType
      ? { searchResultAction: { searchType, currentSearchKeyword, positionIndex, product: brandedProduct(product) } }
      : {
          clickAction: {
            targetPath: product.url ?? '',
            CMS: { componentId, componentType },
            product: { positionIndex: 0, id, price, variant },
          },
        };
    sendTyped('ProductClickEvent', { ...action, recommend: recommend(info) });
  },
  postNexoAddToBasket(product: TrackedProduct, search?: SearchDetail, info: Recommendation = {}) {
    const { componentId, componentType } = product.CMS ?? {};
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
    const id = product.item?.code ?? product.baseProduct;
    const variant = product.defaultVariantCode || product.code;
    const { brandName: brand } = brandOf(product);
    sendTyped('RemoveFromBasketEvent', {
      removeFromBasket: { product: { brand, id, name, price, variant }, count: product.count },
    });
  },
  postAddToWishlistEvent(tracked: TrackedProduct, search?: SearchDetail, info?: Recommendation) {
    const product = { brand: tracked.masterBrand?.name ?? '', ...productOf(tracked) };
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
    sendTyped('AddToWishlistEvent', { ...action, recommend: recommend(info) });
  },
  postNexoRemoveFromWishlistEvent({ zuduPrice, price, ...product }: TrackedProduct, ...done: DoneCallbacks) {
    const removed = {
      brand: product.masterBrand?.name,
      id: product.code,
      name: product.zuduProductName,
      price: zuduPrice?.formattedValue ?? price?.formattedValue,
      variant: product.defaultVariantCode ?? '',
    };
    send('RemoveFromWishlistEvent', { removeFromWishlist: { product: [removed] } }, done);
  },
  postNexoClickSearchResult(product: TrackedProduct, search: SearchDetail, ...done: DoneCallbacks) {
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
    sendTyped('ClickSearchResultEvent', { searchResultAction }, done);
  },
  postNexoClickBannerEvent(banner: Banner, ...done: DoneCallbacks) {
    const targetPath = banner.urlLink ?? banner.targetPath ?? '';
    const title = banner.name ?? banner.title ?? '';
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
    sendTyped('ClickBannerEvent', { clickAction }, done);
  },
  postNexoKeywordClick(
    { original = '', display = '' }: Keyword,
    info: Recommendation = {},
    referrer: { referrerKeyword?: string; referrerDisplayKeyword?: string } = {},
    ...done: DoneCallbacks
  ) {
    const block = {
      ...NEXO,
      recommendationId: info.recommendation_id ?? info._id ?? '',
      referrerCategory: info.categoryCode ?? '',
      recommendedKeyword: original,
      recommendedDisplayKeyword: display,
      referrerKeyword: referrer.referrerKeyword ?? '',
      referrerDisplayKeyword: referrer.referrerDisplayKeyword ?? '',
    };
    send('KeywordClickEvent', { recommend: block }, done);
  },
  postNexoKeywordImpression(
    keywords: readonly Keyword[] | undefined,
    recommendationId?: string,
    {
      category = '',
      keyword = '',
      displayKeyword = '',
    }: { category?: string; keyword?: string; displayKeyword?: string } = {},
    ...done: DoneCallbacks
  ) {
    if (!keywords?.length) return;
    const impressions = keywords.map(({ original, display }, positionIndex) => ({
      positionIndex,
      recommendedKeyword: original,
      recommendedDisplayKeyword: display,
    }));
    const referrer = { referrerCategory: category, referrerKeyword: keyword, referrerDisplayKeyword: displayKeyword };
    const block = { ...NEXO, recommendationId, ...referrer };
    send('KeywordImpressionEvent', { keywordImpression: { impressions }, recommend: block }, done);
  },
  postNexoCustomerLogin: (socialNetwork = '', ...done: DoneCallbacks) =>
    send('CustomerLoginEvent', { loginAction: { socialNetwork } }, done),
  postNexoOnlineSearch: (searchAction: object, ...done: DoneCallbacks) =>
    send('OnlineSearchEvent', { searchAction }, done),
  postNexoCheckoutStart: (orderNumber: string, ...done: DoneCallbacks) =>
    send('CheckoutStartEvent', { checkOutAction: { orderNumber } }, done),
  postNexoCheckoutUseCouponEvent: (couponCode: string, ...done: DoneCallbacks) =>
    send('CheckoutUseCouponEvent', { checkOutAction: { couponCode } }, done),
  postNexoCheckoutUseLoyPointsEvent: (pointsAmount: number, ...done: DoneCallbacks) =>
    send('CheckoutUseLoyPointsEvent', { checkOutAction: { pointsAmount } }, done),
  postNexoAddProductFromNotifyEvent: (product: TrackedProduct, ...done: DoneCallbacks) =>
    send('AddProductToNotifyEvent', notifiedProduct(product), done),
  postNexoRemoveProductFromNotifyEvent: (product: TrackedProduct, ...done: DoneCallbacks) =>
    send('RemoveProductFromNotifyEvent', notifiedProduct(product), done),
});
