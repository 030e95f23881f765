import { call, put, spawn } from 'typed-redux-saga';
import { anyalytics } from '@/analytics/legacy/anyalytics';
import type { Address, Profile } from '@/services/account/records';
import { getSessionTokenHeader } from '@/services/account/sessionHeaders';
import { UserApi } from '@/services/account/UserApi';
import { AppDeviceApi } from '@/services/base/AppDeviceApi';
import { CartApi } from '@/services/cart/CartApi';
import type { CartWsDTO } from '@/services/cart/records';
import { shopper } from '@/services/http/headers';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import { commerceLanguage } from '@/services/http/language';
import type { ApiError } from '@/services/http/options';
import { accepted } from '@/services/http/accepted';
import { isHD } from '@/utils/cart/modes';
import { CryptoUtils } from '@/utils/CryptoUtils';
import AccountActions from '../account/slice';
import AppStore from '../AppStore';
import { batchAddProductRequest } from '../cart/adding/addQueue';
import { createCart, GUEST_CART, savedGuestCart } from '../cart/loading/loading';
import CartActions from '../cart/slice';
import WishListActions from '../wishlist/slice';
import { removeFromDevice } from './guestSagas';
import { setInsiderLanguage } from './insider';
import { quietly } from '../base/quietly';
import { EventTrigger } from './reports';
import BaseActions, { UserType, userId } from '../base/slice';
import type { Workers } from '../watch';

const base = () => AppStore.getState().base;

interface UserAllInfo {
  /** The member wants to stay logged in. */
  data: { isSave: boolean };
  onSuccess?: (profile: Profile) => void;
  onFailure?: (error: unknown) => void;
}

/** Completes a login whose tokens are stored: from now on the shop knows the member, and the guest's cart is theirs. */
export function* getUserAllInfo({ data: { isSave }, onSuccess, onFailure }: UserAllInfo) {
  try {
    const { data: profile, success } = yield* call(UserApi.getProfile, UserType.current);
    if (!success) throw profile;
    yield* put(BaseActions.updateSession({ isSave }));
    yield* put(BaseActions.setProfileInfo(profile, { name: 'login' }, true));
    yield* put(BaseActions.goodsNeedUpdate());
    anyalytics.userPropertyFromLoginInfo(true, profile);
    yield* spawn(registerDevice);
    yield* spawn(setInsider, { lang: base().session?.lang });
    EventTrigger.trigger({ name: 'begin_checkout', params: [true] });
    if (userId(AppStore.getState()) === UserType.current) yield* takeCartAlong();
    if (!AppStore.getState().account.addressList?.length) yield* put(AccountActions.getAddressList());
    yield* put(WishListActions.getWishList());
    onSuccess?.(profile);
  } catch (error) {
    onFailure?.(error);
  }
}

const isEmpty = ({ entries, totalUnitCount }: Partial<CartWsDTO> = {}) =>
  entries ? !entries.length : totalUnitCount === 0;

/** Makes the member's own cart the current one and moves into it what they had chosen before they logged in. */
export function* takeCartAlong() {
  // What was tapped last belongs into the guest's cart first.
  yield* batchAddProductRequest();
  const { currentCart } = AppStore.getState().cart;
  // A login can come before the start-up has put the guest's cart into the store; the device knows it all the same.
  const guest = AppStore.getState().cart.guid || (yield* call(savedGuestCart));
  const { carts } = accepted(yield* call(() => CartApi.getLatestCart(UserType.current, { fields: 'FULL' })));
  const standard = carts?.find(({ cartUsage }) => cartUsage === 'STANDARD');
  const own = standard ?? (yield* createCart());
  if (!own) return;
  yield* put(CartActions.setCurrentCart(own));
  if (!own.guid || !guest) return;
  if (standard?.entries?.length && isEmpty(currentCart)) {
    yield* removeFromDevice(GUEST_CART);
    return;
  }

  const merged = yield* merge(own.guid, guest);
  // The guest's cart is gone now, and nobody may look for it or merge it again.
  yield* put(CartActions.setAnonymousGUID());
  yield* removeFromDevice(GUEST_CART);
  if (!merged) return;
  yield* put(CartActions.setCurrentCart(merged));
  if (isHD(merged) && !merged.deliveryAddress) yield* deliverToDefaultAddress();
}

function* merge(toGuid: string, fromGuid: string) {
  try {
    const cart = yield* call(() => CartApi.mergeCart(UserType.current, toGuid, fromGuid, { lang: commerceLanguage() }));
    if (!cart.guid) throw cart;
    return cart;
  } catch (error) {
    if (isUnknownCart(error) && (yield* call(hasExpired, fromGuid))) return undefined;
    throw error;
  }
}

const isUnknownCart = (error: unknown) => getHybrisErrorCode(error as ApiError) === 'E111033';

/** Carts of guests do not live for ever. */
const hasExpired = (guid: string) =>
  CartApi.getAnonymousCart(UserType.anonymous, guid, { fields: 'FULL', curr: 'HKD' }).then(() => false, isUnknownCart);

function* deliverToDefaultAddress() {
  yield* put(CartActions.getDeliveryMode());
  const choose = (list: readonly Address[]) => {
    const address = list.find(({ isDefaultShippingAddress }) => isDefaultShippingAddress);
    if (address) AppStore.dispatch(CartActions.setDeliveryAddress(address));
  };
  yield* put(AccountActions.getAddressList(choose));
}

type ProfileRequest = Parameters<typeof BaseActions.getProfile>[0];

/** Reads the member's record anew; "account" does so without a sign of it. */
export function* getProfile({ data }: { data?: ProfileRequest } = {}) {
  if (data !== 'account') yield* put(BaseActions.setAccountLoading(true));
  yield* refreshProfile(data);
  yield* put(BaseActions.setAccountLoading(false));
}

const refreshProfile = quietly(function* (request: ProfileRequest) {
  const asker = shopper();
  const { data: profile, success } = yield* call(UserApi.getProfile, UserType.current);
  // Whoever has logged out meanwhile stays logged out.
  if (!success || (asker && asker !== shopper())) return;
  anyalytics.userPropertyFromProfile(profile);
  yield* put(BaseActions.setProfileInfo(profile));
  if (typeof request === 'object') request.onSuccess?.(profile);
});

/** The record of somebody who has yet to finish a step before they are a member. */
export function* getTempCustomerProfile({
  onSuccess,
  onFailure,
}: Pick<ReturnType<typeof BaseActions.getTempCustomerProfile>, 'onSuccess' | 'onFailure'>) {
  try {
    const answer = accepted(yield* call(UserApi.getTempCustomerProfile));
    const plain = CryptoUtils.convertToJSON(answer.defaultAddress?.email ?? '');
    const { encrypted: email, iv } = CryptoUtils.encrypt(plain);
    const profile = { ...answer, defaultAddress: { ...answer.defaultAddress, email, iv } };
    yield* put(BaseActions.setProfileInfo(profile));
    onSuccess?.(profile);
  } catch (error) {
    onFailure?.(error);
  }
}

/** Lets the marketing service speak the member's language. */
export const setInsider = quietly(function* ({ lang }: { lang?: string }) {
  yield* call(setInsiderLanguage, lang);
});

const memberNumber = () => base().profileInfo?.loyaltyInformation?.memberNumber;

/** Introduces this device to the app's back end, together with whoever is logged in. */
export const registerDevice = quietly(function* () {
  const updatedUUID = memberNumber();
  const body = { platform: 'ANDROID', ...(updatedUUID && { updatedUUID }) } as const;
  const { data } = yield* call(() => AppDeviceApi.registerDevice(body, getSessionTokenHeader()));
  const deviceToken = data.data?.token;
  // A token acts for the member that it was given to.
  if (!deviceToken || memberNumber() !== updatedUUID) return;
  yield* put(BaseActions.setDeviceToken(deviceToken));
  yield* updateDeviceToken();
});

/** Says where push messages for this device go, and whether the customer wants any. */
export const updateDeviceToken = quietly(function* () {
  const { deviceToken, fcmToken, cmsNotificationEnable = true } = base();
  if (!deviceToken) return;
  const body = { tokenType: 'gcm', pushToken: fcmToken, receive: cmsNotificationEnable } as const;
  const headers = { ...getSessionTokenHeader(), 'x-session-token': deviceToken };
  yield* call(() => AppDeviceApi.updateDeviceToken(body, headers));
});

export const workers = {
  getUserAllInfo,
  getProfile,
  getTempCustomerProfile,
  setInsider,
  registerDevice,
  updateDeviceToken,
} satisfies Workers<typeof BaseActions>;
