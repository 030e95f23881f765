import { put, select } from 'typed-redux-saga';
import { askForConfirmation } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import { ifStillOnScreen, createScreenGuard } from '@/navigation/NavigationService';
import type { PickupStore } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import StoreActions from '../../delivery/storeSlice';
import type { RootState } from '../../reducers';
import CartActions from '../slice';

const ALL_STORES = {
  currentPage: 0,
  isCceOrCc: true,
  isPayCollect: true,
  toFilterCloseDate: true,
  curr: 'HKD',
  fields: 'FULL',
  pageSize: 300,
};

/**
 * Switches the cart to pick-up at this store and calls `onSuccess`, if the shopper agrees: anybody can write such a
 * link. Without such a store, nothing changes. `prepare` can make another cart current first.
 */
export function redirection(storeNumber: string, onSuccess?: () => void, prepare = (go: () => void) => go()) {
  const choose = ifStillOnScreen(async (stores: readonly PickupStore[]) => {
    const store = stores.find(({ zuduStoreNumber }) => String(zuduStoreNumber) === storeNumber);
    if (!store) return;
    const { name, displayName = '', pickupExpressEligible } = store;
    const chosenStore = { storeId: name, storeName: name, pickupExpressEligible, deliveryMode: 'ClickCollectExpress' };
    const isAgreed = await askForConfirmation({
      title: I18n.t('storeOfLinkTitle'),
      content: I18n.t('storeOfLinkContent', { store: displayName }),
      okText: I18n.t('otherStoreSwitch'),
    });
    if (!isAgreed) return;
    prepare(() => {
      const proceed = ifStillOnScreen(() => onSuccess?.());
      AppStore.dispatch(CartActions.setPickUpStore({ ...chosenStore, showPickupStore: false }, proceed));
    });
  });
  const { storeList } = AppStore.getState().store;
  if (storeList.length) choose(storeList);
  else AppStore.dispatch(StoreActions.getStoreList(ALL_STORES, true, choose));
}

export const openCategory = (value: string) => void handleModuleLink({ params: { value, contentType: 'PLPC' } });

let isLinkWanted = () => true;
/** Keeps the link to a store until a cart has loaded. */
export function holdStoreLink(storeValue: string, plpValue: string) {
  isLinkWanted = createScreenGuard();
  const cceType = plpValue ? 'OPEN_CCE_N_PLOPC' : 'OPEN_CCE';
  AppStore.dispatch(CartActions.setIsFromOpenCce({ isFromOpenCce: true, storeValue, plpValue, cceType }));
}

/** Follows the saved link, unless the shopper has moved on to another screen. */
export function* followStoreLink() {
  const { isFromOpenCce, storeValue, plpValue, cceType } = yield* select(({ cart }: RootState) => cart);
  if (!isFromOpenCce) return;
  yield* put(CartActions.setIsFromOpenCce({ isFromOpenCce: false }));
  if (isLinkWanted()) redirection(storeValue, () => cceType === 'OPEN_CCE_N_PLOPC' && openCategory(plpValue));
}
