/*
 * Holds the sagas that load payment methods and send the shopper's payment mode or credit card to
 * the server. Those that work on a cart call ensureCart first, to get the user and cart ID for the
 * request. Results go into the store through CartActions, and callers that wait are told through
 * callbacks. The exported `workers` object maps action names to these sagas.
 */
import { call, put, type SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { CartApi } from '@/services/cart/CartApi';
import type { PaymentModeRecord } from '@/services/cart/records';
import { PaymentApi } from '@/services/payment/PaymentApi';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { ignoringErrors } from '../../base/ignoringErrors';
import { ensureCart } from '../../cart/changing/changes';
import CartActions from '../../cart/slice';
import { runWithCallbacks } from '../../outcomes';
import type { Workers } from '../../watch';

type Action<Name extends keyof typeof CartActions> = Omit<ReturnType<(typeof CartActions)[Name]>, 'type'>;

/** Loads the names and icons of all payment methods. */
export const getPaymentMethodList = ignoringErrors(function* () {
  const { data } = yield* call(PaymentApi.getPaymentMethod);
  yield* put(data ? CartActions.getPaymentMethodListSuccess(data) : CartActions.getPaymentMethodListFailure(data));
});

const requests = createLatestGuard();

/** Loads the payment methods that are available for the cart. */
export function* getPaymentModes({ onSuccess, onFailure }: Partial<Action<'getPaymentModes'>> = {}) {
  // Registered before the first yield, so the order in which requests start decides which is
  // newest, not the order of their answers.
  const isNewest = requests.start('modes');
  let modes: readonly PaymentModeRecord[] | undefined;
  try {
    const { user, id } = yield* ensureCart();
    ({ paymentModes: modes } = yield* call(CartApi.getPaymentModes, user, id));
  } catch {
    yield* put(CartActions.getPaymentModesFailure());
    onFailure?.();
    return;
  }
  // An older answer may be about another cart, or a bank offer that has been removed since.
  if (isNewest()) yield* put(CartActions.getPaymentModesSuccess(modes));
  // Stands outside the isNewest check, so the caller of an outdated request still gets its own
  // list instead of waiting forever.
  onSuccess?.(modes);
}

/** Marks the checkout as loading while a choice is sent to the server. An empty choice is not sent. */
function* sendPaymentMode(payMode?: string | null, onSuccess?: () => void, onFailure?: () => void) {
  yield* put(CartActions.setCheckoutLoadingApi(true));
  const sendChoice = function* (): SagaGenerator<void> {
    if (!payMode) return;
    const { id } = yield* ensureCart();
    yield* call(CartApi.setPaymentModes, { payMode, cartid: id });
    // Reached only if the call before it has not thrown, so a refused mode is not stored here.
    yield* put(CartActions.setPaymentModesSuccess(payMode));
  };
  // An empty choice ends sendChoice without an error, which would look like an accepted one.
  // Withholding onSuccess prevents that: for null, the loading flag goes on and off, but nobody is
  // told of a success.
  yield* runWithCallbacks({ onSuccess: payMode ? onSuccess : undefined, onFailure }, sendChoice());
  Loading.hidden();
  yield* put(CartActions.setCheckoutLoadingApi(false));
}
export const setPaymentMethod = ({ payMode, callback }: Partial<Action<'setPaymentMethod'>>) =>
  sendPaymentMode(payMode, callback);
const setPaymentModes = ({ payMode, onSuccess, onFailure }: Action<'setPaymentModes'>) =>
  sendPaymentMode(payMode, onSuccess, onFailure);

const setCreditCard = ignoringErrors(function* ({ creditCardId }: Action<'setCreditCard'>) {
  const { user, id } = yield* ensureCart();
  yield* call(CartApi.setCreditCard, user, id, creditCardId);
});
const removeCreditCard = ignoringErrors(function* ({ payload }: Action<'removeCreditCard'>) {
  if (!payload) return;
  const { user, id } = yield* ensureCart();
  yield* call(CartApi.removeCreditCard, user, id);
});

export const workers = {
  getPaymentMethodList,
  getPaymentModes,
  setPaymentMethod,
  setPaymentModes,
  setCreditCard,
  removeCreditCard,
} satisfies Workers<typeof CartActions>;
