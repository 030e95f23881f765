import type { CartProduct } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { queueAdd } from '@/store/cart/adding/addQueue';
import type { AddContext, AddToCartParams } from '@/store/cart/adding/addRequest';
import { refuseAdd } from '@/store/cart/adding/endAdd';
import { quantityOf } from '@/store/cart/selectors';
import { showAddedToast } from './addedToast';
import { promptForDeliveryIfNeeded } from './promptForDeliveryIfNeeded';

/** Adds without asking for a delivery place, which must be known by now. */
export const addWithoutPrompt = (context: AddContext, request: AddToCartParams, isImmediate: boolean) =>
  queueAdd({ request, context, confirm: () => showAddedToast(context, request) }, isImmediate);

/**
 * Adds products to the cart, changes their quantities and removes them. Successive taps are sent together, unless
 * `isImmediate` is set. `context` describes where in the app the control is. A shopper who has not chosen a delivery
 * place is asked first.
 */
export function batchAddProduct(
  context: AddContext,
  request: AddToCartParams,
  { isImmediate = false }: { isImmediate?: boolean } = {},
) {
  const { itemCode, quantity, comeFrom, facebookEventPrice, data = context.data, reportAdded } = request;
  if (promptForDeliveryIfNeeded({ itemCode, quantity, comeFrom, facebookEventPrice, data, reportAdded }))
    refuseAdd({ request, context }, quantityOf(AppStore.getState(), itemCode));
  else addWithoutPrompt(context, request, isImmediate);
}

/** The request that adds one more of a product. */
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
