import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { batchAddProduct } from './batchAddProduct';
import { donate } from './donate';

const { dispatch, getState } = AppStore;

/** Drops the product that waits for the shopper to choose where it goes. */
export const dropHeldItem = () => {
  if (getState().cart.itemCache.itemCode) dispatch(CartActions.setAddItemCache({}));
};

/** Puts into the cart, once, what has waited for the shopper to say where it goes. */
export function addHeldItem() {
  const { others = [], ...first } = getState().cart.itemCache;
  dropHeldItem();
  for (const { itemCode, quantity = 1, donationQty, ...request } of [first, ...others]) {
    if (!itemCode) continue;
    if (donationQty) void donate(itemCode, donationQty);
    else batchAddProduct({}, { ...request, itemCode, quantity }, { isImmediate: true });
  }
}
