import { logError } from '@/analytics/events/logError';
import { Loading } from '@/components/loading/Loading';
import {
  showExceedsTodayLimitPopup,
  showExceedsTodayTomorrowLimitPopup,
  showNotAvailablePopup,
} from '@/components/popup/expressPopups';
import { I18n } from '@/i18n';
import { createScreenGuard, NavigationService } from '@/navigation/NavigationService';
import { reportError } from '@/platform/errors';
import type { CartAddress } from '@/services/cart/records';
import { ExpressApi } from '@/services/express/ExpressApi';
import { CART_IS_GONE, isPlatformCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import { showFailure } from '@/store/base/showFailure';
import CartActions from '@/store/cart/slice';
import { backToStandardMode, watchForLeaving } from '@/store/express/backToStandardMode';
import { NO_SUCH_ADDRESS, OUT_OF_REACH, TODAY_FULL, TWO_DAYS_FULL } from '@/utils/cart/refusalCodes';
import { MemberStore } from '@/utils/MemberStore';

const { dispatch, getState } = AppStore;

/** Screens that only need an address. All others continue into express shopping. */
const SCREENS_TO_RETURN_TO = ['ExpressCart', 'ExpressSelectAddress', 'Checkout', 'ExpressCartEmptyDelivery'];

async function openExpressShop(address: CartAddress, comeFrom: string, isHere: () => boolean) {
  await MemberStore.setItem('EXPRESS_DEFAULT_ADDRESS', JSON.stringify(address));
  if (!isHere()) return;
  if (SCREENS_TO_RETURN_TO.includes(comeFrom)) NavigationService.goBack();
  else NavigationService.jump({ name: 'ExpressTabs' });
}

/** Continues if the express store can still deliver. */
async function continueIfStoreDelivers(
  address: CartAddress,
  comeFrom: string,
  hasLeft: () => boolean,
  isHere: () => boolean,
) {
  const continueToShop = () =>
    void openExpressShop(address, comeFrom, isHere).catch((error: unknown) => reportError(error, 'express address'));
  Loading.show(true, true);
  try {
    await ExpressApi.getSelectedStoreQuota(getState().cart.currentCart.code ?? '').finally(Loading.hidden);
  } catch (error) {
    const { data } = error as ApiError;
    const [refusal] = data?.errors ?? [];
    if (hasLeft()) return;
    if (!refusal) {
      showFailure(undefined);
      return;
    }
    if (refusal.msgCode === TWO_DAYS_FULL) {
      showExceedsTodayTomorrowLimitPopup(() => void backToStandardMode(), false);
      return;
    }
    if (refusal.msgCode === TODAY_FULL) {
      const okText = I18n.t('express.homeExceedsTodayLimitPopUpActionText');
      showExceedsTodayLimitPopup({ okText, callback: continueToShop });
      return;
    }
    // Other errors are ignored, because the server checks again when the order is placed.
    logError(error);
  }
  continueToShop();
}

/** Sets the address for express orders. `onEnd` is called when everything has finished. */
export function setExpressAddress(
  address: CartAddress,
  comeFrom = '',
  onUnavailable = showNotAvailablePopup,
  onEnd?: () => void,
  hasLeft = watchForLeaving(),
  isHere = createScreenGuard(),
) {
  // A shopper who has left the express shop has the usual cart again, whose address must not change.
  if (hasLeft()) {
    Loading.hidden();
    onEnd?.();
    return;
  }
  const onSuccess = () =>
    void (hasLeft() ? Promise.resolve() : continueIfStoreDelivers(address, comeFrom, hasLeft, isHere))
      .catch((error: unknown) => reportError(error, 'express address'))
      .finally(onEnd);
  const onFailure = (code: string) => {
    // `handleCartGone` shows this error.
    if (!hasLeft() && code !== CART_IS_GONE) {
      // Without an error code the response was lost, which says nothing about the address.
      if (isPlatformCode(code) && code !== NO_SUCH_ADDRESS) onUnavailable();
      else showFailure(undefined);
    }
    onEnd?.();
  };
  dispatch(CartActions.setDeliveryAddress(address, onSuccess, onFailure));
}

let currentRequest: { isHere: () => boolean } | undefined;

/** Like `setExpressAddress`, for an address from a list. The server first checks whether it can be reached. */
export function chooseExpressAddress(address: CartAddress, comeFrom?: string) {
  if (currentRequest?.isHere()) return;
  const request = { isHere: createScreenGuard() };
  currentRequest = request;
  const finish = () => {
    if (currentRequest === request) currentRequest = undefined;
  };
  Loading.show(true, true);
  const showUnavailable = () => showNotAvailablePopup(() => {});
  const hasLeftShop = watchForLeaving();
  // Shoppers who went back during a slow check can choose again, and then only their last choice counts.
  const hasLeft = () => currentRequest !== request || hasLeftShop();
  dispatch(
    AccountActions.validateExpressAddress(
      { addressId: address.id, type: 'HOME_EXPRESS' },
      () => setExpressAddress(address, comeFrom, showUnavailable, finish, hasLeft, request.isHere),
      (code) => {
        Loading.hidden();
        const isOver = hasLeft();
        finish();
        if (isOver) return;
        if (code === OUT_OF_REACH) showUnavailable();
        else showFailure(undefined);
      },
    ),
  );
}
