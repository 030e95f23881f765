/*
 * Carries out the smaller jobs around the cart: choosing a payment mode, loading redemptions,
 * suggestions and shared lists, and closing tutorials. A worker puts its steps in an inner
 * generator or call and hands it to `conclude` with the callbacks, so a step reports trouble by
 * throwing. Steps that need a cart or a member get them first, from `openCart`, `changeCart` or
 * `memberOnly`. Results reach the store through `CartActions`, and the caller through `onSuccess`
 * and `onFailure`.
 */
import { call, put, retry, select, type SagaGenerator } from 'typed-redux-saga';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { DeviceStore } from '@/platform/storage';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { textOf } from '@/services/cart/addToasts';
import { CartApi } from '@/services/cart/CartApi';
import type { SharedList } from '@/services/cart/records';
import { mapHybrisErrorCodeToButtonText } from '@/services/http/errorMessages';
import type { ApiError } from '@/services/http/options';
import { numbered } from '@/utils/listing/newest';
import { isAdditionalOrder, isExpressMode } from '@/utils/cart/modes';
import { changeCart, openCart } from './changes';
import { refreshCart } from './loading';
import { conclude, covered } from './outcomes';
import { appliedEVoucherCoupon, getCurrentCart } from './selectors';
import CartActions from './slice';
import { memberOnly } from './usages';

type Action<Name extends keyof typeof CartActions> = Omit<ReturnType<(typeof CartActions)[Name]>, 'type'>;

/** There is nothing to send. */
const NOTHING: ApiError = { message: '' };

/** Tells the shop's reports how the shopper is going to pay. */
function* reportPayment(payMode: string) {
  const cart = yield* select(getCurrentCart);
  FAEventLogger.sendAddPaymentInfoEventLog({
    coupon: (yield* select(appliedEVoucherCoupon)) ?? [],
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

export function* setPaymentMode({ payload, onSuccess, onFailure }: Action<'setPaymentMode'>) {
  const choice = typeof payload === 'string' ? { payMode: payload } : payload;
  const { payMode = '', enroll, bypass, isShow3DotLoading, dismissLoading } = choice;
  if (isShow3DotLoading) Loading.show(true, true);
  else yield* put(CartActions.setCheckoutLoadingApi(true));
  const choose = function* () {
    // Thrown inside the generator, so that `conclude` treats it like any other failure. Neither
    // the cart nor the server is asked.
    if (!payMode) throw NOTHING;
    const { user, id } = yield* openCart();
    // The store and the reports follow the server: if it refuses the mode, the call throws and
    // neither learns of it. With `bypass` they follow at once.
    if (!bypass) yield* call(CartApi.setPaymentMode, user, id, payMode, enroll);
    yield* put(CartActions.setPaymentModesSuccess(payMode));
    yield* reportPayment(payMode);
  };
  try {
    yield* conclude({ onSuccess, onFailure: () => onFailure?.() }, choose());
  } finally {
    // Only an explicit false leaves the loading state on; undefined ends it. This runs after
    // failures too.
    if (dismissLoading !== false) {
      if (isShow3DotLoading) Loading.hidden();
      yield* put(CartActions.setCheckoutLoadingApi(false));
    }
  }
}

export function* getRedemptionList() {
  const list = function* () {
    const { user, id } = yield* openCart();
    const answer = yield* call(CartApi.getRedemptionList, user, id, { pageSize: 30, fields: 'FULL' });
    yield* put(CartActions.setRedemptionList(answer));
  };
  yield* conclude({}, list());
}

/**
 * At most 4 calls with 3 pauses of 3000 ms between them, so 9 seconds of waiting besides the calls
 * before the last error is passed on.
 */
const TRIES = 4;
const PAUSE = 3000;

export function* getAdditionalOrderSuggestions({
  params,
  onSuccess,
  onFailure,
}: Action<'getAdditionalOrderSuggestions'>) {
  yield* put(CartActions.setCartIdLoading(true));
  const suggestions = function* () {
    const user = yield* memberOnly();
    const answer = yield* retry(TRIES, PAUSE, CartApi.getAdditionalOrderSuggestions, user, params.orderCode);
    // Without suggestions the store keeps what it had, but `onSuccess` still gets the answer.
    if (answer.suggestionSources?.length)
      yield* put(CartActions.getAdditionalOrderSuggestionsSuccess(answer.suggestionSources));
    return answer;
  };
  // The catalog's text comes first, and `textOf` stands in if it has none. `onFailure` runs
  // without waiting for the shopper to confirm the alert, which then goes back.
  const fail = (code: string) => {
    alertError({
      content: MessageCatalog.getErrorMessage(code) || textOf(code),
      cancelText: mapHybrisErrorCodeToButtonText(code),
      confirmButton: () => NavigationService.goBack(),
      error_code: code,
    });
    onFailure?.(code);
  };
  yield* conclude({ onSuccess, onFailure: fail }, covered(suggestions()));
  yield* put(CartActions.setCartIdLoading(false));
}

export function* validateAdditionalOrder({ payload, onSuccess, onFailure }: Action<'validateAdditionalOrder'>) {
  const check = function* () {
    return yield* call(CartApi.validateAdditionalOrder, yield* memberOnly(), { ...payload });
  };
  yield* conclude({ onSuccess, onFailure }, covered(check()));
}

/**
 * Shared by all calls, as a newer call must be able to outdate an older one.
 */
const shares = numbered<'list'>();

/** Loads a list that somebody has shared. What keeps it from being shown stands in its place. */
export function* getShareList({ id }: Action<'getShareList'>) {
  // If list A is opened and then B, a late answer for A is dropped instead of replacing B.
  const isNewest = shares.begin('list');
  // An object, because TypeScript does not follow assignments in callbacks: it would take a plain
  // variable to be still undefined at the check below.
  const outcome: { list?: Parameters<typeof CartActions.setShareList>[0] } = {};
  const onSuccess = (list: SharedList) => void (outcome.list = list);
  const onFailure = (errorCode: string) => void (outcome.list = [{ errorCode }]);
  yield* conclude({ onSuccess, onFailure }, covered(call(CartApi.getShareList, id)));
  if (outcome.list && isNewest()) yield* put(CartActions.setShareList(outcome.list));
}

export const addShareListToCart = ({ data: shareId, onSuccess, onFailure }: Action<'addShareListToCart'>) =>
  conclude(
    { onSuccess: () => onSuccess?.(), onFailure },
    changeCart(function* ({ user, id }) {
      yield* call(CartApi.addShareListToCart, user, id, shareId);
      // Part of the same cart change, so `onSuccess` comes only after the refresh. The added
      // products are known to the server alone until then.
      yield* refreshCart();
    }),
  );

export function* addSharingListToWishlist({ data }: Action<'addSharingListToWishlist'>) {
  const adding = function* (): SagaGenerator<void> {
    const { user, id } = yield* openCart();
    yield* call(CartApi.addSharingListToWishlist, user, id, { data });
  };
  const onSuccess = () =>
    void Toast.show(I18n.t('wishlist.addedToWishlist'), {
      duration: 2000,
      position: Toast.positions.ABOVE_BOTTOMBAR,
    });
  yield* conclude({ onSuccess }, covered(adding()));
}

export function* createShareList() {
  const sharing = function* () {
    const { user, id } = yield* openCart();
    yield* call(CartApi.createShareList, user, id);
  };
  yield* conclude({}, sharing());
}

/** Closes a tutorial for good. */
const closing = (close: (isShown: boolean) => { type: string }, key: string) =>
  function* () {
    // Hides the tutorial before the device has stored the flag, so slow or failing storage does
    // not keep it open.
    yield* put(close(false));
    yield* conclude(
      {},
      call(() => DeviceStore.setItem(key, 'false')),
    );
  };
/**
 * The keys are stored on the device: under a new key, a tutorial that was closed earlier would no
 * longer be found as closed.
 */
export const closeCartTutorial = closing(CartActions.setShowTutorial, 'ShowCartTutorial');
export const closeSwipeAndEditTutorial = closing(CartActions.setShowSwipeAndEditTutorial, 'ShowSwipeAndEditTutorial1');
export const closeCompareTutorial = closing(CartActions.setShowCompareTutorial, 'ShowCompareTutorial');
