import { Popup, type HidePopup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import { addSeparately } from '@/store/cart/adding/addSeparately';
import type { AddResult } from '@/store/cart/linesSlice';
import CartActions from '@/store/cart/slice';
import { boughtOf, checkAlreadyInCart } from '@/utils/cart/products';

const { dispatch, getState } = AppStore;
const lineOf = (itemCode: string) => checkAlreadyInCart(getState().cart.currentCart, itemCode);

export interface DonationCallbacks {
  setAddToCartCounter?: (isRunning: boolean) => void;
  addToCartSuccess?: (answer: { response: AddResult }) => void;
  addToCartFailure?: (failure: AddResult & { itemCode: string }) => void;
  onSuccess?: () => void;
}

/** Donations that are being added to the cart as new lines, by product. */
const pendingAdds = new Map<string, ReturnType<typeof addSeparately>>();

/**
 * Sets the donated quantity of a product, without changing the quantity that the shopper buys. Resolves once the cart
 * shows the result.
 */
export async function donate(itemCode: string, donationQty: number, callbacks: DonationCallbacks = {}) {
  // Until the cart has its line, a donation can't be taken back, and before the cart has loaded, a changed one would be
  // added to it.
  while (pendingAdds.has(itemCode) && !lineOf(itemCode)) await pendingAdds.get(itemCode);
  const line = lineOf(itemCode);
  if (line) {
    const params = { itemCode, donationQty, quantity: boughtOf(line) };
    // `setQuantity` shows errors itself, and reloads the cart's lines afterwards.
    await new Promise<void>((resolve) =>
      dispatch(CartActions.setQuantity({ alreadyInCartItem: line, params }, resolve, () => resolve())),
    );
    return;
  }
  if (donationQty < 1) return;
  callbacks.setAddToCartCounter?.(true);
  const add = addSeparately({ request: { itemCode, quantity: 0, donationQty }, context: {} }).finally(() =>
    pendingAdds.delete(itemCode),
  );
  pendingAdds.set(itemCode, add);
  const { answer, isAdded } = await add;
  if (isAdded) {
    callbacks.addToCartSuccess?.({ response: answer });
    callbacks.onSuccess?.();
  } else callbacks.addToCartFailure?.({ ...answer, itemCode });
  callbacks.setAddToCartCounter?.(false);
}

export function explainDonations() {
  const close = (hidden: HidePopup) => hidden();
  Popup.Alert({
    animationType: 'fade',
    title: I18n.t('goodsDetail.daziZirorAlertTitle'),
    content: I18n.t('goodsDetail.daziZirorAlertMessage'),
    cancelText: I18n.t('goodsDetail.daziZirorAlertButton'),
    onOk: close,
    onCancel: close,
  });
}
