import { call, delay, put, race, select, spawn, type SagaGenerator } from 'typed-redux-saga';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { CartApi } from '@/services/cart/CartApi';
import { cartChanges } from '@/services/cart/linesApi';
import type { CartWsDTO } from '@/services/cart/records';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import { isSameDestination } from '@/utils/cart/isSameDestination';
import {
  cncDeliveryMode,
  DeliveryModeCodeType,
  DeliveryModeType,
  determineDeliveryMode,
  getDeliveryModeCode,
  getSetDeliveryModeCode,
  isExpressMode,
} from '@/utils/cart/modes';
import { createLatestGuard } from '@/utils/createLatestGuard';
import AccountActions from '../account/slice';
import { ensureCart } from '../cart/changing/changes';
import { includesChanges } from '../cart/loading/beginCartRequest';
import { refreshCartWhenOnline, getCart, getDeliveryMode, loadLatestCart } from '../cart/loading/loading';
import { requireMember } from '../cart/loading/usages';
import { currentCartId, deliveryModeList, getCurrentCart, isExpressNow } from '../cart/selectors';
import CartActions from '../cart/slice';
import { runWithCallbacks, withBlockingLoader, toUserFacingError } from '../outcomes';
import GoodsActions from '../product/slice';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import type { ChosenStore } from './cartSlice';
import { markTimeslotOutdated } from './chosenTimeslot';

type Action<Name extends keyof typeof CartActions> = Omit<ReturnType<(typeof CartActions)[Name]>, 'type'>;

/** The platform's code for a type of delivery. */
function* codeOf(type: string) {
  if (!getDeliveryModeCode(yield* select(deliveryModeList), type)) yield* getDeliveryMode();
  return getSetDeliveryModeCode(type, yield* select(deliveryModeList));
}

/** How many changes of the cart had ended when its destination was last changed. */
let changesWhenSet = 0;

/** Loads the cart with its new destination, and everything else that depends on that. */
function* reloadAfterChange() {
  const { currentCart: previousCart, validateCartResponse: problems } = yield* select(({ cart }: RootState) => cart);
  changesWhenSet = cartChanges.ended;
  if (!(yield* getCart())) {
    yield* spawn(refreshCartWhenOnline);
    // The destination may have changed.
    yield* put(CartActions.setTimeslotList(null));
  }
  const { currentCart, fetchingTimeslot } = yield* select(({ cart }: RootState) => cart);
  // For a new destination, no message about a changed timeslot is needed.
  if (!isSameDestination(previousCart, currentCart)) {
    yield* put(CartActions.setPreviousTimeSlot(null));
    // The usual order keeps its own timeslot when the express one gets a new address.
    if (!isExpressMode(currentCart)) void markTimeslotOutdated();
  }
  yield* put(GoodsActions.resetCategoryCodeToGoodsListMap());
  if (problems) yield* put(CartActions.validateCart());
  // Timeslots that are still loading belong to the previous destination.
  if (fetchingTimeslot) yield* put(CartActions.getTimeslotList());
}

const requests = createLatestGuard<'usual' | 'express' | 'stock'>();
/** How many changes are running for the cart of each shop. */
const runningChanges = { usual: 0, express: 0 };
const shopNow = (state: RootState) => (isExpressNow(state) ? 'express' : 'usual');
/** Whether the cart is getting a new destination. Until the cart has loaded with it, the app shows the previous one. */
export const isDestinationChanging = (state: RootState) =>
  runningChanges[shopNow(state)] > 0 || !includesChanges(changesWhenSet);
/** The last request for the cart of each shop. */
const lastRequests: Partial<Record<'usual' | 'express', Promise<unknown>>> = {};
/** How long (ms) a choice waits for the request of the previous one. */
const TIMEOUT = 5000;
/** Thrown if the shopper has chosen another destination meanwhile. */
const REPLACED = { message: '' };

type Send = (request: () => Promise<unknown>) => SagaGenerator<void>;
/** Changes the destination under the loading overlay. */
function* changeDestination(work: (send: Send) => SagaGenerator<void>): SagaGenerator<void> {
  const shop = yield* select(shopNow);
  // During a slow request, the shopper may go back and choose another destination, which must not be replaced.
  const isNewest = requests.start(shop);
  /**
   * For requests that can safely be sent twice. The cart may not show whether the first one worked: if an address was
   * only corrected, the cart has the same one before and after.
   */
  const send: Send = function* (request) {
    const attempt = () => {
      if (!isNewest()) throw REPLACED;
      const answer = request();
      lastRequests[shop] = answer.catch(() => {});
      return answer;
    };
    // The server may finish a slow request after a newer one, whose destination it would replace.
    yield* race({ ended: call(() => lastRequests[shop]), late: delay(TIMEOUT) });
    try {
      yield* call(attempt);
    } catch (error) {
      if (isRefusal(toUserFacingError(error))) throw error;
      yield* call(attempt);
    }
  };
  const endedBefore = cartChanges.ended;
  const applyChange = function* () {
    try {
      yield* work(send);
    } catch (error) {
      // The delivery method may have changed without the address, or a change was made but not answered.
      if (cartChanges.ended !== endedBefore) yield* reloadAfterChange();
      if (error !== REPLACED) throw error;
    }
  };
  runningChanges[shop] += 1;
  try {
    yield* withBlockingLoader(applyChange());
  } finally {
    runningChanges[shop] -= 1;
  }
}

function* showChange(before: CartWsDTO, shipping_tier: string, comeFrom?: string) {
  yield* reloadAfterChange();
  const change = { shipping_tier, original_tier: before.deliveryMode?.type ?? before.deliveryMode?.code, comeFrom };
  FAEventLogger.sendSelectDeliveryEventLog(change);
  UxcamEvents.changeDeliveryMethod(change);
}

/** The address may be that of a store, where the order is then picked up. */
function* deliverTo(address: Action<'setDeliveryAddress'>['address'] & ChosenStore, send: Send): SagaGenerator<void> {
  const previousCart = yield* select(getCurrentCart);
  const isExpress = isExpressMode(previousCart);
  const { user, id } = yield* ensureCart();
  const isStore = Boolean(address.storeId ?? address.zuduStoreNumber);
  const pickUp = isStore ? (determineDeliveryMode(address) ?? cncDeliveryMode.expressPickUp) : undefined;
  const deliveryModeId = isExpress ? DeliveryModeType.HDE : (pickUp ?? (yield* codeOf(DeliveryModeCodeType.HOME)));

  const { id: addressId, storeId } = address;
  const setMode = () => CartApi.setDeliveryMode(user, id, { deliveryModeId, storeId });
  const setAddress = addressId ? () => CartApi.setDeliveryAddress(user, id, addressId) : undefined;
  try {
    for (const change of isExpress ? [setAddress, setMode] : [setMode, setAddress]) if (change) yield* send(change);
  } catch (error) {
    // The address may have been deleted on another phone, and must not be offered again.
    if (addressId && isRefusal(toUserFacingError(error))) yield* put(AccountActions.getAddressList());
    throw error;
  }
  yield* showChange(previousCart, isExpress ? DeliveryModeType.HDE : DeliveryModeCodeType.HOME, address.comeFrom);
}

export const setDeliveryAddress = ({ address, onSuccess, onFailure }: Action<'setDeliveryAddress'>) =>
  runWithCallbacks(
    { onSuccess, onFailure },
    changeDestination((send) => deliverTo(address, send)),
  );

export function* setUsualAddress({ address }: Action<'setUsualAddress'>) {
  if (!(yield* select(isDestinationChanging))) yield* put(CartActions.setDeliveryAddress(address));
}

function tierOf({ zuduPayCollect, pickupExpressEligible, zuduSelfPickIsland }: ChosenStore) {
  if (zuduPayCollect) return DeliveryModeCodeType.PICKUP_MIXED;
  if (pickupExpressEligible || !zuduSelfPickIsland) return DeliveryModeCodeType.PICKUP_EXPRESS;
  return DeliveryModeCodeType.PICKUP_IN_STORE;
}

/** Creates a cart for a store that was chosen before there was one. */
function* waitForCart(storeData: ChosenStore) {
  yield* put(CartActions.getCachePayload(storeData));
  yield* put(CartActions.setCartIdLoading(true));
  try {
    yield* ensureCart();
  } finally {
    yield* put(CartActions.setCartIdLoading(false));
  }
}

export function* setPickUpStore({ storeData, onSuccess, onFailure }: Action<'setPickUpStore'>) {
  const previousCart = yield* select(getCurrentCart);
  const chooseStore = function* (send: Send) {
    if (!previousCart.guid) yield* waitForCart(storeData);
    const { user, id } = yield* ensureCart();
    const tier = tierOf(storeData);
    const mode = { deliveryModeId: yield* codeOf(tier), storeId: storeData.storeId };
    yield* send(() => CartApi.setDeliveryMode(user, id, mode));
    yield* showChange(previousCart, tier, storeData.comeFrom);
  };
  yield* runWithCallbacks({ onSuccess, onFailure }, changeDestination(chooseStore));
}

export function* setDeliveryMode({ payload, onSuccess, onFailure }: Action<'setDeliveryMode'>) {
  const previousCart = yield* select(getCurrentCart);
  const chooseMode = function* (send: Send) {
    const { user, id } = yield* ensureCart();
    yield* send(() => CartApi.setDeliveryMode(user, id, payload));
    yield* showChange(previousCart, payload.deliveryModeId);
  };
  yield* runWithCallbacks({ onSuccess, onFailure }, changeDestination(chooseMode));
}

export function* setUserSelectedDistrict({ district, onSuccess, onFailure }: Action<'setUserSelectedDistrict'>) {
  const chooseDistrict = function* (send: Send) {
    const { user, id } = yield* ensureCart();
    yield* send(() => CartApi.setUserSelectedDistrict(user, id, district));
    yield* reloadAfterChange();
  };
  yield* runWithCallbacks({ onSuccess, onFailure }, changeDestination(chooseDistrict));
}

/** Requests how much of the member's cart is available with each pick-up method. Carts of guests are never checked. */
function* requestFulfillment(
  request: typeof CartApi.getStockFulfillment,
  params?: object,
): SagaGenerator<Awaited<ReturnType<typeof request>>> {
  const user = yield* requireMember();
  // The previous store's stock may arrive last.
  const isNewest = requests.start('stock');
  const answer = yield* call(request, user, (yield* select(currentCartId)) ?? '', params);
  if (isNewest()) yield* put(CartActions.setStockFulfillment(answer));
  return answer;
}

export const getStockFulfillment = ({ params, onSuccess, onFailure }: Action<'getStockFulfillment'>) =>
  runWithCallbacks({ onSuccess, onFailure }, requestFulfillment(CartApi.getStockFulfillment, params));

export function* getDeliverymodeWithRestoreFulfillment({
  params,
  onSuccess,
  onFailure,
}: Action<'getDeliverymodeWithRestoreFulfillment'>) {
  const shop = yield* select(shopNow);
  const request: typeof CartApi.getDeliverymodeWithRestoreFulfillment = (...sent) => {
    const answer = CartApi.getDeliverymodeWithRestoreFulfillment(...sent);
    // It also sets the destination, so a newer choice has to wait for it.
    lastRequests[shop] = answer.catch(() => {});
    return answer;
  };
  const restoreDelivery = function* () {
    yield* put(CartActions.setCartLoadingApi(true));
    try {
      return yield* requestFulfillment(request, params);
    } finally {
      yield* put(CartActions.setCartLoadingApi(false));
    }
  };
  yield* runWithCallbacks({ onSuccess, onFailure }, restoreDelivery());
}

export function* setCartUsageForCart({ payload, onSuccess, onFailure }: Action<'setCartUsageForCart'>) {
  const changeCartUsage = function* () {
    const { id: cartId } = yield* ensureCart();
    if (yield* call(CartApi.setCartUsage, { ...payload, cartId })) yield* loadLatestCart({});
  };
  yield* runWithCallbacks({ onSuccess, onFailure }, changeCartUsage());
}

export const workers = {
  setDeliveryAddress,
  setUsualAddress,
  setDeliveryMode,
  setPickUpStore,
  setUserSelectedDistrict,
  getStockFulfillment,
  getDeliverymodeWithRestoreFulfillment,
  setCartUsageForCart,
} satisfies Workers<typeof CartActions>;
