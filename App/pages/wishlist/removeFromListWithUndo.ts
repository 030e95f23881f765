/*
 * Removes a product from a wishlist and offers to put it back for a while. Removal and undo both
 * go through changeList, which blocks the screen, sends the request, reloads the member's data and
 * tells the caller whether it worked. Analytics events and the toast follow only after a
 * successful change, so a failed one leaves just the error message.
 */
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import { Toast } from '@/components/toast/Toast';
import { showWishlistError } from '@/components/wishlist/addToWishlist';
import { I18n } from '@/i18n';
import type { ApiError } from '@/services/http/options';
import type { Product } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import WishListActions from '@/store/wishlist/slice';
import { stripBpPrefix } from '@/utils/cart/ids';
import { getProductName } from '@/utils/cart/products';

/**
 * Derived from the removal request. The same entry is later passed to the adding request, so both
 * must accept this shape.
 */
type Entry = Parameters<typeof WishlistApi.removeItemFromWishlist>[0];

/**
 * Never rejects because of a failed request: the error is shown here and the result is false, so
 * callers need only test the result.
 */
async function changeList(entry: Entry, request: (entry: Entry) => Promise<unknown>, update: () => void) {
  Loading.show(true, true);
  try {
    await request(entry);
    AppStore.dispatch(WishListActions.getWishList());
    AppStore.dispatch(AccountActions.getPersonalizedData());
    return true;
  } catch (error) {
    showWishlistError(error as ApiError);
    return false;
  } finally {
    // The finally block runs before the caller receives true or false, so the overlay is gone
    // before the toast appears.
    Loading.hidden();
    // Even after a failure: the change may have been made although its answer was lost.
    update();
  }
}

const UNDO_TIME = 5000;

/** Removes a product from a list, with a toast that can undo it. */
export async function removeFromListWithUndo(wishlistCode: string, product: Product, update: () => void) {
  // The wishlist requests take the code without its prefix, whereas the analytics calls below
  // receive the product unchanged.
  const entry = { wishlistCode, productCode: stripBpPrefix(product.code ?? '') };
  if (!(await changeList(entry, WishlistApi.removeItemFromWishlist, update))) return;
  const report = { productName: getProductName(product), price: product.price?.value };
  NexoClient.postNexoRemoveFromWishlistEvent(product);
  UxcamEvents.removeFromWishlistEvent(report);
  // Reuses the entry and the report of the removal, so the same product returns to the same list
  // even if the screen has moved on. A failed undo shows its error and reports nothing.
  const undo = async () => {
    if (!(await changeList(entry, WishlistApi.addItemToWishlist, update))) return;
    NexoClient.postAddToWishlistEvent(product);
    UxcamEvents.addToWishlistEvent(report);
  };
  Toast.show(
    I18n.t('wishlist.removed'),
    { duration: UNDO_TIME, customAction: () => void undo() },
    undefined,
    undefined,
    undefined,
    I18n.t('cart$.itemsChangeUndo'),
  );
}
