/*
 * Opens the popups with which the member creates, renames or deletes a list, and carries out the
 * request once they confirm. After a rename or a deletion the lists are loaded again whatever the
 * outcome, because a failed request does not prove that the server changed nothing. The popup
 * hands each handler a function that closes it, and the handlers decide when to call it.
 */
import { Loading } from '@/components/loading/Loading';
import { Popup } from '@/components/popup/Popup';
import { showWishlistError, createWishlistWithPrompt } from '@/components/wishlist/addToWishlist';
import { I18n } from '@/i18n';
import { mapHybrisErrorCodeToHeading } from '@/services/http/errorMessages';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import type { WishlistInfo } from '@/services/wishlist/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import WishListActions from '@/store/wishlist/slice';

const { dispatch } = AppStore;

export const promptNewWishlist = () =>
  createWishlistWithPrompt(
    () => undefined,
    () => undefined,
    'confirm',
  );

/**
 * Renames a list; the names of `others` are taken. With `staysOpen`, the shopper can correct a name that the server has
 * refused.
 */
export function promptRenameWishlist(wishlist: WishlistInfo, others: readonly WishlistInfo[], staysOpen = false) {
  const { code = '' } = wishlist;
  Popup.WishlistConfirm({
    animationType: 'slide',
    title: I18n.t('wishlist.editWishlist'),
    okText: I18n.t('confirm'),
    cancelText: I18n.t('wishlist.cancel'),
    wishList: others,
    currentWishlistName: wishlist,
    onCancel: (hidden) => hidden(),
    // The name is what the shopper typed, while the list from the outer scope still carries the
    // old one.
    async onOk(hidden, { name }) {
      Loading.show(true, true);
      try {
        await WishlistApi.renameWishlist(name, code);
        hidden();
        // Puts the new name into the store at once, so the tabs need not wait for the reload that
        // follows.
        dispatch(WishListActions.changeWishlistNameSuccess({ ...wishlist, name }));
      } catch (error) {
        // Without staysOpen the popup closes before the error is shown. With it, the popup stays
        // and the typed name can be changed and sent again.
        if (!staysOpen) hidden();
        showWishlistError(error as ApiError, {
          title: mapHybrisErrorCodeToHeading(getHybrisErrorCode(error as ApiError)),
        });
      }
      // The list may have been renamed although the answer was lost.
      dispatch(WishListActions.getWishList());
      // Runs after success and failure alike, because the catch above swallows the error. It does
      // not wait for the reload, which is only dispatched.
      Loading.hidden();
    },
  });
}

export function confirmDeleteWishlist(wishlistCode: string) {
  Popup.Confirm({
    animationType: 'slide',
    title: I18n.t('wishlist.deleteWishlist'),
    okText: I18n.t('btnOk'),
    cancelText: I18n.t('wishlist.cancel'),
    onCancel: (hidden) => hidden(),
    async onOk(hidden) {
      Loading.show(true, true);
      // Turns a rejection into a value: undefined stands for success, and anything else is the
      // error, which is kept until the reload has settled.
      const failure = await WishlistApi.deleteWishlist(wishlistCode).then(
        () => undefined,
        (error: ApiError) => error,
      );
      // After a failure the popup stays open for now, since showFailure has yet to find out
      // whether the list still exists.
      if (!failure) hidden();
      // If the answer was lost, the reloaded lists show whether the list is gone.
      const listExists = () => AppStore.getState().wishList.wishList.some(({ code }) => code === wishlistCode);
      // Example: the server deletes the list but the connection breaks. The reloaded lists no
      // longer contain the code, so the popup closes without an error; if the code is still there,
      // the error is shown and the popup stays.
      const showFailure = () => {
        if (!failure) return;
        if (listExists()) showWishlistError(failure);
        else hidden();
      };
      // The same callback serves both outcomes of the reload, so an error is not lost when the
      // reload fails too. It reads the store when it runs, not now.
      dispatch(WishListActions.getWishList(undefined, undefined, undefined, showFailure, showFailure));
      dispatch(AccountActions.getPersonalizedData());
    },
  });
}
