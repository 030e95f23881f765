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
  const more = qty - qtyRaw;
  if (more >= 0) return productEvents().didAddToCartEvent(data, more || 1, index, itemListData, false, null, true);
  const isRedemption = edit.appliedPromotions?.some((promotion) => promotion.isRedemption) ?? false;
  productEvents().didRemoveProductFromCart(data, index, -more, 0, qtyRaw, itemListData, !isRedemption);
}
