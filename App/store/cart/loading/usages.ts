import { call, delay, put, race, select, type SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import type { Address } from '@/services/account/records';
import { CartApi } from '@/services/cart/CartApi';
import type { CartWsDTO } from '@/services/cart/records';
import { dispatchAsync } from '@/store/dispatchAsync';
import { getDeliveryDistrict } from '@/utils/cart/delivery';
import { DeliveryModeType, isStandardCart } from '@/utils/cart/modes';
import AccountActions from '../../account/slice';
import { userId } from '../../base/slice';
import { runWithCallbacks } from '../../outcomes';
import { coalesceRuns } from '../../taskQueue';
import type { Workers } from '../../watch';
import { currentCartId, getCurrentCart } from '../selectors';
import CartActions from '../slice';
import { beginCartRequest, currentShopperAndCart } from './beginCartRequest';
import { getCart, getDeliveryMode, NO_CART } from './loading';
import { ensureMemberCart } from './ownCart';

type Action<Name extends keyof typeof CartActions> = Partial<ReturnType<(typeof CartActions)[Name]>>;

/** Throws for guests: only members have express and additional-order carts. */
export function* requireMember() {
  if ((yield* select(userId)) !== 'current') throw NO_CART;
  return 'current';
}

/** Reloads the member's addresses. After a logout the callbacks may never be called, hence the time limit. */
function* loadAddresses() {
  const loaded = dispatchAsync<readonly Address[]>((resolve, reject) =>
    AccountActions.getAddressList({}, resolve, reject),
  );
  const { addresses } = yield* race({ addresses: call(() => loaded), late: delay(30_000) });
  if (!addresses) throw NO_CART;
  return addresses;
}

/** Makes the member's express cart the current one, with express delivery. */
function* openCart(askedBy: ReturnType<typeof currentShopperAndCart>) {
  const user = yield* requireMember();
  const shopperAndCart = { ...askedBy };
  const storeAnswer = beginCartRequest(shopperAndCart, true);
  const { cart } = yield* ensureMemberCart('EXPRESS');
  // The shopper may have entered before the usual cart had loaded. If it has arrived since, they did not switch to it.
  if (isStandardCart(yield* select(getCurrentCart))) shopperAndCart.cart ??= currentShopperAndCart().cart;
  if (!cart || !storeAnswer(cart)) throw NO_CART;
  const cartId = yield* select(currentCartId);
  if (cart.deliveryMode?.code !== DeliveryModeType.HDE) {
    yield* call(CartApi.setDeliveryMode, user, cartId ?? '', { deliveryModeId: DeliveryModeType.HDE });
    yield* getCart();
  }
  if (!getDeliveryDistrict(cart)) yield* getDeliveryMode();
  return cartId;
}
/**
 * Two pages that open the cart at once share one load: the first one sets the delivery method of a new cart, so the
 * second one's answer would be rejected as outdated.
 */
const openOnce = coalesceRuns(openCart, {
  isHeldBack: () => false,
  pause: 0,
  isSame: (running, wanted) => running.user === wanted.user && running.departures === wanted.departures,
});

function* openExpressCart({ usage, isWanted }: NonNullable<Action<'getExpressCart'>['params']> = {}) {
  const askedBy = currentShopperAndCart();
  // Loaded before the cart: shoppers who go back meanwhile must not add products to the express cart.
  const addresses = usage === 'TO_EXPRESS' ? yield* loadAddresses() : undefined;
  if (isWanted?.() === false) throw NO_CART;
  return { addresses, cartId: yield* openOnce(askedBy) };
}

export function* getExpressCart({ params, onSuccess, onFailure }: Action<'getExpressCart'> = {}) {
  yield* runWithCallbacks(
    { onSuccess: ({ addresses, cartId }) => onSuccess?.(addresses, cartId), onFailure },
    openExpressCart(params),
  );
}

/**
 * Makes the member's additional cart the current one. With `isInit`, the shopper starts adding to another order: the
 * member's only additional cart is moved to that order, or created.
 */
export function* loadAdditionalCart({
  orderCode = '',
  isInit,
}: { orderCode?: string; isInit?: boolean } = {}): SagaGenerator<void> {
  yield* put(CartActions.setCartIdLoading(true));
  Loading.show(true, true);
  try {
    const user = yield* requireMember();
    const storeAnswer = beginCartRequest();
    const { carts } = yield* call(CartApi.getLatestCart, user, { fields: 'FULL', cartUsages: 'ADDITIONAL_ORDER' });
    let cart: CartWsDTO | undefined = carts.find(({ cartUsage }) => cartUsage === 'ADDITIONAL_ORDER');
    if (isInit && cart) cart = yield* call(CartApi.additionalOrderReplace, user, cart.code ?? '', orderCode);
    else if (isInit) cart = (yield* call(CartApi.createAdditionalCart, user, 'ADDITIONAL_ORDER', orderCode)).data;
    if (!cart) throw NO_CART;
    // A shopper who starts adding to an order switches to its cart, even if another has loaded meanwhile.
    const storeNow = isInit ? beginCartRequest() : storeAnswer;
    // A reload that the last tap on a product has overtaken is not a failure: the cart loads again automatically.
    if (!storeNow(cart, isInit) && (yield* select(currentCartId)) !== cart.code) throw NO_CART;
  } finally {
    Loading.hidden();
    yield* put(CartActions.setCartIdLoading(false));
  }
}

export const getAdditionalCart = ({ params, onSuccess, onFailure }: Action<'getAdditionalCart'> = {}) =>
  runWithCallbacks({ onSuccess, onFailure }, loadAdditionalCart(params));

export const workers = { getExpressCart, getAdditionalCart } satisfies Workers<typeof CartActions>;
