import { UserApi } from '@/services/account/UserApi';
import { ExpressApi } from '@/services/express/ExpressApi';
import type { ApiError } from '@/services/http/options';
import { EventEmitter } from '@/utils/EventEmitter';
import {
  showExceedsTodayLimitPopup,
  showExceedsTodayLimitPopupAtHomePage,
  showExceedsTodayTomorrowLimitPopup,
  showExceedsTodayTomorrowLimitPopupAtHomePage,
  showOutsideServiceHoursPopup,
  TODAY_FULL,
  TWO_DAYS_FULL,
} from './popups';

const FULL = [TODAY_FULL, TWO_DAYS_FULL];

/** Why the express store cannot take the cart. Without an answer nothing is known, and nothing is said. */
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
  const reason = refusal?.find((code) => FULL.includes(code) || !isOpening);
  if (FULL.includes(reason ?? '')) EventEmitter.emit('ExpressQuotaFull');
  if (reason === TWO_DAYS_FULL) showExceedsTodayTomorrowLimitPopup(onTwoDaysFull);
  else if (reason === TODAY_FULL) showExceedsTodayLimitPopup({ callback: onTodayFull });
  else if (!isOpening && (!refusal || reason !== undefined)) showOutsideServiceHoursPopup(opening, closing, {}, true);
}

export async function checkNotInServiceAtHomePage(cartCode: string, onTwoDaysFull: () => void) {
  const reason = (await refusalOf(cartCode))?.find((code) => FULL.includes(code));
  if (!reason) return;
  EventEmitter.emit('ExpressQuotaFull');
  if (reason === TWO_DAYS_FULL) showExceedsTodayTomorrowLimitPopupAtHomePage(onTwoDaysFull);
  else showExceedsTodayLimitPopupAtHomePage();
}

/** Whether an address can be served by express. */
export const validateDeliveryAddress = (
  addressId: string,
  onSuccess: () => void,
  onFailure: (error: ApiError) => void,
) => UserApi.validateAddress({ addressId, type: 'HOME_EXPRESS' }).then(onSuccess).catch(onFailure);

type HomeConfig = Awaited<ReturnType<typeof ExpressApi.getExpessHomeConfig>>;

/** What the express home is made of. */
export const getHomeConfig = (onSuccess: (config: HomeConfig) => void, onFailure: (error: ApiError) => void) =>
  ExpressApi.getExpessHomeConfig().then(onSuccess).catch(onFailure);
