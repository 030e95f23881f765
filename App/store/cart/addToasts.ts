import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { showTooMax } from '@/components/popup/alerts';
import { showCenteredToast, Toast } from '@/components/toast/Toast';
import { I18n, type TextKey } from '@/i18n';
import { findHybrisErrorMessage, mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import type { ApiError } from '@/services/http/options';
import AppStore from '../AppStore';

const showAboveTabs = (text: string) => Toast.show(text, { duration: 2000, position: Toast.positions.ABOVE_BOTTOMBAR });

/** Fallbacks until the shop's own texts have loaded. */
const fallbackTexts: Readonly<Record<string, TextKey | undefined>> = {
  maxOrderQuantityExceeded: 'numberStep.valueTooMaxTitle',
  fail: 'cart.addBatchProdcut.failureMessage',
  ItemsRemoveFailure: 'generalErrorMessage',
};
export const cartErrorText = (code: string) =>
  findHybrisErrorMessage(code) ??
  (fallbackTexts[code] ? I18n.t(fallbackTexts[code]) : mapHybrisErrorCodeToMessage(code));

export const showCartAddBatchProductErrorToast = () => showAboveTabs(I18n.t('cart.addBatchProdcut.failureMessage'));
/** `isReported`: analytics get the reason, too. */
export function showAddBatchProductStatusErrorToast(code: string, isReported = false) {
  const message = cartErrorText(code);
  if (isReported) FAEventLogger.sendErrorMessageEventLog({ message, error_code: code });
  showAboveTabs(message);
}

type Failure = Partial<ApiError> & { errorMessage?: string };

/** More than the shopper may buy, or more than there is in stock. */
const TOO_MANY = ['2400001', '2400009'];

/** Shows why none of the products could be added to the cart. `isReported`: analytics get the reason, too. */
export function showFailedAddsToast({ errorCode, code, errorMessage, message, data }: Failure, isReported = false) {
  const error_code = errorCode ?? code;
  const isUndeliverable = String(error_code) === '2400003';
  const reason = isUndeliverable ? I18n.t('cart$.selectItemUnavailableToDM') : errorMessage || message;
  // If the server names no reason, the message is a general one, which would seem to be about the page that the shopper has
  // opened meanwhile.
  const isGeneral = !isUndeliverable && !errorMessage && data && !data.errors?.length;
  // This alert reports itself.
  if (TOO_MANY.includes(String(error_code))) {
    showTooMax();
    return;
  }
  if (isReported) FAEventLogger.sendErrorMessageEventLog({ message: reason, error_code });
  if (!isUndeliverable && AppStore.getState().base.isConnected === false)
    showCenteredToast(I18n.t('startUp.net_bg_desc'));
  else showCenteredToast((!isGeneral && reason) || I18n.t('cart.addBatchProdcut.failureMessage'));
}

/** Like `showFailedAddsToast`, for batch adds. Other error codes are left to the caller. */
export function onAddBatchProductFailure(failure: Failure) {
  const { errorCode } = failure;
  if (!errorCode || ['2400001', '2400003'].includes(String(errorCode))) showFailedAddsToast(failure);
}
