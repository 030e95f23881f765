import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Toast } from '@/components/toast/Toast';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import type { Product } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import VipActions from '@/store/coupons/slice';
import GoodsActions from '@/store/product/slice';
import type { RootState } from '@/store/reducers';
import { stripBpPrefix } from '@/utils/cart/ids';
import { showAlreadyAddedToWishListToast, showStockAlertRemovedToast } from './alarmToasts';
import { alertFullList, isListFullError } from './alertFullList';

const MEMBER = 'current';

/** Where the shopper tapped the stock alarm. */
export interface TapOrigin {
  /** Its name in analytics. */
  label: 'pdp' | 'plp' | 'homepage';
  screen: 'PDP' | 'PLP';
  /** The position of the toasts, and where they link to. */
  position?: number;
  linkKey?: string;
}

export function reportNotifyMe(product: Product, { label, screen }: TapOrigin) {
  FAEventLogger.sendStockNotifyMeLog(product, label);
  FAEventLogger.sendNotifyMeEventLog(product);
  UxcamEvents.notifyMeEvent(screen);
}

/** To be called even after a failure: the alarm may have changed although the answer was lost. */
const reloadMember = () => void AppStore.dispatch(AccountActions.getPersonalizedData());
const showError = (error: ApiError, position: number) =>
  Toast.show(mapHybrisErrorCodeToMessage(getHybrisErrorCode(error)), { duration: 2000, position });

async function registerInterest(product: Product, itemCode: string) {
  await WishlistApi.createProductInterest(MEMBER, stripBpPrefix(itemCode)).finally(reloadMember);
  NexoClient.postNexoAddProductFromNotifyEvent(product);
}

/** Sets a stock alarm: the member is notified when the product is back. */
export async function addStockAlert(product: Product, itemCode: string, tapOrigin: TapOrigin) {
  const { position = Toast.positions.ABOVE_BOTTOMBAR, linkKey = 'pdpNotifyMe' } = tapOrigin;
  try {
    await registerInterest(product, itemCode);
    showAlreadyAddedToWishListToast(position, linkKey);
  } catch (error) {
    showError(error as ApiError, position);
  }
}

/** Removes a member's stock alarm. Returns whether that succeeded, and shows why not. */
export async function removeStockAlert(product: Product, itemCode: string, position = Toast.positions.ABOVE_BOTTOMBAR) {
  try {
    const productCode = stripBpPrefix(itemCode);
    await WishlistApi.removeItemFromProductInterest({ userId: MEMBER, productCode }).finally(reloadMember);
    NexoClient.postNexoRemoveProductFromNotifyEvent(product);
    AppStore.dispatch(GoodsActions.updateStockAlarmSuccess(productCode, 0));
    return true;
  } catch (error) {
    if (isListFullError(error as ApiError)) alertFullList();
    else showError(error as ApiError, position);
    return false;
  }
}

async function removeStockAlertWithToast(product: Product, itemCode: string, place: TapOrigin) {
  const { position = Toast.positions.ABOVE_BOTTOMBAR, linkKey = 'pdpNotifyMe' } = place;
  if (await removeStockAlert(product, itemCode, position)) showStockAlertRemovedToast(position, linkKey);
}

/** Sends a guest to the login first, then returns and sets the alarm. `page` tells the login why it was opened. */
const logInForStockAlert = (product: Product, itemCode: string, place: TapOrigin, page: string) =>
  NavigationService.navigate('Login', {
    name: currentRoute()?.name,
    page,
    itemCode,
    onSuccess() {
      NavigationService.goBack();
      if (place.label !== 'pdp') return void addStockAlert(product, itemCode, place);
      // The footer of the product page shows that the alarm is set, so no toast is needed.
      AppStore.dispatch(VipActions.modifyStockAlarm({ code: itemCode }));
      registerInterest(product, itemCode).catch((error: ApiError) => showError(error, Toast.positions.ABOVE_BOTTOMBAR));
    },
  });

/** For `useSelector`: whether the member has set a stock alarm for this product. */
export const hasStockAlert =
  (itemCode: string) =>
  ({ account }: RootState) =>
    account.personalizedData?.productInterestsProductCodeList?.includes(stripBpPrefix(itemCode)) === true;

/** Sets the member's stock alarm, or removes it. A guest logs in first; `page` tells the login why it was opened. */
export async function toggleStockAlert(product: Product, itemCode: string, place: TapOrigin, page: string) {
  const state = AppStore.getState();
  if (!state.base.isLogin) logInForStockAlert(product, itemCode, place, page);
  else if (hasStockAlert(itemCode)(state)) await removeStockAlertWithToast(product, itemCode, place);
  else await addStockAlert(product, itemCode, place);
}
