import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { alertError, askForConfirmation } from '@/components/popup/alerts';
import { Popup } from '@/components/popup/Popup';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { ThankYouPayload } from '@/navigation/params';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { CartWsDTO } from '@/services/cart/records';
import { getHybrisErrorCode, isHandledGlobally } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { isExpressMode, isStandardCart } from '@/utils/cart/modes';
import {
  NO_ADDRESS,
  NO_RIDER,
  PRICE_CHANGED,
  OUT_OF_STOCK,
  TIMESLOT_GONE,
  TODAY_FULL,
  INSUFFICIENT_STOCK,
} from '@/utils/cart/refusalCodes';
import AppStore from '../AppStore';
import CartActions from '../cart/slice';
import { markTimeslotSeen } from '../delivery/chosenTimeslot';
import type { OnRefusal, Refusal } from './refusals';

const { getErrorHeading, getErrorMessage, getHeader, getMessage } = MessageCatalog;
const TIMESLOT_FULL = 'storeDeliverySlotFull';

interface Refused {
  refusal: Refusal;
  request: { cartData: CartWsDTO; thankYouPageNavigatePayload?: ThankYouPayload };
  onFailure?: OnRefusal;
}

/**
 * Shows why an order was refused, and leads to where that can be corrected. The checkout page handles the refusals that
 * are passed to `onFailure`.
 */
export function explainRefusal({ refusal: [code, productCodes], request, onFailure }: Refused) {
  const { cartData, thankYouPageNavigatePayload } = request;
  const reloadCheckout = () => AppStore.dispatch(CartActions.getCheckoutInit());
  const reportFailure = (failed: string, message: string) => {
    UxcamService.paymentProcess(false);
    const method = thankYouPageNavigatePayload?.isExpressDelivery ? 'home_express' : '';
    UxcamEvents.paymentFailEvent(failed, message, method);
  };
  const showRefusal = (about: string) => {
    reportFailure(about, getMessage(about, true));
    void askForConfirmation({ title: getHeader(about, true), content: getMessage(about, true), cancelText: '' });
  };
  const offerEarliestTime = (timeslot?: { date?: string }) => {
    if (!timeslot?.date) return showRefusal(TIMESLOT_FULL);
    if (isStandardCart(cartData)) markTimeslotSeen();
    const reloadAndClose = (hidden: () => void) => {
      reloadCheckout();
      hidden();
    };
    Popup.Confirm({
      animationType: 'fade',
      title: getErrorHeading(TIMESLOT_GONE, true),
      content: timeslot.date,
      footer: getErrorMessage(TIMESLOT_GONE, true),
      okText: getErrorMessage('CC_TIMESLOT_ERROR_CONFIRM', true),
      cancelText: getErrorMessage('CC_TIMESLOT_ERROR_GO_BACK', true),
      onOk: reloadAndClose,
      onCancel: reloadAndClose,
    });
  };
  const handleTimeslotFailure = (error?: unknown) => {
    if (isHandledGlobally(error as ApiError)) return;
    const reason = getHybrisErrorCode(error as ApiError);
    const message = getErrorMessage(reason, true);
    reportFailure(reason, message);
    alertError({ content: message, error_code: reason, confirmButton: () => onFailure?.(code) });
  };

  const isInCartLayout = FeatureFlags.enableCCSLayout() && isStandardCart(cartData);
  const hasNoRider = typeof code === 'string' && NO_RIDER.includes(code);
  if (isInCartLayout || (isExpressMode(cartData) && hasNoRider)) {
    onFailure?.(code, productCodes);
    return;
  }
  switch (code) {
    case TODAY_FULL:
      showRefusal(code);
      break;
    case TIMESLOT_GONE:
      reportFailure(code, getErrorMessage(code, true));
      AppStore.dispatch(CartActions.getTimeslotList({}, offerEarliestTime, handleTimeslotFailure));
      break;
    case OUT_OF_STOCK:
    case INSUFFICIENT_STOCK:
      if (productCodes) onFailure?.(code, productCodes);
      break;
    case PRICE_CHANGED:
      alertError({
        title: I18n.t('checkout$.alertPriceUpdateTitle'),
        content: I18n.t('checkout$.alertPriceUpdateMessage'),
        cancelText: I18n.t('btnOk'),
        error_code: code,
        confirmButton() {
          reloadCheckout();
          onFailure?.(code);
        },
      });
      break;
    case NO_ADDRESS:
      alertError({
        title: I18n.t('express.emptyTimeAddress.popup.title'),
        content: I18n.t('express.emptyTimeAddress.popup.content'),
        cancelText: I18n.t('payment.okGotIt'),
        error_code: code,
        confirmButton: () => onFailure?.(code),
      });
      break;
    case undefined:
    default:
      // The shopper has already seen a message.
      break;
  }
}
