import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { productEvents } from '@/analytics/events/productEvents';
import type { ItemListRef, VantroParams } from '@/analytics/events/records';
import type { Recommendation } from '@/analytics/recommendation/records';
import { batchAddProduct } from '@/components/cart/batchAddProduct';
import { promptForDeliveryIfNeeded } from '@/components/cart/promptForDeliveryIfNeeded';
import { showTooMax } from '@/components/popup/alerts';
import type { GoodsDetail } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import type { AddToCartParams } from '@/store/cart/adding/addRequest';
import { isExpressNow } from '@/store/cart/selectors';

/** The product that a footer sells, and how the shopper has found it. */
export interface Offer {
  data: GoodsDetail;
  /** Quantity in stock. */
  stockLevelQuantity?: number;
  searchType?: string;
  itemIndex?: number;
  itemListData?: ItemListRef;
  vantroParams?: VantroParams;
  nexoReferrerData?: Recommendation;
}

/** The maximum quantity per order. If there is no limit here, the server decides. */
export function maxQuantityOf({ data: { maxOrderQuantity }, stockLevelQuantity }: Offer) {
  const limits = [maxOrderQuantity, stockLevelQuantity].filter((limit) => limit !== undefined);
  return limits.length ? Math.max(0, Math.min(...limits)) : undefined;
}

function reportScanned({ data, searchType, itemIndex }: Offer, quantity: number) {
  if (!searchType) return;
  const eventLabel = searchType.includes('barcode')
    ? { eventLabel: isExpressNow(AppStore.getState()) ? 'express' : 'standard' }
    : {};
  const details = { value: data.price?.value, quantity, ...eventLabel };
  FAEventLogger.sendScanSearchAddToCartEventLog(data, details, itemIndex, searchType);
}

const codeOf = ({ itemCode, code = '' }: GoodsDetail) => itemCode ?? code;
const priceOf = ({ zuduMarkDownMemPrice, zuduMarkDownPrice, zuduPrice }: GoodsDetail) =>
  (zuduMarkDownMemPrice ?? zuduMarkDownPrice ?? zuduPrice)?.value ?? 0;

const requestFor = (quantity: number, offer: Offer): AddToCartParams => {
  const { data, searchType, itemIndex, itemListData, vantroParams, nexoReferrerData } = offer;
  return {
    itemCode: codeOf(data),
    quantity,
    comeFrom: 'PDP',
    facebookEventPrice: priceOf(data),
    nexoReferrerData,
    data,
    reportAdded(added) {
      reportScanned(offer, added);
      if (searchType !== '')
        productEvents().didAddToCartEvent(data, added, itemIndex, itemListData, true, vantroParams);
    },
  };
};

/**
 * Adds to the quantity in the cart, and returns whether the product is being added. If the quantity exceeds the
 * maximum, an alert says so, and the quantity in the cart is then set to the maximum. Shoppers who have not chosen a
 * destination are asked for it first.
 */
export function addQuantityToCart(offer: Offer, quantity: number, onAddToCart: (request: AddToCartParams) => void) {
  const request = requestFor(quantity, offer);
  const { itemCode, facebookEventPrice } = request;

  if (promptForDeliveryIfNeeded(request)) return false;

  const maxQuantity = maxQuantityOf(offer);
  if (maxQuantity !== undefined && quantity > maxQuantity) {
    const addMost = () =>
      onAddToCart({
        itemCode,
        quantity: maxQuantity,
        facebookEventPrice,
        reportAdded: (added) => reportScanned(offer, added),
      });
    // Setting the quantity in the cart to zero would remove the product.
    showTooMax(() => maxQuantity > 0 && addMost());
    return false;
  }

  AppStore.dispatch(BaseActions.setShowModal(false));
  AppStore.dispatch(BaseActions.setAppUpdated(true));
  onAddToCart(request);
  return true;
}

/** Adds one of each product to the cart, and resolves when the outcome of every add is known. */
export async function addOneOfEach([first, ...others]: readonly Offer[]) {
  if (!first) return;
  if (promptForDeliveryIfNeeded({ ...requestFor(1, first), others: others.map((other) => requestFor(1, other)) }))
    return;
  const addOffer = (offer: Offer) =>
    new Promise<void>((onFinish) => {
      const addToCart = (request: AddToCartParams) =>
        batchAddProduct(offer, { ...request, onFinish }, { isImmediate: true });
      if (!addQuantityToCart(offer, 1, addToCart)) onFinish();
    });
  await Promise.all([first, ...others].map(addOffer));
}
