import { put, select } from 'typed-redux-saga';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { CartApi } from '@/services/cart/CartApi';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { getHybrisErrorCode, isHandledGlobally } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { isAdditionalOrder, isExpressMode } from '@/utils/cart/modes';
import { createReloadProofMap } from '@/utils/createReloadProofMap';
import AppStore from '../../AppStore';
import { ensureCart } from '../../cart/changing/changes';
import { sendCartChange } from '../../cart/loading/sendCartChange';
import { appliedEVoucherCoupon, currentCartKey, getCurrentCart } from '../../cart/selectors';
import CartActions from '../../cart/slice';
import { runWithCallbacks } from '../../outcomes';
import type { Workers } from '../../watch';

type Action<Name extends keyof typeof CartActions> = Omit<ReturnType<(typeof CartActions)[Name]>, 'type'>;

/** The error for a choice without a payment mode. */
const NOTHING: ApiError = { message: '' };

/** Reports the chosen payment method to analytics. */
export function reportPayment(payMode: string) {
  const state = AppStore.getState();
  const cart = getCurrentCart(state);
  FAEventLogger.sendAddPaymentInfoEventLog({
    coupon: appliedEVoucherCoupon(state) ?? [],
    currency: cart.amountToPay?.currencyIso ?? '',
    value: cart.totalPrice?.value ?? 0,
    items: cart.entries,
    payMode,
  });
  UxcamEvents.addPaymentMethodEvent({
    paymentMethod: payMode,
    delivery_method: isExpressMode(cart) ? 'home_express' : '',
    eventLabel: isAdditionalOrder(cart) ? 'additional' : '',
  });
}

/** Sends the choice. If that fails, the shopper sees why, and the caller restores the previous choice. */
function* sendPaymentMode(user: string, id: string, payMode: string, enroll?: boolean) {
  try {
    yield* sendCartChange(
      { user, id },
      () => CartApi.setPaymentMode(user, id, payMode, enroll),
      ({ paymentMode, useEnrolledCard = false }) =>
        paymentMode?.code === payMode && (enroll ?? useEnrolledCard) === useEnrolledCard,
    );
  } catch (error) {
    const refusal = error as ApiError;
    if (!isHandledGlobally(refusal)) alertError({ content: mapHybrisErrorCodeToMessage(getHybrisErrorCode(refusal)) });
    throw error;
  }
}

/**
 * ID of the saved card that the shopper has chosen for each cart, by the cart's code. Null for a new card or another
 * payment method, and empty as long as the checkout preselects one. If a reload forgot it, the order would be paid with
 * the default card.
 */
export const chosenCards = createReloadProofMap<string | null>('chosenCards');

export function* setPaymentMode({ payload, onSuccess, onFailure }: Action<'setPaymentMode'>) {
  const choice = typeof payload === 'string' ? { payMode: payload } : payload;
  const { payMode = '', enroll, bypass, isShow3DotLoading, dismissLoading, isPreselected } = choice;
  const { setBankCardId } = AppStore.getState().cart;
  if (isShow3DotLoading) Loading.show(true, true);
  else yield* put(CartActions.setCheckoutLoadingApi(true));
  const choosePaymentMode = function* () {
    if (!payMode) throw NOTHING;
    const { user, id } = yield* ensureCart();
    if (!bypass) yield* sendPaymentMode(user, id, payMode, enroll);
    if (!isPreselected) chosenCards.set(id, setBankCardId);
    // The shopper may have switched to another cart, which has a payment method of its own.
    if ((yield* select(currentCartKey)).id !== id) return;
    yield* put(CartActions.setPaymentModesSuccess(payMode));
    reportPayment(payMode);
  };
  try {
    yield* runWithCallbacks({ onSuccess, onFailure: () => onFailure?.() }, choosePaymentMode());
  } finally {
    if (dismissLoading !== false) {
      if (isShow3DotLoading) Loading.hidden();
      yield* put(CartActions.setCheckoutLoadingApi(false));
    }
  }
}

export const workers = { setPaymentMode } satisfies Workers<typeof CartActions>;
