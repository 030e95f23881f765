import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import type { CartRefusal } from '@/navigation/params';
import { formatErrorMessageText, MessageCatalog } from '@/services/base/MessageCatalog';
import { CART_IS_GONE } from '@/services/http/HybrisErrorCodes';
import { withAmounts } from '@/store/payment/refusals';

/** Explains why the order can't be placed, with the shop's message for the code if there is one. */
export function showCCSErrorMessagePopup(
  messageCode = '',
  hideTitle = false,
  onDismiss?: () => void,
  errors?: CartRefusal['errors'],
) {
  // `handleCartGone` has already shown this error.
  if (messageCode === CART_IS_GONE) return undefined;
  const { heading, message, buttonText } = MessageCatalog.getAppErrorMessageByMessageCode(messageCode) ?? {};
  return Popup.CommonErrorMsgPopup({
    noTitle: hideTitle,
    title: formatErrorMessageText(heading ?? I18n.t('payment.paymentFailed')),
    content: withAmounts(formatErrorMessageText(message ?? I18n.t('ccs.paymentFailGeneralError')), errors),
    cancelText: formatErrorMessageText(buttonText ?? I18n.t('ok')),
    onCancel: (hidden) => hidden(onDismiss),
  });
}
