import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { ifStillOnScreen, NavigationService } from '@/navigation/NavigationService';
import { CartApi, type CartValidationQuery } from '@/services/cart/CartApi';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import type { ApiError } from '@/services/http/options';
import { readTwice } from '@/services/http/readTwice';
import { cartError } from '@/utils/cart/errors';
import { isAdditionalOrder, isExpressMode } from '@/utils/cart/modes';
import { userId } from '../../base/slice';
import { runWithCallbacks } from '../../outcomes';
import type { RootState } from '../../reducers';
import type { Workers } from '../../watch';
import { queueCartChange } from '../changing/changes';
import type { CartAnswer, LoadOptions, RefreshOptions } from '../linesSlice';
import { currentCartId, getCurrentCart } from '../selectors';
import CartActions from '../slice';
import { hideLoading, loadLatestCart, requestOptionsOf, type Request, showLoading } from './loading';
import { loadAdditionalCart } from './usages';

/** Reloads the current cart, whatever kind it is. */
export function* reloadCart(options: LoadOptions = {}): SagaGenerator<CartAnswer | undefined> {
  const cart = yield* select(getCurrentCart);
  if (isAdditionalOrder(cart)) {
    yield* loadAdditionalCart();
    return undefined;
  }
  const usage = isExpressMode(cart) ? 'EXPRESS' : 'STANDARD';
  return yield* loadLatestCart({ ...options, cartUsages: cart.code ? usage : undefined });
}

/**
 * Validates the cart. Returns the error, if any, whose reasons stay in the store until the next validation is answered.
 * With `isRequired`, a lost answer is requested again. Other callers only show the problems, and the checkout button waits
 * for them.
 */
function* requestValidation(query: CartValidationQuery, isRequired = false): SagaGenerator<ApiError | undefined> {
  const state = yield* select((all: RootState) => all);
  const cartId = currentCartId(state);
  if (!cartId) return { message: '' };
  // The shopper may have switched to another cart meanwhile.
  const storeProblems = function* (answer?: ApiError['data']) {
    if ((yield* select(currentCartId)) === cartId) yield* put(CartActions.setValidateCartResponse(answer));
  };
  try {
    const validate = () => CartApi.validateCart(userId(state), cartId, query);
    yield* call(isRequired ? () => readTwice(validate) : validate);
    yield* storeProblems();
    return undefined;
  } catch (error) {
    const refusal = error as ApiError;
    if (refusal.data?.errors) yield* storeProblems(refusal.data);
    return refusal;
  }
}

export function* validateCart({
  params = { validation: 'CART_PAGE' },
  onSuccess,
  onFailure,
  parentOrder,
}: Partial<ReturnType<typeof CartActions.validateCart>> = {}) {
  const { code = '' } = yield* select(getCurrentCart);
  let refusal: ApiError | undefined;
  try {
    // Waits for changes that are still being saved, because they belong to the cart that is checked.
    yield* queueCartChange(function* () {
      // A member has one cart for additions to all orders. If their phone has moved it to another order, that one would
      // be checked.
      if (parentOrder) yield* call(CartApi.additionalOrderReplace, 'current', code, parentOrder);
    });
    refusal = yield* requestValidation(params, true);
  } catch (error) {
    refusal = error as ApiError;
  }
  if (refusal) onFailure?.(refusal.data);
  else onSuccess?.();
  return refusal;
}

/** Callers that reload an express cart. For all others it is up to date, and only validated. */
const RELOADS_EXPRESS = ['expressCartPage', 'purchasedItem', 'saveCart', 'back', 'refreshOOS'];
const TELLS_PROBLEMS = ['cartPage', 'expressCartPage', 'refresh_cart'];

function alertProblem(code: string) {
  const text = mapHybrisErrorCodeToMessage(code);
  alertError({ content: text.includes('SQL search error') ? `${code}  ${text}` : text, error_code: code });
}

function* refreshCartData(options: RefreshOptions): SagaGenerator<CartAnswer | undefined> {
  const { comeFrom = '', isShow3DotLoading, updateQuantity, skipValidate, validationUsage = 'CART_PAGE' } = options;
  const isMember = (yield* select(userId)) === 'current';

  let answer: CartAnswer | undefined;
  if (comeFrom === 'expressCartPage') answer = yield* loadLatestCart({ cartUsages: 'EXPRESS' });
  else if (comeFrom === 'additional') yield* loadAdditionalCart();
  else if (!isExpressMode(yield* select(getCurrentCart)) || RELOADS_EXPRESS.includes(comeFrom))
    answer = yield* reloadCart({ isShow3DotLoading });

  const isChecked = !skipValidate && !(isMember && updateQuantity);
  const refusal = isChecked ? yield* requestValidation({ validation: validationUsage }) : undefined;
  if (isMember && TELLS_PROBLEMS.includes(comeFrom)) {
    // Problems with stock and delivery are shown on the affected lines.
    const [problem] = cartError(refusal?.data?.errors ?? []).otherError;
    if (problem && isExpressMode(yield* select(getCurrentCart))) throw { data: { errors: [problem] } };
    if (problem?.msgCode) alertProblem(problem.msgCode);
  }
  if (comeFrom === 'cartPage') yield* put(CartActions.getTimeslotList());
  return answer;
}

let refreshes = 0;
/** Saving the cart waits until it has been refreshed. */
export const isRefreshing = () => refreshes > 0;

export function* refreshCurrentCart(request: Request<RefreshOptions> = {}) {
  const options = requestOptionsOf(request);
  const goBackIfHere = ifStillOnScreen(NavigationService.goBack);
  refreshes += 1;
  yield* showLoading(options.isShow3DotLoading);
  try {
    return yield* runWithCallbacks(options, refreshCartData(options));
  } finally {
    yield* hideLoading(options.isShow3DotLoading);
    Loading.hidden();
    if (options.goBack) goBackIfHere();
    refreshes -= 1;
  }
}

export const removeInCart = () => refreshCurrentCart({ comeFrom: 'removeInCart' });

export function* enterCartSecondHalfWithoutTimeslot() {
  yield* requestValidation({ validation: 'CART_PAGE' });
  yield* put(CartActions.setUpdatingProduct(false));
}
export function* enterCartSecondHalf() {
  yield* put(CartActions.getTimeslotList());
  yield* enterCartSecondHalfWithoutTimeslot();
}

export const workers = {
  validateCart,
  getCurrentCart: refreshCurrentCart,
  removeInCart,
  enterCartSecondHalfWithoutTimeslot,
  enterCartSecondHalf,
} satisfies Workers<typeof CartActions>;
