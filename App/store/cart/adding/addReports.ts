import { productEvents } from '@/analytics/attribution/productEvents';
import type { Product } from '@/analytics/events/records';
import FacebookAppEvents, { AppEventsConstants } from '@/analytics/facebook/FacebookAppEvents';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import type { CartEntry, CartModification } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { isExpressMode } from '@/utils/cart/modes';
import GoodsActions from '../../product/slice';
import type { AddContext, AddToCartParams } from './addRequest';

interface Added {
  request: AddToCartParams;
  context: AddContext;
}
interface Moved {
  product?: Product;
  /** Negative when pieces were taken out. */
  pieces: number;
  price?: number;
  before?: CartEntry;
  index?: number;
}

const isExpress = () => isExpressMode(AppStore.getState().cart.currentCart);

/** Tells the recommendation service what led to an add. Where nothing did, its own list of similar products counts. */
function reportToRecommendations({ request, context }: Added, count: number) {
  const { data, componentId, itemIndex, itemListData, nexoClickSearchResultDetail } = context;
  const product = data ?? request.data;
  const code = product?.code;
  if (!code) return;
  const referrer = context.nexoReferrerData ?? request.nexoReferrerData;
  const report = (recommendation_id = '') =>
    NexoClient.postNexoAddToBasket(
      { ...product, count, CMS: { componentId, componentType: componentId } },
      { positionIndex: itemIndex, ...itemListData, ...nexoClickSearchResultDetail, count },
      { ...referrer, product_code: code, recommendation_id },
    );
  if (referrer?.recommendation_id) return report(referrer.recommendation_id);
  const { buConfig } = AppStore.getState().base;
  AppStore.dispatch(
    GoodsActions.getLevelThreeProductRecommendation(code, { buConfig }, (similar) =>
      report(similar?.recommends?.length ? similar.recommendation_id : undefined),
    ),
  );
}

function reportMove(added: Added, { product, pieces, price = 0, before, index }: Moved) {
  const { request, context } = added;
  const quantity = Math.abs(pieces);
  const value = price * quantity;
  const line = { quantity, ...(isExpress() && { delivery_method: 'home_express' }) };
  if (pieces >= 0) {
    FacebookAppEvents.logEvent(AppEventsConstants.EVENT_NAME_ADDED_TO_CART, {
      valueInSum: request.facebookEventPrice ?? price,
      content: { id: request.itemCode, quantity },
    });
    reportToRecommendations(added, quantity);
    UxcamEvents.addToCartEvent(product, line, request.uxcamEventLabel);
    return;
  }
  const list = context.itemListData ?? request.eventParams;
  if (product) productEvents().didRemoveProductFromCart(product, index, quantity, value, before?.quantity, list);
  UxcamEvents.removeFromCartEvent(product, line, request.uxcamEventLabel);
}

/** Tells the shop's reports of a new line. */
export function reportNewLine(added: Added, { entry, quantityAdded = 0 }: CartModification, before?: CartEntry) {
  const product = entry?.product;
  const price = product?.zuduPrice?.value;
  reportMove(added, { product, pieces: quantityAdded, price, before, index: added.context.itemIndex });
}

/** Tells them of a line that has another quantity now. */
export function reportChangedLine(added: Added, pieces: number, before?: CartEntry) {
  const { request, context } = added;
  const product = context.data ?? request.data;
  const price = product?.zuduMarkDownPrice?.value ?? product?.zuduPrice?.value;
  reportMove(added, { product, pieces, price, before, index: request.itemIndex });
}
