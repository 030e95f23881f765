import { showExpressHours } from '@/components/cart/footer/expressRefusals';
import { Loading } from '@/components/loading/Loading';
import { askForConfirmation } from '@/components/popup/alerts';
import {
  getExpressDeliveryConfirmModal,
  showExceedsTodayLimitPopup,
  showExceedsTodayTomorrowLimitPopup,
} from '@/components/popup/expressPopups';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { shownTimeslot } from '@/store/delivery/chosenTimeslot';
import { dispatchAsync } from '@/store/dispatchAsync';
import { backToStandardMode } from '@/store/express/backToStandardMode';
import { getSmallOrderFee } from '@/utils/cart/prices';
import { OUT_OF_STOCK, OUTSIDE_HOURS, TODAY_FULL, INSUFFICIENT_STOCK, TWO_DAYS_FULL } from '@/utils/cart/refusalCodes';
import type { CheckoutSnapshot } from './order';
import { showCheckoutErrorModal } from './showCheckoutErrorModal';

const UNAVAILABLE = [
  'outOfStockEntries',
  'insufficientEntries',
  'homeDeliveryConflictItems',
  'selfPickConflictItems',
  'hKEStorePickConflictItems',
];

/** Says that products are unavailable, and returns to the cart, which shows them. */
function showUnavailable() {
  getExpressDeliveryConfirmModal({
    title: I18n.t('cart$.itemsUnavailable'),
    content: I18n.t('cart$.updateShoppingCart'),
    okText: I18n.t('express.unavailablePopUpActionText'),
    callback() {
      NavigationService.goBack();
      AppStore.dispatch(CartActions.getCurrentCart({ comeFrom: 'refreshOOS' }));
    },
  })?.show();
}

/** Checks an express order before asking the server. Returns whether to continue. */
export function runExpressChecks({ cart }: CheckoutSnapshot) {
  const { checkoutSummaryInfo } = AppStore.getState().cart;
  if (UNAVAILABLE.some((list) => (checkoutSummaryInfo[list] as readonly unknown[] | undefined)?.length)) {
    showUnavailable();
    return false;
  }
  return (
    getSmallOrderFee(cart) <= 0 ||
    askForConfirmation({
      title: I18n.t('express.smallOrderFee'),
      content: I18n.t('express.smallOrderFeePopupMessage'),
      okText: I18n.t('express.smallOrderFeePopupAction'),
      cancelText: I18n.t('back'),
      isExpressDelivery: true,
    })
  );
}

/** Loads tomorrow's timeslots. A quick answer to the popup comes before them, and the order needs one. */
async function loadTimeslots() {
  Loading.show(true, true);
  await dispatchAsync<unknown>((resolve) => CartActions.getTimeslotList({}, resolve, resolve));
  Loading.hidden();
}

/** Offers a solution for a rejected express order. Returns whether to continue with the order. */
export async function handleExpressRefusal({ cart }: CheckoutSnapshot, code: unknown, chooseAddress: () => void) {
  if (code === OUT_OF_STOCK || code === INSUFFICIENT_STOCK) showUnavailable();
  else if (code === TODAY_FULL) {
    const isAccepted = await new Promise<boolean>((resolve) =>
      showExceedsTodayLimitPopup({ callback: () => resolve(true), onDismissed: () => resolve(false) }),
    );
    if (isAccepted && !shownTimeslot()) await loadTimeslots();
    return isAccepted;
  } else if (code === OUTSIDE_HOURS)
    return new Promise<boolean>((resolve) =>
      showExpressHours(
        () => resolve(true),
        () => resolve(false),
      ),
    );
  else if (code === TWO_DAYS_FULL) showExceedsTodayTomorrowLimitPopup(() => void backToStandardMode());
  else if (!AppStore.getState().cart.timeslotList?.length || !cart.deliveryAddress)
    showCheckoutErrorModal(
      '',
      I18n.t('express.emptyTimeAddress.popup.content'),
      I18n.t('express.emptyTimeAddress.popup.title'),
      false,
      chooseAddress,
      I18n.t('express.emptyTimeAddress.popup.confirm'),
      true,
    );
  else return true;
  return false;
}
