import AppStore from '@/store/AppStore';
import { shownDonation } from '@/store/cart/quantitiesSlice';
import { quantityOf } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { isCC } from '@/utils/cart/modes';
import { addWithoutPrompt } from './batchAddProduct';
import { donate, explainDonations } from './donate';

const { dispatch, getState } = AppStore;

/** Drops the product that is held until the shopper chooses a delivery place. */
export const dropHeldItem = () => {
  if (getState().cart.itemCache.itemCode) dispatch(CartActions.setAddItemCache({}));
};

/** Adds the products that were held until the shopper chose a delivery place, and forgets them. */
export function addHeldItem() {
  const { others = [], ...first } = getState().cart.itemCache;
  dropHeldItem();
  for (const { itemCode, quantity: pieces = 1, donationQty, add, ...request } of [first, ...others]) {
    if (!itemCode) continue;
    const quantity = request.comeFrom === 'PDP' ? pieces : quantityOf(getState(), itemCode) + pieces;
    if (add) add();
    // The food bank gets only what is delivered, and the shopper may have chosen to collect the order.
    else if (donationQty !== undefined && isCC(getState().cart.currentCart)) explainDonations();
    else if (donationQty !== undefined)
      void donate(itemCode, Math.max(0, shownDonation(getState().cart, itemCode) + donationQty));
    else addWithoutPrompt({}, { ...request, itemCode, quantity }, true);
  }
}
