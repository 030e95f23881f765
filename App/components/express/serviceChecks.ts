import {
  showExceedsTodayLimitPopup,
  showExceedsTodayLimitPopupAtHomePage,
  showExceedsTodayTomorrowLimitPopup,
  showExceedsTodayTomorrowLimitPopupAtHomePage,
  showNotAvailablePopup,
  showOutsideServiceHoursPopup,
} from '@/components/popup/expressPopups';
import { UserApi } from '@/services/account/UserApi';
import { ExpressApi } from '@/services/express/ExpressApi';
import type { CustomModuleConfig } from '@/services/home/records';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import { isStillInExpress } from '@/store/express/backToStandardMode';
import { TODAY_FULL, TWO_DAYS_FULL } from '@/utils/cart/refusalCodes';
import { EventEmitter } from '@/utils/EventEmitter';
import { parseModules } from '@/utils/home/moduleConfig';

const QUOTA_FULL_CODES = [TODAY_FULL, TWO_DAYS_FULL];

/**
 * The error codes with which the express store refuses the cart. Empty if the response was lost: no message is shown
 * then.
 */
async function refusalOf(cartCode: string) {
  try {
    await ExpressApi.getSelectedStoreQuota(cartCode);
    return undefined;
  } catch (error) {
    return ((error as ApiError).data?.errors ?? []).map(({ msgCode }) => msgCode ?? '');
  }
}

export async function checkNotInService(
  isOpening: boolean,
  opening: number,
  closing: number,
  cartCode: string,
  onTwoDaysFull: () => void,
  onTodayFull: () => void,
) {
  const refusal = await refusalOf(cartCode);
  if (!isStillInExpress()) return;
  const reason = refusal?.find((code) => QUOTA_FULL_CODES.includes(code) || !isOpening);
  if (QUOTA_FULL_CODES.includes(reason ?? '')) EventEmitter.emit('ExpressQuotaFull');
  if (reason === TWO_DAYS_FULL) showExceedsTodayTomorrowLimitPopup(onTwoDaysFull);
  else if (reason === TODAY_FULL) showExceedsTodayLimitPopup({ callback: onTodayFull });
  else if (!isOpening && (!refusal || reason !== undefined)) showOutsideServiceHoursPopup(opening, closing, {}, true);
}

export async function checkNotInServiceAtHomePage(cartCode: string, onTwoDaysFull: () => void) {
  const reason = (await refusalOf(cartCode))?.find((code) => QUOTA_FULL_CODES.includes(code));
  if (!reason || !isStillInExpress()) return;
  EventEmitter.emit('ExpressQuotaFull');
  if (reason === TWO_DAYS_FULL) showExceedsTodayTomorrowLimitPopupAtHomePage(onTwoDaysFull);
  else showExceedsTodayLimitPopupAtHomePage();
}

const addressId = () => AppStore.getState().cart.currentCart.deliveryAddress?.id ?? '';
/** Offers another address, or to leave the express shop, if it does not deliver to the cart's address. */
export async function validateDeliveryAddress() {
  const checkedAddress = addressId();
  try {
    await UserApi.validateAddress({ addressId: checkedAddress, type: 'HOME_EXPRESS' });
  } catch (error) {
    // Without error codes the response was lost, which says nothing about the address.
    if ((error as ApiError).data?.errors?.length && isStillInExpress() && checkedAddress === addressId())
      showNotAvailablePopup();
  }
}

/** The modules of the express home page, from top to bottom. */
export async function getHomeConfig(): Promise<readonly CustomModuleConfig[]> {
  const { data } = await ExpressApi.getExpessHomeConfig();
  const modules = parseModules(data?.[0] && (data[0].configJson ?? '[]'));
  if (!modules) throw new Error('The express home has no list of modules');
  return modules;
}
