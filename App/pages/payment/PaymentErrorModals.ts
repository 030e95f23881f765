import { Popup, type PopupHandle } from '@/components/popup/Popup';
import { I18n, type TextKey } from '@/i18n';

let shown: PopupHandle | undefined;

/** Only one of these is open at a time: a payment fails once. */
function show(title: TextKey, content: TextKey, onClose: () => void, report: { eventLabel?: string } = {}) {
  if (shown?.isOpen?.()) return;
  const close = (hidden: () => void) => {
    // `onClose` may open another one.
    shown = undefined;
    onClose();
    hidden();
  };
  shown = Popup.Alert({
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
  show('payment.paymentFailed', 'payment.octopusFailAppMsg', onClose);
/** The Octopus app could not be opened. */
export const showNoOctopusModal = (onClose: () => void) =>
  show('payment.noOctopusAppMsgTitle', 'payment.noOctopusAppMsg', onClose);
/** The order could not be placed because of a product in the cart. */
export const showProductErrorModal = (onClose: () => void, isAdditional = false) =>
  show('payment.paymentFailed', 'cart$.oosCartError', onClose, { eventLabel: isAdditional ? 'additional' : '' });
