import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { hideCartToast, showCartToast } from '@/components/cart/cartToast';
import type { CartEntry } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { boughtOf } from '@/utils/cart/products';
import { chosenQuantityOf, findEditedLine, type QuantityEdit } from '@/utils/cart/removals';

export const itemListData = FAEventLogger.getGeneralItemListData('cartCartTab');

/** Sets a line's quantity; for a donation, only the donated quantity changes. */
export function quantityEditOf(line: CartEntry, quantity: number, isFA: boolean): QuantityEdit {
  const { entryNumber = -1, product, donationQuantity = 0, autoAddedQuantity } = line;
  const boughtQuantity = boughtOf(line);
  const time = quantity ? 0 : Date.now();
  return {
    entry: entryNumber,
    productCode: product?.code,
    productData: line,
    isFA,
    qty: isFA ? boughtQuantity : quantity,
    qtyRaw: isFA ? donationQuantity : boughtQuantity,
    donationQty: isFA ? quantity : donationQuantity,
    deleteTime: isFA ? 0 : time,
    donationDeleteTime: isFA ? time : 0,
    autoAddedQuantity,
  };
}

interface Change {
  line: CartEntry;
  quantity: number;
  isFA: boolean;
  index?: number;
  /** The line is already on a wishlist. */
  isMoved?: boolean;
  onSuccess?: () => void;
}

/** Changes or removes a line of the cart, and confirms it once the cart shows the change. */
export function changeLine({ line, quantity, isFA, index, isMoved = false, onSuccess }: Change) {
  const edit = quantityEditOf(line, quantity, isFA);
  const { qty, donationQty } = edit;
  const quantityNow = () => {
    const savedLine = findEditedLine(AppStore.getState().cart.answeredEntries ?? [], edit) ?? line;
    return isFA ? (savedLine.donationQuantity ?? 0) : chosenQuantityOf(savedLine);
  };
  let previousQuantity = 0;
  const report = (newQuantity: number) =>
    FAEventLogger.sendCartItemUpdateEventHandler({
      editingQuantity: { qty: newQuantity, qtyRaw: previousQuantity },
      data: line.product ?? {},
      itemListData,
      index,
      appliedPromotions: line.appliedPromotions,
    });
  const request = {
    editingQuantity: [edit],
    cameFrom: 'cart-list',
    isShow3DotLoading: false,
    onLoad() {
      // By now, earlier changes to the line have been saved.
      previousQuantity = quantityNow();
    },
    onSuccess() {
      if (isMoved) showCartToast('cart$.addedToWishlist');
      else showCartToast(quantity ? 'cart$_editQuantity_success' : 'cart$.item_deleted');
      onSuccess?.();
      if (isMoved || !line.product) return;
      report(quantity);
      if (quantity) UxcamEvents.editQuantityPickerEvent();
    },
    onFailure(code: unknown) {
      // Some of the requested items may have been added.
      if (code === 'maxOrderQuantityExceeded' && quantityNow() > previousQuantity) report(quantityNow());
    },
  };
  hideCartToast();
  // A line that still has items, bought or donated, is saved; otherwise it is removed.
  AppStore.dispatch(qty || donationQty ? CartActions.saveCart(request) : CartActions.batchRemove(request));
}
