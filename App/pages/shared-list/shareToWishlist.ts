import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import { Popup } from '@/components/popup/Popup';
import { Toast } from '@/components/toast/Toast';
import { askForListName } from '@/components/wishlist/askForListName';
import { I18n } from '@/i18n';
import { cartErrorText } from '@/services/cart/addToasts';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import type { WishlistEntry } from '@/services/wishlist/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AppStore from '@/store/AppStore';
import { currentCartId } from '@/store/cart/selectors';
import WishListActions from '@/store/wishlist/slice';

/** A shared cart, or a shared wishlist if the type is "wishlist". */
export interface SharedSource {
  shareId: string;
  shareType?: string;
  shareWishList: readonly WishlistEntry[];
}

const reload = () => void AppStore.dispatch(WishListActions.getWishList());
const messageOf = (error: unknown) => cartErrorText(getHybrisErrorCode(error as ApiError));

async function addToWishListShare({ shareId, shareType, shareWishList }: SharedSource, wishlistCode: string) {
  if (shareType === 'wishlist') {
    const codes = shareWishList.flatMap(({ product }) => product?.code ?? []);
    await WishlistApi.moveToWishlist(shareId, wishlistCode, codes, false);
    return;
  }
  await WishlistApi.shareCartMoveToWishlist(currentCartId(AppStore.getState()) ?? '', shareId, wishlistCode);
  UxcamEvents.moveWishlistEvent();
}

/** Adds a shared list to one of the member's own, and shows the result in a toast. */
export async function addToWishList(source: SharedSource, wishlistCode: string) {
  let text = I18n.t('wishlist.addedToWishlist');
  try {
    await addToWishListShare(source, wishlistCode);
    reload();
  } catch (error) {
    text = messageOf(error);
  }
  Toast.show(text, { duration: 2000, position: Toast.positions.BOTTOM });
}

/** Asks for the name of a new list, and adds the shared one to it. */
export function addToNewList(source: SharedSource, { onOk, onFinish }: { onOk?: () => void; onFinish?: () => void }) {
  askForListName(async (name, hidden) => {
    Loading.show(true, true);
    try {
      const { code = '' } = await WishlistApi.createWishlist(name);
      UxcamEvents.newWishlistEvent();
      hidden();
      await addToWishList(source, code);
      onOk?.();
    } catch (error) {
      // The popup stays open, so that the shopper can enter another name.
      Popup.Alert({
        animationType: 'fade',
        title: I18n.t('numberStep.wishlistExist'),
        content: messageOf(error),
        onOk: (close) => close(),
        onCancel: (close) => close(),
      });
    } finally {
      Loading.hidden();
    }
  }, onFinish);
}
