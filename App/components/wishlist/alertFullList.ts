import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import type { ApiError } from '@/services/http/options';

const LIST_IS_FULL = '340005';

/** The error has the code itself, or in its list of errors. */
export const isListFullError = ({ errorCode, code = '', data }: ApiError) =>
  String(errorCode ?? code) === LIST_IS_FULL || data?.errors?.[0]?.msgCode === LIST_IS_FULL;

export const alertFullList = () =>
  Popup.Alert({
    animationType: 'fade',
    title: I18n.t('numberStep.valueTooMaxWishlist'),
    content: I18n.t('wishlist.overWishlistNotice'),
    onOk: (hidden) => hidden(),
    onCancel: (hidden) => hidden(),
  });
