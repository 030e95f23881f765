import { Popup, type Hide } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';

/** Asks what a new list of the member's is to be called. It stays open until the asker closes it. */
export const askForListName = (onName: (name: string, hidden: Hide) => void, onCancel?: () => void) =>
  Popup.WishlistConfirm({
    animationType: 'slide',
    title: I18n.t('wishlist.newWishlist'),
    okText: I18n.t('wishlist.create'),
    cancelText: I18n.t('wishlist.cancel'),
    wishList: AppStore.getState().wishList.wishList,
    onOk: (hidden, { name }) => onName(name, hidden),
    onCancel(hidden) {
      onCancel?.();
      hidden();
    },
  });
