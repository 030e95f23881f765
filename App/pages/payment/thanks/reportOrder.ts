import { callTrackOmguk } from '@/analytics/affiliate/AffiliateTracking';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { productEvents } from '@/analytics/events/productEvents';
import FacebookAppEvents, { AppEventsConstants } from '@/analytics/facebook/FacebookAppEvents';
import { InsiderService } from '@/analytics/insider/InsiderService';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { EnvConfig } from '@/config/EnvConfig';
import type { RouteParams } from '@/navigation/params';
import type { Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import { md5 } from '@/utils/CryptoUtils';
import { storage } from '@/utils/storage';

type Visit = RouteParams['CheckoutSuccess'];

function reportPurchase(order: Order, { checkoutOrderNumber, isExpressDelivery, isAdditional }: Visit) {
  const { entries = [], amountToPay, deliveryCost, deliveryType, paymentMode } = order;
  const paid = amountToPay?.value ?? 0;
  const content = entries.map(({ product, quantity = 0 }) => ({ id: product?.code ?? '', quantity }));
  FacebookAppEvents.logEvent(AppEventsConstants.EVENT_NAME_PURCHASE, {
    content,
    goodsId: content.map(({ id }) => id),
    goodsQuantity: content.map(({ quantity }) => quantity),
    valueInSum: paid,
  });
  productEvents().didPurchaseProducts(order);
  FAEventLogger.sendOrderPlacedEventEventLog(order);
  UxcamEvents.purchaseCompletedEvent({
    quantity: content.reduce((sum, { quantity }) => sum + quantity, 0),
    total_price: paid,
    shipping_price: deliveryCost?.value ?? 0,
    delivery_method: isExpressDelivery ? 'home_express' : (deliveryType ?? ''),
    payment_method: paymentMode?.name ?? '',
    order_ID: checkoutOrderNumber,
    eventLabel: isAdditional ? 'additional' : '',
  });
  const { ssKey } = AppStore.getState().order;
  if (ssKey) callTrackOmguk(ssKey, checkoutOrderNumber, paid);
}

const REPORTED = 'reportedOrder';

/**
 * Reports the order to all analytics services, only once: the page may be rendered again in another language, and every
 * tab that was waiting for the payment shows it.
 */
export function reportOrder(order: Order, visit: Visit) {
  const { checkoutOrderNumber: number, cameFrom } = visit;
  // The page's own number may or may not have a prefix.
  const { code = number } = order;
  // A hash, because it stays on the device after a logout. A restarted sandbox gives the same codes again.
  const mark = md5([code, order.created].join());
  if (storage.getString(REPORTED) === mark) return;
  storage.set(REPORTED, mark);
  const { appliedPromotions = [], trimmedCode, payWithPointsMoneyValue, entries = [] } = order;
  for (const { couponCode } of appliedPromotions) if (couponCode) NexoClient.postNexoCheckoutUseCouponEvent(couponCode);
  if (trimmedCode || number) NexoClient.postNexoCheckoutStart(trimmedCode || number);
  const points = payWithPointsMoneyValue?.value ?? 0;
  if (points > 0) NexoClient.postNexoCheckoutUseLoyPointsEvent(String(Math.ceil(points)));
  if (cameFrom === 'paymentgateway') {
    // Only orders with a payment count as purchases, not those covered by vouchers or points.
    if (order.amountToPay?.value !== 0) reportPurchase(order, visit);
    UxcamService.paymentProcess(false);
  }

  for (const { product = {}, totalPrice, quantity } of entries) {
    const picture = product.images?.find(({ format }) => format === 'product')?.url ?? '-';
    InsiderService.itemPurchased(
      number,
      InsiderService.createNewProduct({
        code: product.code,
        name: [product.igcBrandName, product.name, product.lmtContentSizeUnit].join(''),
        price: totalPrice?.value,
        url: EnvConfig.HYBRIS_K7_URL + picture,
        currency: 'HKD',
        quantity,
      }),
    );
  }
}
