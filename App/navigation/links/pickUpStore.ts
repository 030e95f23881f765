import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Loading } from '@/components/loading/Loading';
import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import type { PickupStore } from '@/services/cart/records';
import { StoreApi } from '@/services/delivery/StoreApi';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import StoreActions from '@/store/delivery/storeSlice';
import { getStoreIdByCategory, isCategoryForSelectedStore } from '@/utils/cart/delivery';
import { NavigationService } from '../NavigationService';
import { handleModuleLink, type ModuleLinkParams } from './DeepLinkRouter';

const ALL_STORES = {
  currentPage: 0,
  isCceOrCc: true,
  isPayCollect: true,
  toFilterCloseDate: true,
  curr: 'HKD',
  fields: 'FULL',
  pageSize: 300,
};

const { dispatch, getState, subscribe } = AppStore;
const hasCart = () => Boolean(getState().cart.currentCart.code);

/** Once there is a cart, the link that has waited for it is followed; a later link has taken its place. */
function waitForCart() {
  const stop = subscribe(() => {
    if (!hasCart()) return;
    stop();
    const { isFromOpenCce, storeValue, plpValue } = getState().cart;
    if (!isFromOpenCce) return;
    dispatch(CartActions.setIsFromOpenCce({ isFromOpenCce: false }));
    openPickUpStore(storeValue, plpValue);
  });
}

/** Has the cart picked up at the store of this number, and shows a category there, or the home page. */
export function openPickUpStore(storeNumber: string, categoryCode = '') {
  if (!hasCart()) {
    const cceType = categoryCode ? 'OPEN_CCE_N_PLOPC' : 'OPEN_CCE';
    dispatch(
      CartActions.setIsFromOpenCce({ isFromOpenCce: true, storeValue: storeNumber, plpValue: categoryCode, cceType }),
    );
    waitForCart();
    return;
  }
  const choose = (stores: readonly PickupStore[]) => {
    const store = stores.find(({ zuduStoreNumber }) => zuduStoreNumber === storeNumber);
    if (!store) return;
    const { name, pickupExpressEligible } = store;
    const choice = { storeId: name, storeName: name, pickupExpressEligible, deliveryMode: 'ClickCollectExpress' };
    dispatch(
      CartActions.setPickUpStore({ ...choice, showPickupStore: false }, () => {
        if (categoryCode) handleModuleLink({ params: { value: categoryCode, contentType: 'PLPC' } });
        else NavigationService.popToHomeTab();
      }),
    );
  };
  const { storeList } = getState().store;
  if (storeList.length) choose(storeList);
  else dispatch(StoreActions.getStoreList(ALL_STORES, true, choose));
}

async function switchTo(storeNumber: string, follow: () => void) {
  Loading.show(true, true);
  try {
    const { name: storeId } = await StoreApi.getStoreDetail(storeNumber).finally(Loading.hidden);
    if (storeId)
      dispatch(CartActions.setPickUpStore({ showPickupStore: false, storeId, pickupExpressEligible: true }, follow));
    else follow();
  } catch (error) {
    const { message, errorCode } = error as ApiError;
    FAEventLogger.sendErrorMessageEventLog({ message, error_code: errorCode });
    follow();
  }
}

/** Some categories are sold by one store alone. Whoever shops at another is asked first, and led there after that. */
export function asksForStore({ params, ranking, title }: ModuleLinkParams, categoryCode: string) {
  if (getState().cart.skipStoreCategoriesCheck || isCategoryForSelectedStore([categoryCode])) return false;
  const follow = () => {
    dispatch(CartActions.setSkipStoreCategoriesCheck({ skip: true }));
    handleModuleLink({ params, ranking, title });
    dispatch(CartActions.setSkipStoreCategoriesCheck({ skip: false }));
  };
  Popup.Confirm({
    animationType: 'fade',
    title: I18n.t('otherStoreTitle'),
    content: I18n.t('otherStoreContent'),
    okText: I18n.t('otherStoreSwitch'),
    onOk(hidden) {
      hidden();
      void switchTo(getStoreIdByCategory([categoryCode]), follow);
    },
    onCancel: (hidden) => hidden(),
  });
  return true;
}
