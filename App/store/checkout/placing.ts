import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { reportError } from '@/platform/errors';
import { inOneTab } from '@/platform/tabs';
import { CartApi } from '@/services/cart/CartApi';
import type { CartWsDTO } from '@/services/cart/records';
import { getHybrisErrorCode, isRefusal } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import type { PlacedOrder } from '@/services/orders/records';
import { type OrderPayload, PaymentApi } from '@/services/payment/PaymentApi';
import { placeOf } from '@/utils/cart/addresses';
import { isAdditionalOrder, isExpressMode } from '@/utils/cart/modes';
import { userId } from '../base/slice';
import { covered, tellable } from '../outcomes';
import { isUnknownCart } from '../cart/loading/loading';
import { currentCartId, getCurrentCart } from '../cart/selectors';
import CartActions from '../cart/slice';
import { modeInForce } from '../payment/choosePayment';
import {
  confirmedNumber,
  findOrder,
  isOurs,
  isOwnOrder,
  lookForOrder,
  paidNumber,
  readOpenPayment,
  rememberPayment,
} from '../payment/openPayment';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import type { LastLook } from './cartSlice';
import {
  alertRefusal,
  errorsOf,
  isAboutCart,
  isAboutGift,
  isOnlyFreeGiftOutOfStockError,
  NOT_ORDERABLE,
  productCodesOf,
  SOLD_OUT,
} from './refusals';

type Action<Name extends keyof typeof CartActions> = Omit<ReturnType<(typeof CartActions)[Name]>, 'type'>;
type Told = (code?: unknown, productCodes?: readonly string[]) => void;

const NO_TIME = ['E119002', 'E119006'];
const OTHER_TIME_OR_PLACE = ['E119015', 'E116003', 'E119016'];

/** Neither standard nor in the layout that shows refusals in the cart itself. */
const isSpecial = (cart: CartWsDTO) => isExpressMode(cart) || isAdditionalOrder(cart);

/** The chosen time is gone; the shopper chooses among those that are left. */
function* dropTimeslot() {
  yield* put(CartActions.setTimeslotId(''));
  yield* put(CartActions.getTimeslotListSuccess([]));
  yield* put(CartActions.getTimeslotList());
}

function* refuseValidation(error: ApiError, tell?: Told) {
  const code = getHybrisErrorCode(error);
  const cart = yield* select(getCurrentCart);
  const errors = errorsOf(error);
  const keep = () => put(CartActions.setValidateCartResponse(error.data));
  // The caller looks what has become of it.
  if (isUnknownCart(error)) tell?.(code);
  else if (FeatureFlags.isEnableFreebieQuantity() && isOnlyFreeGiftOutOfStockError(errors)) {
    yield* keep();
    tell?.(code, productCodesOf(errors));
  } else if (FeatureFlags.enableCCSLayout() && !isSpecial(cart)) tell?.(error.data);
  else if (NO_TIME.includes(code)) {
    yield* dropTimeslot();
    tell?.(code);
  } else if (isSpecial(cart) && [...OTHER_TIME_OR_PLACE, ...SOLD_OUT].includes(code)) {
    yield* keep();
    tell?.(code);
  } else if (SOLD_OUT.includes(code)) {
    yield* put(CartActions.setLastRoute('CheckoutOOS'));
    tell?.(code, productCodesOf(errors));
  } else {
    if (NOT_ORDERABLE.includes(code)) yield* put(CartActions.setLastRoute('CheckoutOOS'));
    const buttonText = code === 'E110005' ? I18n.t('additionalOrder.MinimumAlertOk') : '';
    alertRefusal(code, error, { goesBack: isAboutCart(code, errors), buttonText });
  }
}

/** Asks whether the cart can be ordered as it is. `onFinally` follows every outcome. */
export function* placeOrderValidate({
  payload,
  onSuccess,
  onFailure,
  onFinally,
  isWanted = () => Promise.resolve(true),
}: Action<'placeOrderValidate'>) {
  const validate = function* (): SagaGenerator<boolean> {
    const state = yield* select((root: RootState) => root);
    const cartId = currentCartId(state);
    if (!cartId) return false;
    try {
      const query = { ...payload, $config: { mayBeGone: true } };
      const problems = yield* call(CartApi.validateCart, userId(state), cartId, query);
      return !Object.keys(problems as object).length;
    } finally {
      // The app stays covered until both are known.
      yield* call(isWanted);
    }
  };
  try {
    if (yield* covered(validate())) onSuccess?.();
  } catch (error) {
    if (error instanceof Error) reportError(error, 'checkout');
    if (yield* call(isWanted)) yield* refuseValidation(tellable(error), onFailure);
  } finally {
    yield* put(CartActions.setCartLoading(false));
    onFinally?.();
  }
}

/**
 * Two presses mean the same order while nothing of this has changed. What is empty counts as absent: a field that was
 * chosen and left again is empty, and after a new start it isn't there.
 */
const wishOf = (cart: CartWsDTO, payload: OrderPayload, payMode?: string) =>
  JSON.stringify(
    [
      cart.entries?.map(({ product, quantity, donationQuantity }) => [product?.code, quantity, donationQuantity]),
      [cart.deliveryMode?.code, cart.deliveryAddress?.id, cart.pickupStore?.name, cart.deliveryRemark],
      cart.appliedVouchers?.map(({ voucherCode }) => voucherCode),
      cart.amountToPay?.value,
      payMode,
      // The language changes nothing, and a card's end is enough to tell the member's cards from each other.
      { ...payload, lang: undefined, maskedCardNo: payload.maskedCardNo?.slice(-4) },
    ],
    (_, value: unknown) => value || undefined,
  );

/**
 * Places an order, or finds the one that an earlier press has placed: its answer was lost, the app was closed, the payment
 * app never came back, or another tab was quicker. There is none when the last look at the cart speaks against it.
 */
async function place(state: RootState, payload: OrderPayload, lastLook?: LastLook): Promise<PlacedOrder | undefined> {
  const cart = getCurrentCart(state);
  const { guid = '' } = cart;
  const wish = wishOf(cart, payload, modeInForce());
  const open = await readOpenPayment();
  // The payment of another cart is forgotten over this one, and can have been made without a word.
  const other = open && open.cart !== guid ? open : undefined;
  const orders = Promise.all([other && findOrder(other.cart), findOrder(guid)]);
  // One explanation is enough, and the cart's comes first.
  orders.catch(() => undefined);
  const isWanted = lastLook ? await lastLook() : true;
  if (!isWanted) return undefined;
  const [earlier, found] = await orders;
  if (other && paidNumber(earlier, other) !== undefined) return earlier;
  // Another phone can have ordered the same cart. Its order is not to be taken for ours when an answer is lost.
  // The cart can have been ordered between the two answers.
  const last = isWanted === 'ordered' ? await findOrder(guid) : found;
  if (last && open?.cart === guid) {
    const isMoved = last.deliveryAddress && placeOf(last.deliveryAddress) !== placeOf(cart.deliveryAddress);
    if (confirmedNumber(last) !== undefined || (open.wish === wish && isOwnOrder(last, open) && !isMoved)) return last;
  }

  const isReplaced = last && open?.cart === guid && isOurs(last, open);
  const payment = { cart: guid, before: last?.code, replaced: isReplaced ? last.code : undefined };
  await rememberPayment({ ...payment, wish });
  try {
    return await PaymentApi.placeOrderCheckout(currentCartId(state) ?? '', { payload });
  } catch (error) {
    if (isRefusal(error as ApiError)) await rememberPayment(payment);
    else {
      // The answer can have been lost after the work was done.
      const placed = await lookForOrder(guid, (order) => order !== undefined && order.code !== last?.code);
      if (placed && placed !== 'unclear') return placed;
    }
    throw error;
  }
}

function* refuseOrder(error: ApiError, tell?: Told) {
  const code = getHybrisErrorCode(error);
  const cart = yield* select(getCurrentCart);
  const errors = errorsOf(error);
  const isStandard = !isSpecial(cart);
  if (FeatureFlags.enableCCSLayout() && isStandard) tell?.(error.data);
  else if (NO_TIME.includes(code)) {
    yield* dropTimeslot();
    tell?.(code);
  } else if (!isStandard && [...OTHER_TIME_OR_PLACE, 'E110023'].includes(code)) {
    yield* put(CartActions.setValidateCartResponse(error.data));
    tell?.(code);
  } else if (['E111037', 'E111035'].includes(code)) tell?.(code);
  else {
    yield* put(CartActions.setPaymentError(true));
    const isSoldOut = SOLD_OUT.includes(code);
    if (isSoldOut) yield* put(CartActions.setLastRoute('CheckoutOOS'));
    const gifts = FeatureFlags.isEnableFreebieQuantity() ? productCodesOf(errors.filter(isAboutGift)) : [];
    const products = isSoldOut && isStandard ? productCodesOf(errors) : gifts;
    if (products.length || (isSoldOut && isStandard)) tell?.(code, products);
    else alertRefusal(code, error, { goesBack: isSoldOut || isAboutCart(code, errors), isHTML: code === 'E110019' });
  }
}

/** Places the order, one at a time: another press meanwhile means the same order. */
export function* placeOrderCheckout(action: Action<'placeOrderCheckout'>) {
  const { payload, onSuccess, onFailure, onFinally, lastLook } = action;
  const state = yield* select((root: RootState) => root);
  const send = () => inOneTab('order', () => place(state, payload, lastLook));
  try {
    if (!currentCartId(state)) return;
    yield* put(CartActions.setCartLoading(true));
    const order = yield* covered(call(send), { always: true });
    if (!order) return;
    yield* put(CartActions.placeOrderCheckoutSuccess({ ...order }));
    onSuccess?.(order);
  } catch (error) {
    if (error instanceof Error) reportError(error, 'checkout');
    yield* refuseOrder(tellable(error), onFailure);
  } finally {
    yield* put(CartActions.setCartLoading(false));
    onFinally?.();
  }
}

export const workers = { placeOrderValidate, placeOrderCheckout } satisfies Workers<typeof CartActions>;
