import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import { Popup } from '@/components/popup/Popup';
import { Toast } from '@/components/toast/Toast';
import { alertFullList, isListFullError } from '@/components/wishlist/alertFullList';
import { askForWishlistName } from '@/components/wishlist/askForWishlistName';
import { I18n } from '@/i18n';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import type { WishlistEntry } from '@/services/wishlist/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AppStore from '@/store/AppStore';
import { cartErrorText } from '@/store/cart/addToasts';
import { currentCartId } from '@/store/cart/selectors';
import WishListActions from '@/store/wishlist/slice';

/** A shared cart, or a shared wishlist if the type is "wishlist". */
export interface SharedSource {
  shareId: string;
  shareType?: string;
  shareWishList: readonly WishlistEntry[];
}

/** The page of a shared wishlist shows only its first products. */
export const MOST_SHOWN = 50;

async function productCodesOf({ shareId, shareWishList }: SharedSource) {
  const codesIn = (wishes: readonly WishlistEntry[] = []) => wishes.flatMap(({ product }) => product?.code ?? []);
  const codes = new Set(codesIn(shareWishList));
  for (let page = 1; codes.size === page * MOST_SHOWN; page += 1)
    for (const code of codesIn((await WishlistApi.getShareWishList(shareId, page, MOST_SHOWN)).entries))
      codes.add(code);
  return [...codes];
}

const reloadWishlists = () => void AppStore.dispatch(WishListActions.getWishList());
const messageOf = (error: unknown) => cartErrorText(getHybrisErrorCode(error as ApiError));

async function addToWishListShare(source: SharedSource, wishlistCode: string) {
  const { shareId, shareType } = source;
  if (shareType === 'wishlist') {
    await WishlistApi.moveToWishlist(shareId, wishlistCode, await productCodesOf(source), false);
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
    reloadWishlists();
  } catch (error) {
    if (isListFullError(error as ApiError)) {
      alertFullList();
      return;
    }
    text = messageOf(error);
  }
  Toast.show(text, { duration: 2000, position: Toast.positions.BOTTOM });
}

/** Asks for the name of a new list, and adds the shared one to it. */
export function addSharedListToNewWishlist(
  source: SharedSource,
  { onOk, onFinish }: { onOk?: () => void; onFinish?: () => void },
) {
  askForWishlistName(async (name, hidden) => {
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
