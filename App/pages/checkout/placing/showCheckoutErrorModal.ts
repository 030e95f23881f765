import { Popup, type PopupHandle } from '@/components/popup/Popup';
import { I18n } from '@/i18n';

let shown: PopupHandle | undefined;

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
  if (shown?.isOpen?.()) return;
  shown = Popup.Alert({
    animationType: 'fade',
    title,
    content: message || `${I18n.t('payment.paymentMessage')} ${errorCode}`,
    eventLabel: isAdditional ? 'additional' : '',
    cancelText: buttonText || I18n.t('payment.okGotIt'),
    isExpressMode: isExpress,
    onCancel(hidden) {
      shown = undefined;
      onClose();
      hidden();
    },
  });
}
