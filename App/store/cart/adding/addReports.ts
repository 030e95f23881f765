import { inBackground } from '@/analytics/client/allInBackground';
import { productEvents } from '@/analytics/events/productEvents';
import type { Product } from '@/analytics/events/records';
import FacebookAppEvents, { AppEventsConstants } from '@/analytics/facebook/FacebookAppEvents';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import type { CartEntry } from '@/services/cart/records';
import { ProductApi } from '@/services/product/ProductApi';
import AppStore from '@/store/AppStore';
import { multiplyPrice } from '@/utils/money';
import { isExpressNow } from '../selectors';
import type { AddContext, AddToCartParams } from './addRequest';

interface Added {
  request: AddToCartParams;
  context: AddContext;
}
const isExpress = () => isExpressNow(AppStore.getState());

/**
 * Tells the recommendation service which recommendation led to an add. If none did, its list of similar products is
 * credited.
 */
function reportToRecommendations({ request, context }: Added, count: number) {
  const { data, componentId, itemIndex, itemListData, nexoClickSearchResultDetail } = context;
  const product = data ?? request.data;
  const code = product?.code;
  if (!code) return;
  const referrer = context.nexoReferrerData ?? request.nexoReferrerData;
  const reportAdd = (recommendation_id = '') =>
    NexoClient.postNexoAddToBasket(
      { ...product, count, CMS: { componentId, componentType: componentId } },
      { positionIndex: itemIndex, ...itemListData, ...nexoClickSearchResultDetail, count },
      { ...referrer, product_code: code, recommendation_id },
    );
  if (referrer?.recommendation_id) return reportAdd(referrer.recommendation_id);
  const { buConfig } = AppStore.getState().base;
  inBackground(async () => {
    const similar = await ProductApi.getLevelThreeProductRecommendation({ itemCode: code, param: { buConfig } });
    reportAdd(similar?.recommends?.length ? similar.recommendation_id : undefined);
  });
}

/**
 * Reports to analytics that items were added to the cart, or removed from it if `changedQuantity` is negative.
 * `foundProduct` is the product as returned with a new line, `previousLine` the line before the change.
 */
export function reportQuantityChange(
  added: Added,
  changedQuantity: number,
  foundProduct?: Product,
  previousLine?: CartEntry,
) {
  const { request, context } = added;
  const data = context.data ?? request.data;
  const product = foundProduct ? { ...data, ...foundProduct } : data;
  const price = (product?.zuduMarkDownPrice ?? product?.zuduPrice)?.value ?? 0;
  const quantity = Math.abs(changedQuantity);
  const line = { quantity, ...(isExpress() && { delivery_method: 'home_express' }) };
  if (changedQuantity > 0) {
    FacebookAppEvents.logEvent(AppEventsConstants.EVENT_NAME_ADDED_TO_CART, {
      valueInSum: request.facebookEventPrice ?? price,
      content: { id: request.itemCode, quantity },
    });
    reportToRecommendations(added, quantity);
    UxcamEvents.addToCartEvent(product, line, request.uxcamEventLabel);
    request.reportAdded?.(quantity);
    return;
  }
  const { itemIndex = context.itemIndex, eventParams } = request;
  const list = context.itemListData ?? eventParams;
  if (product)
    productEvents().didRemoveProductFromCart(
      product,
      itemIndex,
      quantity,
      multiplyPrice(price, quantity),
      previousLine?.quantity,
      list,
    );
  UxcamEvents.removeFromCartEvent(product, line, request.uxcamEventLabel);
}
