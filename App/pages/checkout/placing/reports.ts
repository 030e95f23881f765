import { voucherCodes } from '@/analytics/events/checkout';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { BIG_DATA_CHECKOUT_SELECT_DELIVERY_METHOD } from '@/analytics/events/FAEventNames';
import { trackPlaceOrder } from '@/analytics/legacy/anyalytics';
import { isHD } from '@/utils/cart/modes';
import type { CheckoutSnapshot } from './order';

export function reportDeliveryMode({ cart: { deliveryMode } }: CheckoutSnapshot) {
  if (deliveryMode)
    FAEventLogger.sendFAEventLog(BIG_DATA_CHECKOUT_SELECT_DELIVERY_METHOD, { shippingMethodCode: deliveryMode.name });
}

/** Called when the shop accepts the order, or the shopper has accepted the shop's changes to it. */
export function reportOrderAccepted({ cart }: CheckoutSnapshot) {
  trackPlaceOrder(
    {
      currency: cart.amountToPay?.currencyIso,
      grossFee: cart.subTotal?.value,
      receivedOffer: cart.orderDiscounts?.value,
      roundDownAmount: cart.rounding?.value,
      isHD: isHD(cart),
    },
    () => voucherCodes(cart.appliedVouchers) || ' ',
  );
}
