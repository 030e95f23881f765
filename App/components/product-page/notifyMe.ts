import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import { Toast } from '@/components/toast/Toast';
import { alertFullList, isListFull } from '@/components/wishlist/alertFullList';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import type { Product } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import { showAlreadyAddedToWishListToast, showRemovedFromAlarmToast } from './alarmToasts';

const MEMBER = 'current';
const { ABOVE_BOTTOMBAR } = Toast.positions;
const GOAL = 'pdpNotifyMe';

export function reportNotifyMe(product: Product) {
  FAEventLogger.sendStockNotifyMeLog(product, 'pdp');
  FAEventLogger.sendNotifyMeEventLog(product);
  UxcamEvents.notifyMeEvent('PDP');
}

const reload = () => void AppStore.dispatch(AccountActions.getPersonalizedData());
const sayWhy = (error: ApiError) =>
  Toast.show(mapHybrisErrorCodeToMessage(getHybrisErrorCode(error)), { duration: 2000, position: ABOVE_BOTTOMBAR });

/** Has the member told when a product is back. */
export async function awaitProduct(product: Product, code: string) {
  reportNotifyMe(product);
  Loading.show(true, true);
  try {
    await WishlistApi.createProductInterest(MEMBER, code);
    NexoClient.postNexoAddProductFromNotifyEvent(product);
    reload();
    showAlreadyAddedToWishListToast(ABOVE_BOTTOMBAR, GOAL);
  } catch (error) {
    sayWhy(error as ApiError);
  } finally {
    Loading.hidden();
  }
}

export async function forgetProduct(product: Product, code: string) {
  try {
    const { success } = await WishlistApi.removeItemFromProductInterest({ userId: MEMBER, productCode: code });
    if (!success) throw { message: '' } satisfies ApiError;
    NexoClient.postNexoRemoveProductFromNotifyEvent(product);
    reload();
    showRemovedFromAlarmToast(ABOVE_BOTTOMBAR, GOAL);
  } catch (error) {
    if (isListFull(error as ApiError)) alertFullList();
    else sayWhy(error as ApiError);
  }
}
