import type { CartProduct } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { queueAdd } from '@/store/cart/adding/addQueue';
import type { AddContext, AddToCartParams } from '@/store/cart/adding/addRequest';
import { refuseAdd } from '@/store/cart/adding/endAdd';
import { quantityOf } from '@/store/cart/selectors';
import { showAdded } from './addedToast';
import { promptForDeliveryIfNeeded } from './promptForDeliveryIfNeeded';

/** For carts whose destination is known. */
export const addNow = (context: AddContext, request: AddToCartParams, isImmediate: boolean) =>
  queueAdd({ request, context, confirm: () => showAdded(context, request) }, isImmediate);

/**
 * Puts products into the cart, changes their quantities and takes them out. Taps that follow each other go out together;
 * with `isImmediate` they go out at once. `context` is what the control knows of its place in the app. A shopper who has
 * not said where the goods go is asked first.
 */
export function batchAddProduct(
  context: AddContext,
  request: AddToCartParams,
  { isImmediate = false }: { isImmediate?: boolean } = {},
) {
  const { itemCode, quantity, comeFrom, facebookEventPrice } = request;
  if (promptForDeliveryIfNeeded({ itemCode, quantity, comeFrom, facebookEventPrice }))
    refuseAdd({ request, context }, quantityOf(AppStore.getState(), itemCode));
  else addNow(context, request, isImmediate);
}

/** The request of a button that adds one more piece. */
export function getBatchAddProductParamWithItem(
  item: CartProduct & { itemCode?: string },
  comeFrom?: string,
): AddToCartParams | undefined {
  const itemCode = item.code ?? item.itemCode;
  if (!itemCode) return undefined;
  const price = item.zuduMarkDownPrice ?? item.zuduPrice;
  const quantity = quantityOf(AppStore.getState(), itemCode) + 1;
  return { itemCode, quantity, facebookEventPrice: price?.value ?? 0, comeFrom };
}
