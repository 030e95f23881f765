import { logError } from '@/analytics/events/logError';
import { Loading } from '@/components/loading/Loading';
import { askForConfirmation } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { StoreApi } from '@/services/delivery/StoreApi';
import AppStore from '@/store/AppStore';
import { holdStoreLink, openCategory, redirection } from '@/store/cart/loading/redirection';
import CartActions from '@/store/cart/slice';
import { withStandardCart } from '@/store/express/backToStandardMode';
import { getStoreIdByCategory, isCategoryForSelectedStore } from '@/utils/cart/delivery';
import { createScreenGuard, ifStillOnScreen, NavigationService } from '../NavigationService';
import { handleModuleLink, type ModuleLinkParams } from './DeepLinkRouter';

const { dispatch, getState } = AppStore;

/** Switches the cart to pick-up at this store, and opens a category or the home page. */
export function switchToPickUpStore(storeNumber: string, categoryCode = '') {
  if (getState().cart.currentCart.code)
    return redirection(
      storeNumber,
      () => (categoryCode ? openCategory(categoryCode) : NavigationService.popToHomeTab()),
      withStandardCart,
    );
  // The link is followed when the cart has loaded.
  holdStoreLink(storeNumber, categoryCode);
}

async function switchTo(storeNumber: string, then: () => void) {
  const isHere = createScreenGuard();
  const continueIfHere = ifStillOnScreen(then);
  Loading.show(true, true);
  try {
    const { name: storeId } = await StoreApi.getStoreDetail(storeNumber).finally(Loading.hidden);
    if (!isHere()) return;
    if (storeId)
      dispatch(
        CartActions.setPickUpStore({ showPickupStore: false, storeId, pickupExpressEligible: true }, continueIfHere),
      );
    else continueIfHere();
  } catch (error) {
    logError(error);
    continueIfHere();
  }
}

/** Some categories are sold by only one store. If another one is selected, the shopper is asked before the switch. */
export function askToSwitchStore({ params, ranking, title }: ModuleLinkParams, categoryCode: string) {
  if (getState().cart.skipStoreCategoriesCheck || isCategoryForSelectedStore([categoryCode])) return false;
  const followLink = () => {
    dispatch(CartActions.setSkipStoreCategoriesCheck({ skip: true }));
    handleModuleLink({ params, ranking, title });
    dispatch(CartActions.setSkipStoreCategoriesCheck({ skip: false }));
  };
  const question = {
    title: I18n.t('otherStoreTitle'),
    content: I18n.t('otherStoreContent'),
    okText: I18n.t('otherStoreSwitch'),
  };
  void askForConfirmation(question).then(
    (isAgreed) => isAgreed && withStandardCart(() => void switchTo(getStoreIdByCategory([categoryCode]), followLink)),
  );
  return true;
}
