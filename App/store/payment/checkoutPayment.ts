import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { reportError } from '@/platform/errors';
import { withTabLock } from '@/platform/tabs';
import { isShopClosed } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import type { PlacedOrder } from '@/services/orders/records';
import type { OrderPayload } from '@/services/payment/PaymentApi';
import AppStore from '../AppStore';
import { currentCartId } from '../cart/selectors';
import CartActions from '../cart/slice';
import { dispatchAsync } from '../dispatchAsync';
import { confirmedOrderNumber, abandonPayment, readOpenPayment, rememberPayment } from './openPayment';
import { findEarlierOrder, type CartCheckResult } from './orderCart';
import { explainRefusal } from './orderRefusals';
import { type PendingCheckout, setPendingCheckout } from './paymentReturn';
import { type PayOrderRequest, payOrder, uxcamPurchase } from './payOrder';
import { pollPayment, alertUnclearPayment } from './pollPayment';
import type { OnRefusal } from './refusals';
import { showThankYouPage } from './thanks';

export interface CheckoutPaymentRequest extends PendingCheckout, PayOrderRequest {
  orderPayload: OrderPayload;
  /** Checks the cart before anything is ordered. */
  finalCheck?: () => Promise<CartCheckResult>;
  /** Called instead of paying if the order's total differs from what the shopper has seen. */
  isMatchLatestAmountCallBack?: () => void;
  /**
   * Checks the cart again before anything is paid, because it can change while the order is being placed. Shows the
   * shopper what has changed.
   */
  isCartUnchanged?: () => Promise<boolean>;
}

/** Returns the cart's order, placed by an earlier press or by this one. If there is none, the shopper has seen why. */
async function placeOrder(request: CheckoutPaymentRequest, onFailure?: OnRefusal): Promise<PlacedOrder | undefined> {
  const { orderPayload, finalCheck } = request;
  const cart = currentCartId(AppStore.getState());
  if (!cart) return undefined;
  Loading.showAlways();
  try {
    return await withTabLock('order', async () => {
      const { earlierOrder, shouldOrder } = await findEarlierOrder(orderPayload, finalCheck);
      if (earlierOrder || !shouldOrder) return earlierOrder;
      // A push message can lead to the express shop meanwhile, whose cart nobody has asked to order.
      if (currentCartId(AppStore.getState()) !== cart) {
        await abandonPayment();
        void pollPayment();
        return undefined;
      }
      return dispatchAsync<PlacedOrder | undefined>((resolve) =>
        CartActions.placeOrderCheckout(orderPayload, resolve, (...refusal) => {
          // First, because the app stays covered until then, even if the explanation fails.
          resolve(undefined);
          explainRefusal({ refusal, request, onFailure });
        }),
      );
    });
  } catch (error) {
    if (error instanceof Error) reportError(error, 'checkout');
    // Nothing was sent, because there may be an order already.
    const open = await readOpenPayment();
    if (open?.order ?? open?.replaced) alertUnclearPayment();
    else {
      // No payment page has opened yet, so only an order with nothing to pay can be complete.
      void pollPayment();
      if (!isShopClosed(error as ApiError)) alertError({ content: I18n.t('cart$.checkoutFailed') });
    }
    return undefined;
  } finally {
    Loading.hideAlways();
  }
}

async function pay(placedOrder: PlacedOrder, request: CheckoutPaymentRequest) {
  const { cartData, thankYouPageNavigate, thankYouPageNavigatePayload, isMatchLatestAmountCallBack, isCartUnchanged } =
    request;
  const { isExpressDelivery, isAdditional } = thankYouPageNavigatePayload ?? {};
  uxcamPurchase({
    data: placedOrder,
    delivery_method: cartData.deliveryMode?.type ?? (isExpressDelivery ? 'home_express' : ''),
    eventLabel: isAdditional === true ? 'additional' : '',
  });
  const openPayment = await readOpenPayment();
  if (openPayment)
    await rememberPayment({
      ...openPayment,
      order: placedOrder.code,
      thankYouPageNavigate,
      thankYouPageNavigatePayload,
    });

  // A paid order stays paid, even if the cart has changed since.
  const paidOrderNumber = confirmedOrderNumber(placedOrder);
  if (paidOrderNumber !== undefined) {
    setPendingCheckout();
    showThankYouPage(paidOrderNumber, { ...request, ...openPayment });
    return;
  }
  if (isMatchLatestAmountCallBack && placedOrder.amountToPay?.formattedValue !== cartData.amountToPay?.formattedValue) {
    // It may be an older order from another device, which the next press must not find again.
    await abandonPayment(placedOrder.code);
    isMatchLatestAmountCallBack();
    return;
  }
  if (isCartUnchanged && !(await isCartUnchanged())) {
    await abandonPayment(placedOrder.code);
    return;
  }
  await payOrder(placedOrder, request);
}

async function checkOut(request: CheckoutPaymentRequest, onFailure?: OnRefusal) {
  setPendingCheckout(request);
  try {
    const placed = await placeOrder(request, onFailure);
    if (placed) await pay(placed, request);
  } catch (error) {
    reportError(error, 'payment');
  }
}

let runningCheckout: Promise<void> | undefined;
/**
 * Orders the cart and opens its payment. Until that has finished, further presses continue the same order, even on
 * other pages. The second argument is no longer used.
 */
export const checkoutPayment = (request: CheckoutPaymentRequest, _?: unknown, onFailure?: OnRefusal): Promise<void> =>
  (runningCheckout ??= checkOut(request, onFailure).finally(() => (runningCheckout = undefined)));
