import { Popup, type HidePopup } from '@/components/popup/Popup';
import { I18n, type TextKey } from '@/i18n';
import type { WishlistInfo } from '@/services/wishlist/records';
import AppStore from '@/store/AppStore';

/** The default list, and ten of the member's own. */
const MAX_LISTS = 11;
export const canCreateWishlist = (lists: readonly WishlistInfo[]) => lists.length < MAX_LISTS;

/** Asks for the name of a new wishlist. The popup stays open until the caller closes it. */
export function askForWishlistName(
  onName: (name: string, hidden: HidePopup) => Promise<void>,
  onCancel?: () => void,
  okText: TextKey = 'wishlist.create',
) {
  const { wishList } = AppStore.getState().wishList;
  const cancel = (hidden: HidePopup) => {
    onCancel?.();
    hidden();
  };
  if (!canCreateWishlist(wishList)) {
    Popup.Alert({ animationType: 'fade', content: I18n.t('wishlist.saveLimitation'), onOk: cancel, onCancel: cancel });
    return;
  }
  Popup.WishlistConfirm({
    animationType: 'slide',
    title: I18n.t('wishlist.newWishlist'),
    okText: I18n.t(okText),
    cancelText: I18n.t('wishlist.cancel'),
    wishList,
    onOk: (hidden, { name }) => onName(name, hidden),
    onCancel: cancel,
  });
}
