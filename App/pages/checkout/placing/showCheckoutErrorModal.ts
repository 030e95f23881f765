import { Popup, type PopupHandle } from '@/components/popup/Popup';
import { I18n } from '@/i18n';

let currentPopup: PopupHandle | undefined;

/** Shows what prevents the order. `onClose` opens the place to fix it. Only one popup at a time: others are dropped. */
export function showCheckoutErrorModal(
  errorCode: string,
  message: string,
  title: string,
  isAdditional: boolean,
  onClose: () => void,
  buttonText = '',
  isExpress = false,
) {
  if (currentPopup?.isOpen?.()) return;
  currentPopup = Popup.Alert({
    animationType: 'fade',
    title,
    content: message || `${I18n.t('payment.paymentMessage')} ${errorCode}`,
    eventLabel: isAdditional ? 'additional' : '',
    cancelText: buttonText || I18n.t('payment.okGotIt'),
    isExpressMode: isExpress,
    onCancel(hidden) {
      currentPopup = undefined;
      onClose();
      hidden();
    },
  });
}
