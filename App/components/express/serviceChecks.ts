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
import { staysInExpress } from '@/store/express/backToStandardMode';
import { TODAY_FULL, TWO_DAYS_FULL } from '@/utils/cart/refusalCodes';
import { EventEmitter } from '@/utils/EventEmitter';

const FULL = [TODAY_FULL, TWO_DAYS_FULL];

/** Why the express store cannot take the cart. Without an answer the reason is unknown, and no message is shown. */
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
  if (!staysInExpress()) return;
  const reason = refusal?.find((code) => FULL.includes(code) || !isOpening);
  if (FULL.includes(reason ?? '')) EventEmitter.emit('ExpressQuotaFull');
  if (reason === TWO_DAYS_FULL) showExceedsTodayTomorrowLimitPopup(onTwoDaysFull);
  else if (reason === TODAY_FULL) showExceedsTodayLimitPopup({ callback: onTodayFull });
  else if (!isOpening && (!refusal || reason !== undefined)) showOutsideServiceHoursPopup(opening, closing, {}, true);
}

export async function checkNotInServiceAtHomePage(cartCode: string, onTwoDaysFull: () => void) {
  const reason = (await refusalOf(cartCode))?.find((code) => FULL.includes(code));
  if (!reason || !staysInExpress()) return;
  EventEmitter.emit('ExpressQuotaFull');
  if (reason === TWO_DAYS_FULL) showExceedsTodayTomorrowLimitPopupAtHomePage(onTwoDaysFull);
  else showExceedsTodayLimitPopupAtHomePage();
}

const addressId = () => AppStore.getState().cart.currentCart.deliveryAddress?.id ?? '';
/** Offers another address, or the way out, where express does not reach the cart's own. */
export async function validateDeliveryAddress() {
  const asked = addressId();
  try {
    await UserApi.validateAddress({ addressId: asked, type: 'HOME_EXPRESS' });
  } catch (error) {
    // A lost answer says nothing about the address.
    if ((error as ApiError).data?.errors?.length && staysInExpress() && asked === addressId()) showNotAvailablePopup();
  }
}

/** What the express home is made of, from top to bottom. */
export async function getHomeConfig(): Promise<readonly CustomModuleConfig[]> {
  const { data } = await ExpressApi.getExpessHomeConfig();
  const modules: unknown = data?.[0] && JSON.parse(data[0].configJson ?? '[]');
  if (!Array.isArray(modules)) throw new Error('The express home has no list of modules');
  return modules.filter((module): module is CustomModuleConfig => typeof module?.id === 'string');
}
