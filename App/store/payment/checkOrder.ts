import { call, select } from 'typed-redux-saga';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { reportError } from '@/platform/errors';
import { CartApi } from '@/services/cart/CartApi';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { readTwice } from '@/services/http/readTwice';
import { isStandardCart } from '@/utils/cart/modes';
import AppStore from '../AppStore';
import { userId } from '../base/slice';
import { currentCartId, getCurrentCart } from '../cart/selectors';
import CartActions from '../cart/slice';
import { toUserFacingError } from '../outcomes';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import {
  alertRefusal,
  dropTimeslot,
  validationErrorsOf,
  isSolvableInCart,
  isOnlyFreeGiftOutOfStockError,
  BELOW_MINIMUM_AMOUNT,
  NO_TIMESLOT,
  NOT_ORDERABLE,
  OTHER_TIME_OR_PLACE,
  productCodesOf,
  type Refusal,
  SOLD_OUT,
} from './refusals';

type Action<Name extends keyof typeof CartActions> = Omit<ReturnType<(typeof CartActions)[Name]>, 'type'>;

/** Asks whether the cart can be ordered as it is. */
function* placeOrderValidate({ payload, onSuccess, onFailure }: Action<'placeOrderValidate'>) {
  const state = yield* select((root: RootState) => root);
  try {
    const query = { ...payload, $config: { mayBeGone: true } };
    const validate = () => CartApi.validateCart(userId(state), currentCartId(state) ?? '', query);
    const problems = yield* call(() => readTwice(validate));
    if (Object.keys(problems as object).length) throw { message: '' };
  } catch (error) {
    if (error instanceof Error) reportError(error, 'checkout');
    onFailure?.(toUserFacingError(error));
    return;
  }
  onSuccess?.();
}

/** Returns a refusal that the checkout page can handle. For any other, it shows the shopper a message. */
export function handleValidationError(error: ApiError): Refusal | undefined {
  const code = getHybrisErrorCode(error);
  const errors = validationErrorsOf(error);
  // The pages of other kinds of carts show the problem themselves.
  const isStandard = isStandardCart(getCurrentCart(AppStore.getState()));
  const storeProblems = () => AppStore.dispatch(CartActions.setValidateCartResponse(error.data));
  if (FeatureFlags.isEnableFreebieQuantity() && isOnlyFreeGiftOutOfStockError(errors)) {
    storeProblems();
    return [code, productCodesOf(errors)];
  }
  if (FeatureFlags.enableCCSLayout() && isStandard) return [error.data];
  if (NO_TIMESLOT.includes(code)) {
    dropTimeslot();
    return [code];
  }
  if (!isStandard && [...OTHER_TIME_OR_PLACE, ...SOLD_OUT].includes(code)) {
    storeProblems();
    return [code];
  }
  if ([...SOLD_OUT, ...NOT_ORDERABLE].includes(code)) AppStore.dispatch(CartActions.setLastRoute('CheckoutOOS'));
  if (SOLD_OUT.includes(code)) {
    storeProblems();
    return [code, productCodesOf(errors)];
  }
  const buttonText = code === BELOW_MINIMUM_AMOUNT ? I18n.t('additionalOrder.MinimumAlertOk') : '';
  alertRefusal(code, error, { goesBack: isSolvableInCart(code, errors), buttonText });
}

export const workers = { placeOrderValidate } satisfies Workers<typeof CartActions>;
