import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { currentRoute, isScreenOpen, NavigationService } from '@/navigation/NavigationService';
import type { CartRefusal } from '@/navigation/params';
import type { CartValidationError } from '@/services/cart/records';
import {
  mapHybrisErrorCodeToButtonText,
  mapHybrisErrorCodeToHeading,
  mapHybrisErrorCodeToMessage,
} from '@/services/http/errorMessages';
import { isHandledGlobally, isRefusal } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { isAdditionalOrder } from '@/utils/cart/modes';
import {
  OUT_OF_STOCK,
  OUTSIDE_HOURS,
  TIMESLOT_GONE,
  TODAY_FULL,
  INSUFFICIENT_STOCK,
  TWO_DAYS_FULL,
} from '@/utils/cart/refusalCodes';
import AppStore from '../AppStore';
import { cartPage, isExpressNow } from '../cart/selectors';
import CartActions from '../cart/slice';

/** An error code, perhaps with the products that it concerns, or the server's whole refusal. */
export type Refusal = readonly [code?: string | CartRefusal, productCodes?: readonly string[]];
export type OnRefusal = (...refusal: Refusal) => void;

const OTHER_STORE = 'E116003';
export const SOLD_OUT = [OUT_OF_STOCK, INSUFFICIENT_STOCK];
export const NO_TIMESLOT = [TIMESLOT_GONE, TODAY_FULL];
export const OTHER_TIME_OR_PLACE = [OUTSIDE_HOURS, OTHER_STORE, TWO_DAYS_FULL];

/** Clears a timeslot that is no longer available, and loads the current ones. */
export function dropTimeslot() {
  AppStore.dispatch(CartActions.setTimeslotId(''));
  AppStore.dispatch(CartActions.getTimeslotListSuccess([]));
  AppStore.dispatch(CartActions.getTimeslotList());
}

export const validationErrorsOf = ({ data }: ApiError) => (data?.errors ?? []) as readonly CartValidationError[];

const valuesOf = ({ msgArgs }: CartValidationError, wanted: string) =>
  msgArgs?.entry?.flatMap(({ key, value }) => (key === wanted && value !== undefined ? [String(value)] : [])) ?? [];
const amountOf = (error: CartValidationError, key: string) => Number(valuesOf(error, key)[0] ?? 0);

/** Codes of the products named in the validation errors. */
export const productCodesOf = (errors: readonly CartValidationError[]) => [
  ...new Set(errors.flatMap((error) => valuesOf(error, 'productCode')).filter(Boolean)),
];

export const BELOW_MINIMUM_AMOUNT = 'E110005';
/** The order is being packed, and accepts no more additions. */
export const TOO_LATE = 'E110051';
export const NOT_ORDERABLE = ['E140005', 'E140006'];
/** Whether the problem can be solved in the cart: it concerns certain products, or the cart as a whole. */
export const isSolvableInCart = (code: string, errors: readonly CartValidationError[]) =>
  [...NOT_ORDERABLE, BELOW_MINIMUM_AMOUNT, OTHER_STORE].includes(code) || productCodesOf(errors).length > 0;

export const isAboutGift = (error: CartValidationError) =>
  SOLD_OUT.includes(error.msgCode ?? '') && valuesOf(error, 'freeItemQty').length > 0;

/** Whether the only problem is that free gifts are out of stock. */
export function isOnlyFreeGiftOutOfStockError(errors: readonly CartValidationError[]) {
  const countedErrors = errors.filter(({ msgCode }) => msgCode !== OUTSIDE_HOURS);
  return (
    countedErrors.length > 0 &&
    countedErrors.every(
      (error) =>
        SOLD_OUT.includes(error.msgCode ?? '') &&
        amountOf(error, 'freeItemQty') > 0 &&
        amountOf(error, 'availableAmount') <= 0,
    )
  );
}

/** Fills in the amounts that the server names, such as the minimum order value. */
export function withAmounts(text: string, [first]: readonly CartValidationError[] = []) {
  const amounts = first ? valuesOf(first, 'formattedAmount') : [];
  return amounts.reduce((filled, amount) => filled.replace('{{amount}}', () => amount), text);
}

const textOf = (code: string, error: ApiError) =>
  withAmounts(mapHybrisErrorCodeToMessage(code) || error.message, validationErrorsOf(error));

/** Returns to the cart's page, which may not be below the checkout in the stack, for example after a reload. */
export function goToCart() {
  const state = AppStore.getState();
  if (isAdditionalOrder(state.cart.currentCart)) {
    // The shopper may have gone back while the order was being placed.
    if (currentRoute()?.name === 'Checkout') NavigationService.goBack();
  } else if (isExpressNow(state) && isScreenOpen('ExpressTabs') && !isScreenOpen('ExpressCart'))
    NavigationService.popTo('ExpressTabs', { screen: 'Cart' });
  else NavigationService.popTo(cartPage(state));
}

/** Shows why an order can't be placed. `goesBack` leads to the cart, where the problem can be solved. */
export function alertRefusal(
  code: string,
  error: ApiError,
  { goesBack = false, buttonText = '', isHTML = false } = {},
) {
  if (isHandledGlobally(error)) return;
  // The shop may have withdrawn the chosen payment method. If so, the next press asks for another one.
  if (!goesBack && isRefusal(error)) AppStore.dispatch(CartActions.getPaymentModes());
  const isTooLate = code === TOO_LATE;
  alertError({
    content: textOf(code, error),
    cancelText: buttonText || I18n.t('checkout$.oosPopupMessageButton'),
    error_code: code,
    ...((isHTML || isTooLate) && {
      title: mapHybrisErrorCodeToHeading(code),
      cancelText: mapHybrisErrorCodeToButtonText(code),
      newHTMLRendering: true,
    }),
    ...(goesBack && { confirmButton: goToCart }),
    ...(isTooLate && { confirmButton: NavigationService.popToHomeTab }),
  });
}
