import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import { formatErrorMessageText, MessageCatalog } from '@/services/base/MessageCatalog';
import { CART_IS_GONE } from '@/services/http/HybrisErrorCodes';

/** Explains why the cart cannot be ordered, in the shop's own words if it has a message for the code. */
export function showCCSErrorMessagePopup(messageCode = '', hideTitle = false, onDismiss?: () => void) {
  // `tellCartGone` has already shown this error.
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
