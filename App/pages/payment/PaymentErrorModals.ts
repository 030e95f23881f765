import { Popup, type PopupHandle } from '@/components/popup/Popup';
import { I18n, type TextKey } from '@/i18n';

let currentPopup: PopupHandle | undefined;

/** Only one of these is open at a time: a payment fails once. */
function showError(title: TextKey, content: TextKey, onClose: () => void, report: { eventLabel?: string } = {}) {
  if (currentPopup?.isOpen?.()) return;
  const close = (hidden: () => void) => {
    // `onClose` may open another one.
    currentPopup = undefined;
    onClose();
    hidden();
  };
  currentPopup = Popup.Alert({
    animationType: 'fade',
    title: I18n.t(title),
    content: I18n.t(content),
    cancelText: I18n.t('payment.backToCart'),
    onOk: close,
    onCancel: close,
    ...report,
  });
}

/** The payment has failed in the Octopus app. */
export const showCancelOctopusModal = (onClose: () => void) =>
  showError('payment.paymentFailed', 'payment.octopusFailAppMsg', onClose);
/** The Octopus app could not be opened. */
export const showNoOctopusModal = (onClose: () => void) =>
  showError('payment.noOctopusAppMsgTitle', 'payment.noOctopusAppMsg', onClose);
/** The order could not be placed because of a product in the cart. */
export const showProductErrorModal = (onClose: () => void, isAdditional = false) =>
  showError('payment.paymentFailed', 'cart$.oosCartError', onClose, { eventLabel: isAdditional ? 'additional' : '' });
