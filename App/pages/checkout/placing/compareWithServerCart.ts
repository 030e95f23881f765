import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { CartApi } from '@/services/cart/CartApi';
import type { CartEntry, CartWsDTO } from '@/services/cart/records';
import { isShopClosed } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { readTwice } from '@/services/http/readTwice';
import AppStore from '@/store/AppStore';
import { userId } from '@/store/base/slice';
import { isUnknownCart } from '@/store/cart/loading/ownCart';
import { currentCartId } from '@/store/cart/selectors';
import { showPaymentModeOf } from '@/store/payment/choosing/choosePayment';
import { readOpenPayment } from '@/store/payment/openPayment';
import type { CartCheckResult } from '@/store/payment/orderCart';
import { goToCart } from '@/store/payment/refusals';
import { isAdditionalOrder } from '@/utils/cart/modes';
import { getProductName } from '@/utils/cart/products';
import { checkIsOutOfStock } from '@/utils/product/stock';
import { isSameOrder, reloadCheckout, type CheckoutSnapshot } from './order';

const soldOutIn = ({ entries = [] }: CartWsDTO) => entries.filter(({ product }) => checkIsOutOfStock(product ?? {}));
function soldOutSince(previousCart: CartWsDTO, currentCart: CartWsDTO) {
  const knownCodes = soldOutIn(previousCart).map(({ product }) => product?.code);
  return soldOutIn(currentCart).filter(({ product }) => !knownCodes.includes(product?.code));
}

/**
 * Compares the cart on the server with what the page showed. If they differ, the shopper is told and the page reloads.
 * If not, the loading overlay stays for the next step.
 */
export async function compareWithServerCart(order: CheckoutSnapshot, isSame = isSameOrder): Promise<CartCheckResult> {
  const state = AppStore.getState();
  let soldOut: readonly CartEntry[];
  let isOnlyRepriced: boolean;
  Loading.show(true, true);
  try {
    const query = { fields: 'FULL', curr: 'HKD', $config: { mayBeGone: true } };
    const serverCart = await readTwice(() => CartApi.getCart(userId(state), currentCartId(state) ?? '', query));
    if (isSame(order, serverCart)) return 'unchanged';
    showPaymentModeOf(serverCart);
    soldOut = soldOutSince(order.cart, serverCart);
    // A promotion that the shop applies late changes only the price, too.
    const { amountToPay, appliedVouchers } = order.cart;
    isOnlyRepriced = isSame(order, { ...serverCart, amountToPay, appliedVouchers });
  } catch (error) {
    Loading.hidden();
    if (isShopClosed(error as ApiError)) return 'stopped';
    // A cart no longer exists once it is paid for, and the app may not know of the payment yet.
    const isGone = isUnknownCart(error);
    if (isGone && (await readOpenPayment())?.cart === order.cart.guid) return 'ordered';
    alertError(
      isGone
        ? { title: I18n.t('checkout$.cartChangedTitle'), content: I18n.t('checkout$.cartGoneMessage') }
        : { content: I18n.t('cart$.checkoutFailed') },
    );
    if (isGone) reloadCheckout();
    return 'stopped';
  }
  Loading.hidden();
  reloadCheckout();
  const names = soldOut.map(({ product }) => getProductName(product)).join(', ');
  if (names)
    alertError({
      title: I18n.t('checkout$.cartChangedTitle'),
      content: I18n.t('checkout$.soldOutMessage', { names }),
      // Additions are adjusted on this page.
      ...(!isAdditionalOrder(order.cart) && { confirmButton: goToCart }),
    });
  else if (isOnlyRepriced)
    alertError({
      title: I18n.t('checkout$.alertPriceUpdateTitle'),
      content: I18n.t('checkout$.alertPriceUpdateMessage'),
    });
  else alertError({ title: I18n.t('checkout$.cartChangedTitle'), content: I18n.t('checkout$.cartChangedMessage') });
  return 'stopped';
}
