import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import { formatErrorMessageText, MessageCatalog } from '@/services/base/MessageCatalog';
import { CART_IS_GONE } from '@/services/http/HybrisErrorCodes';

/** Explains why the order can't be placed, with the shop's message for the code if there is one. */
export function showCCSErrorMessagePopup(messageCode = '', hideTitle = false, onDismiss?: () => void) {
  // `handleCartGone` has already shown this error.
  if (messageCode === CART_IS_GONE) return undefined;
  const { heading, message, buttonText } = MessageCatalog.getAppErrorMessageByMessageCode(messageCode) ?? {};
  return Popup.CommonErrorMsgPopup({
    noTitle: hideTitle,
    title: formatErrorMessageText(heading ?? I18n.t('payment.paymentFailed')),
    content: formatErrorMessageText(message ?? I18n.t('ccs.paymentFailGeneralError')),
    cancelText: formatErrorMessageText(buttonText ?? I18n.t('ok')),
    onCancel: (hidden) => hidden(onDismiss),
  });
}
