/*
 * Tells the shopper why a batch of products could not be added. The texts go through `say`, which
 * shows nothing for an empty text.
 */
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { GENERAL_HYBRIS_ERR_MSG } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { showTooMax } from '@/utils/cart/tooMax';

const { ABOVE_BOTTOMBAR, CENTER } = Toast.positions;
const say = (text: string | undefined, position: number) => {
  if (text) Toast.show(text, { duration: 2000, position });
};

export const showCartAddBatchProductErrorToast = () =>
  say(I18n.t('cart.addBatchProdcut.failureMessage'), ABOVE_BOTTOMBAR);
export const showAddBatchProductStatusErrorToast = (code: string) =>
  say(mapHybrisErrorCodeToMessage(code), ABOVE_BOTTOMBAR);

/** Says why a batch of adds failed as a whole. */
export function onAddBatchProductFailure(failure: Partial<ApiError> & { errorMessage?: string }) {
  const { errorCode, code, errorMessage, message } = failure;
  // `errorCode` takes precedence over `code`, and converting to a string lets the number 2400001
  // match as well. Any other `errorCode` shows nothing here; without one, the first non-empty text
  // is shown, down to the general message.
  const reason = String(errorCode ?? code);
  if (reason === '2400001') showTooMax();
  else if (reason === '2400003') say(I18n.t('cart$.selectItemUnavailableToDM'), CENTER);
  else if (!errorCode) say(errorMessage || message || mapHybrisErrorCodeToMessage(GENERAL_HYBRIS_ERR_MSG), CENTER);
}
