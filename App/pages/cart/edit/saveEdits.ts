import { showWishlistError } from '@/components/wishlist/addToWishlist';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import WishListActions from '@/store/wishlist/slice';
import type { QuantityEdit } from '@/utils/cart/removals';
import { wishlistMovesOf, editsToSave } from './pendingEdits';

interface Outcomes {
  /** Called when the products have moved from the cart to this list. */
  onMoved: (wishlistCode: string) => void;
  /** Called with the other changes to the cart. */
  onSave?: (changes: readonly QuantityEdit[]) => void;
  onSuccess: () => void;
  onFinally: () => void;
}

/** Makes all changes of the edit screen. Products to be moved arrive on their list before anything else is changed. */
export function saveEdits(edits: readonly QuantityEdit[], outcomes: Outcomes) {
  const { onMoved, onSave, onSuccess, onFinally } = outcomes;
  const [wishlistMove] = wishlistMovesOf(edits);
  if (!wishlistMove) {
    const editingQuantity = editsToSave(edits);
    if (editingQuantity.length) {
      AppStore.dispatch(CartActions.saveCart({ editingQuantity, cameFrom: 'edit', onSuccess, onFinally }));
      onSave?.(editingQuantity);
    } else {
      onSuccess();
      onFinally();
    }
    return;
  }
  const { wishlistCode, productCodes } = wishlistMove;
  AppStore.dispatch(
    WishListActions.addProductsToWishlist({
      wishlistCode,
      productCodeList: { productCodes, isRemoveEntries: true },
      onSuccess() {
        onMoved(wishlistCode);
        saveEdits(
          edits.filter((edit) => edit.wishlistCode !== wishlistCode),
          outcomes,
        );
      },
      onFailure(msgCode) {
        onFinally();
        showWishlistError({ message: '', data: { errors: [{ msgCode }] } });
      },
    }),
  );
}
