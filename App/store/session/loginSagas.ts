import { call, delay, put, retry, spawn, type SagaGenerator } from 'typed-redux-saga';
import { anyalytics } from '@/analytics/legacy/anyalytics';
import { otherTabs } from '@/platform/otherTabs';
import type { Profile } from '@/services/account/records';
import { getSessionTokenHeader } from '@/services/account/sessionHeaders';
import { UserApi } from '@/services/account/UserApi';
import { AppDeviceApi } from '@/services/base/AppDeviceApi';
import { CartApi } from '@/services/cart/CartApi';
import type { CartWsDTO } from '@/services/cart/records';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import { commerceLanguage } from '@/services/http/language';
import type { ApiError } from '@/services/http/options';
import { readTwice } from '@/services/http/readTwice';
import { isStandardCart } from '@/utils/cart/modes';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { CryptoUtils } from '@/utils/CryptoUtils';
import AccountActions from '../account/slice';
import AppStore from '../AppStore';
import { ignoringErrors } from '../base/ignoringErrors';
import BaseActions, { UserType, userId } from '../base/slice';
import { batchAddProductRequest } from '../cart/adding/addQueue';
import { queueCartChange } from '../cart/changing/changes';
import { beginCartRequest, isCartUpToDate, currentShopperAndCart } from '../cart/loading/beginCartRequest';
import { initialCartUsage } from '../cart/loading/lastShop';
import { addDefaultAddress } from '../cart/loading/loading';
import { GUEST_CART, isUnknownCart, ensureMemberCart, readGuestCartId } from '../cart/loading/ownCart';
import CartActions from '../cart/slice';
import OrderActions from '../orders/slice';
import type { RootState } from '../reducers';
import { createTaskQueue } from '../taskQueue';
import type { Workers } from '../watch';
import WishListActions from '../wishlist/slice';
import { removeFromDevice } from './guestSagas';
import { setInsiderLanguage } from './insider';
import { EventTrigger } from './reports';

const baseState = () => AppStore.getState().base;

interface UserAllInfo {
  /** The member wants to stay logged in. */
  data: { isSave: boolean };
  onSuccess?: (profile: Profile) => void;
  onFailure?: (error: unknown) => void;
}

/** Completes a login whose tokens are stored: loads the profile, registers the device and merges the guest's cart. */
export function* getUserAllInfo({ data: { isSave }, onSuccess, onFailure }: UserAllInfo) {
  const isNewest = requests.start('login');
  try {
    const { data: profile } = yield* call(() => readTwice(() => UserApi.getProfile(UserType.current)));
    // Another member may have logged in since, and must not get this one's profile.
    if (!profile.uid || !isNewest()) throw profile;
    // The other browser tabs restart now. They keep a login without `isSave` only if they see that the visit continues.
    if (!isSave) otherTabs.beginVisit();
    yield* put(BaseActions.updateSession({ isSave }));
    yield* put(BaseActions.setProfileInfo(profile, { name: 'login' }, true));
    yield* put(BaseActions.goodsNeedUpdate());
    anyalytics.userPropertyFromLoginInfo(true, profile);
    yield* spawn(registerDevice);
    yield* spawn(setInsider, { lang: baseState().session?.lang });
    // As at the app's start, the home page would otherwise move down later, when it offers to add to this order.
    if (baseState().buConfig?.ORDER?.ENABLE_ADDITIONAL_ORDER === true)
      yield* put(OrderActions.getLatestOrderEligibleForAdditionalOrder());
    EventTrigger.trigger({ name: 'begin_checkout', params: [true] });
    try {
      if (userId(AppStore.getState()) === UserType.current) yield* moveCartToMember();
    } finally {
      // The delivery page waits for the addresses, even if the guest's cart could not be merged.
      if (!AppStore.getState().account.addressList?.length) yield* put(AccountActions.getAddressList());
      yield* put(WishListActions.getWishList());
    }
    onSuccess?.(profile);
  } catch (error) {
    onFailure?.(error);
  }
}

/** Whether the guest's own cart is up to date and has no lines. Only then is there nothing to merge. */
const isKnownToBeEmpty = ({ currentCart, answeredEntries }: RootState['cart'], guid?: string) =>
  currentCart.guid === guid && isCartUpToDate() && !answeredEntries?.length;

/** Makes the member's own cart the current one, and merges the guest's cart into it. */
export function* moveCartToMember() {
  const isNewest = requests.start('merge');
  const { cart } = AppStore.getState();
  if (!isKnownToBeEmpty(cart, cart.guid)) yield* put(CartActions.setGuestItems('loading'));
  try {
    yield* moveCart();
    yield* put(CartActions.setGuestItems());
  } catch (error) {
    yield* spawn(moveCartLater, error, isNewest);
    throw error;
  }
}

const MAX_PAUSE = 300_000;
/** Products that could not be merged would be missing at the checkout, so the merge is retried, with growing pauses. */
function* moveCartLater(firstError: unknown, isNewest: () => boolean) {
  const { guid: guest } = AppStore.getState().cart;
  // If the server refuses the merge, it may never succeed, so the member's cart is shown as it is.
  if (!guest || isRefusal(firstError as ApiError)) yield* put(CartActions.setGuestItems());
  for (let pause = 2000; guest && pause < MAX_PAUSE; pause *= 2) {
    yield* delay(pause);
    // The store still has its ID if another tab has merged it. This tab then still has to load the result.
    const isLeft = AppStore.getState().cart.guid === guest && userId(AppStore.getState()) === UserType.current;
    if (!isLeft || !isNewest()) return;
    yield* ignoringErrors(moveCart)();
    const { guid, guestItems } = AppStore.getState().cart;
    if (guestItems) yield* put(CartActions.setGuestItems(guid ? 'failed' : undefined));
  }
}

/** The shopper keeps an express cart, or one that adds to a placed order, whatever happens to the usual one. */
const keepsOtherCart = () => !isStandardCart(AppStore.getState().cart.currentCart) || initialCartUsage() === 'EXPRESS';

function* moveCart() {
  // Products tapped just before the login belong to the guest's cart, so they are sent first.
  yield* batchAddProductRequest();
  // During app start, the guest's cart may not be in the store yet, but it is saved on the device.
  const guest = AppStore.getState().cart.guid || (yield* call(readGuestCartId));
  // While the store has it, taps add to the quantity instead of replacing it: steppers still lack the guest's products.
  if (guest) yield* put(CartActions.setAnonymousGUID(guest));
  const hasNothing = guest && isKnownToBeEmpty(AppStore.getState().cart, guest) && isStillEmpty(guest);
  const storeAnswer = beginCartRequest();
  const { cart: memberCart } = yield* ensureMemberCart('STANDARD');
  if (!memberCart) return;
  if (!keepsOtherCart()) storeAnswer(memberCart);
  if (!memberCart.guid || !guest) return;
  if (memberCart.entries?.length && (yield* call(async () => hasNothing))) {
    yield* put(CartActions.setAnonymousGUID());
    yield* removeFromDevice(GUEST_CART);
    return;
  }

  const { guid } = memberCart;
  const merged = yield* queueCartChange(() => mergeCarts(guid, guest));
  // The guest's cart is gone now, and must not be merged again.
  yield* put(CartActions.setAnonymousGUID());
  yield* removeFromDevice(GUEST_CART);
  if (merged && !keepsOtherCart()) yield* spawn(addDefaultAddress, merged);
}

function* mergeCarts(toGuid: string, fromGuid: string): SagaGenerator<CartWsDTO | undefined> {
  const shopperAndCart = currentShopperAndCart();
  try {
    const options = { lang: commerceLanguage(), mayBeGone: true };
    // The other tabs log in too, and find the same guest cart until it has been merged.
    const cart = yield* call(() =>
      otherTabs.inTurn('merge', () => CartApi.mergeCart(UserType.current, toGuid, fromGuid, options)),
    );
    if (!cart.guid) throw cart;
    if (!keepsOtherCart()) beginCartRequest(shopperAndCart)(cart);
    return cart;
  } catch (error) {
    if (isUnknownCart(error) && (yield* call(hasExpired, fromGuid))) return undefined;
    throw error;
  }
}

const loadGuestCart = (guid: string) =>
  CartApi.getAnonymousCart(UserType.anonymous, guid, {
    fields: 'FULL',
    curr: 'HKD',
    $config: { mayBeGone: true },
  });
/** Guest carts expire. A merged one no longer exists either, even if the app was closed before the answer arrived. */
const hasExpired = (guid: string) => loadGuestCart(guid).then(() => false, isUnknownCart);
/** Another window of the browser may have added products since this one has loaded the cart. */
const isStillEmpty = async (guid: string) =>
  !otherTabs.exist ||
  loadGuestCart(guid).then(
    ({ entries }) => !entries?.length,
    () => false,
  );

const requests = createLatestGuard();
type ProfileRequest = Parameters<typeof BaseActions.getProfile>[0];

/** Reloads the member's profile; with "account", without a loading state. */
export function* getProfile({ data }: { data?: ProfileRequest } = {}) {
  if (data === 'account') {
    yield* refreshProfile(data);
    return;
  }
  const isNewest = requests.start('profile');
  yield* put(BaseActions.setAccountLoading(true));
  yield* refreshProfile(data);
  // A newer request still runs and ends the loading state itself.
  if (isNewest()) yield* put(BaseActions.setAccountLoading(false));
}

const refreshProfile = ignoringErrors(function* (request: ProfileRequest) {
  const isNewest = requests.start('answer');
  const { data: profile } = yield* call(UserApi.getProfile, UserType.current);
  // A profile without a user ID doesn't mean that the member is logged out.
  if (!profile.uid) return;
  anyalytics.userPropertyFromProfile(profile);
  // An older answer may still have the previous card number.
  if (isNewest()) yield* put(BaseActions.setProfileInfo(profile));
  if (typeof request === 'object') request.onSuccess?.(profile);
});

/** Loads the profile of a customer who still has to complete a step of the sign-up. */
export function* getTempCustomerProfile({
  onSuccess,
  onFailure,
}: Pick<ReturnType<typeof BaseActions.getTempCustomerProfile>, 'onSuccess' | 'onFailure'>) {
  try {
    const answer = yield* call(UserApi.getTempCustomerProfile);
    const plain = CryptoUtils.convertToJSON(answer.defaultAddress?.email ?? '');
    const { encrypted: email, iv } = CryptoUtils.encrypt(plain);
    const profile = { ...answer, defaultAddress: { ...answer.defaultAddress, email, iv } };
    yield* put(BaseActions.setProfileInfo(profile));
    onSuccess?.(profile);
  } catch (error) {
    onFailure?.(error);
  }
}

/** Sets the marketing SDK's language to the member's. */
export const setInsider = ignoringErrors(function* ({ lang }: { lang?: string }) {
  yield* call(setInsiderLanguage, lang);
});

const memberNumber = () => baseState().profileInfo?.loyaltyInformation?.memberNumber;

/**
 * How often a registration is tried, and the pause in between (ms). Without it, the platform's older services don't
 * know the member, and the shop keeps sending marketing messages that they have turned off.
 */
const TRIES = 3;
const PAUSE = 10_000;

function* sendRegistration(): SagaGenerator<void> {
  const updatedUUID = memberNumber();
  const body = { platform: 'ANDROID', ...(updatedUUID && { updatedUUID }) } as const;
  const { data } = yield* call(() => AppDeviceApi.registerDevice(body, getSessionTokenHeader()));
  const deviceToken = data.data?.token;
  // The token belongs to the member it was issued to. Drop it if another member has logged in since.
  if (!deviceToken || memberNumber() !== updatedUUID) return;
  yield* put(BaseActions.setDeviceToken(deviceToken));
  yield* updateDeviceToken();
}
/** Registers this device with the app's back end, together with the member, if there is one. */
export const registerDevice = ignoringErrors(() => retry(TRIES, PAUSE, sendRegistration));

function* sendDeviceToken(): SagaGenerator<void> {
  const { deviceToken, fcmToken, cmsNotificationEnable = true } = baseState();
  if (!deviceToken) return;
  const body = { tokenType: 'gcm', pushToken: fcmToken, receive: cmsNotificationEnable } as const;
  const headers = { ...getSessionTokenHeader(), 'x-session-token': deviceToken };
  yield* call(() => AppDeviceApi.updateDeviceToken(body, headers));
}
const inLine = createTaskQueue();
/**
 * Registers this device for push messages, and whether the shopper wants marketing messages. One request at a time:
 * after several changes, the server would keep the one that arrives last.
 */
export const updateDeviceToken = ignoringErrors(() => retry(TRIES, PAUSE, () => inLine(sendDeviceToken)));

export const workers = {
  getUserAllInfo,
  moveCartToMember: ignoringErrors(moveCartToMember),
  getProfile,
  getTempCustomerProfile,
  setInsider,
  registerDevice,
  updateDeviceToken,
} satisfies Workers<typeof BaseActions>;
