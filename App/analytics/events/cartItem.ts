/*
 * Compares the edited quantity with the earlier one and passes the difference to productEvents as
 * an addition or a removal.
 */
import { productEvents } from './productEvents';
import type { AnyItemListRef, Product } from './records';

interface QuantityEdit {
  editingQuantity: { qty: number; qtyRaw: number };
  data: Product;
  itemListData?: AnyItemListRef;
  index?: number | string;
  appliedPromotions?: readonly { isRedemption?: boolean }[];
}

/** Reports a quantity that was edited in the cart. Confirming an unchanged quantity counts as adding one item. */
export function sendCartItemUpdateEventHandler({ editingQuantity, data, itemListData, index, ...edit }: QuantityEdit) {
  const { qty, qtyRaw } = editingQuantity;
  // Positive when the quantity grew: from 1 to 4 gives 3 added, from 3 to 1 gives -2, reported as
  // 2 removed.
  const removedQuantity = qty - qtyRaw;
  if (removedQuantity >= 0)
    return productEvents().didAddToCartEvent(data, removedQuantity || 1, index, itemListData, false, null, true);
  // Without promotions this is false, so the last argument below becomes true.
  const isRedemption = edit.appliedPromotions?.some((promotion) => promotion.isRedemption) ?? false;
  productEvents().didRemoveProductFromCart(data, index, -removedQuantity, 0, qtyRaw, itemListData, !isRedemption);
}
