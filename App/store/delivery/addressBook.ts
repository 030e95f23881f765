import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { ifStillOnScreen, NavigationService } from '@/navigation/NavigationService';
import type { Address } from '@/services/account/records';
import { UserApi } from '@/services/account/UserApi';
import { CartApi } from '@/services/cart/CartApi';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import { commerceLanguage } from '@/services/http/language';
import type { ApiError } from '@/services/http/options';
import { getRecipientInformation } from '@/utils/cart/addresses';
import { DeliveryModeType, isCC } from '@/utils/cart/modes';
import { createLatestGuard } from '@/utils/createLatestGuard';
import AccountActions, { type AddressRefresh } from '../account/slice';
import { ignoringErrors } from '../base/ignoringErrors';
import { showFailure } from '../base/showFailure';
import { userId, UserType } from '../base/slice';
import { ensureCart } from '../cart/changing/changes';
import { getCart } from '../cart/loading/loading';
import { reloadCart } from '../cart/loading/refresh';
import { currentCartId, getCurrentCart } from '../cart/selectors';
import CartActions from '../cart/slice';
import { runWithCallbacks, withBlockingLoader, toUserFacingError } from '../outcomes';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';

type Action<Name extends keyof typeof AccountActions> = Omit<ReturnType<(typeof AccountActions)[Name]>, 'type'>;

const requests = createLatestGuard();
const locale = () => ({ lang: commerceLanguage(), curr: 'HKD' });
const addressBook = ({ account }: RootState) => account.addressList ?? [];
const hasLoaded = ({ cart }: RootState) => cart.answeredEntries !== undefined;

/** Sets the member's default address for a delivery whose address was deleted. */
function* refreshDeliveryAddress() {
  // A cart that has not loaded yet may be for pick-up.
  if (!(yield* ignoringErrors(ensureCart)())) return;
  // After a change of language, its address is unknown until it has loaded again.
  if (!(yield* select(hasLoaded))) yield* ignoringErrors(reloadCart)();
  if (!(yield* select(hasLoaded))) return;
  const cart = yield* select(getCurrentCart);
  // The recipient of a pick-up order is not in the address book.
  if (isCC(cart)) return;
  const addresses = yield* select(addressBook);
  if (addresses.some(({ id }) => id && id === cart.deliveryAddress?.id)) return;
  const usual = addresses.find(({ isDefaultShippingAddress }) => isDefaultShippingAddress);
  if (usual) yield* put(CartActions.setUsualAddress(usual));
}

function* refreshBillingAddress() {
  const addresses = yield* select(addressBook);
  const { billingAddress } = yield* select(({ cart }: RootState) => cart);
  const address = addresses.find(({ id, defaultAddress }) =>
    billingAddress ? id === billingAddress.id : defaultAddress,
  );
  if (address) yield* put(CartActions.setBillingAddress(address));
}

/** While no addresses have loaded, marks them as loading (undefined) or failed (null). */
function* markAddresses(state?: null) {
  const { addressList } = yield* select(({ account }: RootState) => account);
  if (!addressList && addressList !== state) yield* put(AccountActions.setAddressList(state));
}

/** Loads the member's addresses, the default one first. */
function* loadAddresses({ updateDeliveryAddress, updateBillingAddress, updateDefault }: AddressRefresh) {
  const user = yield* select(userId);
  if (user !== UserType.current) return undefined;
  const isNewest = requests.start('addresses');
  yield* markAddresses();
  let addresses: readonly Address[];
  try {
    ({ addresses = [] } = (yield* call(UserApi.getAddressList, user)).data);
  } catch (error) {
    if (isNewest()) yield* markAddresses(null);
    throw error;
  }
  const first = addresses.find(({ defaultAddress }) => defaultAddress);
  const list = first ? [first, ...addresses.filter((one) => one !== first)] : addresses;
  if (isNewest()) {
    yield* put(AccountActions.setHasDefaultAddress(Boolean(first)));
    yield* put(AccountActions.setAddressList(list));
  }
  if (updateDeliveryAddress && updateDefault) yield* refreshDeliveryAddress();
  if (updateBillingAddress) yield* refreshBillingAddress();
  return list;
}
/** Reloads the address book after a change, which is complete even if the reload fails. */
const reloadAddresses = ignoringErrors(loadAddresses);

const getAddressList = ignoringErrors(function* ({ onSuccess, onFailure, ...refresh }: Action<'getAddressList'>) {
  let list: readonly Address[] | undefined;
  try {
    list = yield* loadAddresses(refresh);
  } catch (error) {
    onFailure?.(error);
    throw error;
  }
  if (list) onSuccess?.(list);
});

/** Makes a change under the loading overlay. If it fails, the member sees a message, and nothing changes. */
const saveWithLoader = <Answer>(work: SagaGenerator<Answer>) =>
  ignoringErrors(function* () {
    try {
      return yield* withBlockingLoader(work);
    } catch (error) {
      showFailure(toUserFacingError(error));
      throw error;
    }
  })();

/** Screens that handle the next step themselves once an address has been saved. */
const SCREENS_WITH_NEXT_STEP = [
  'Checkout',
  'Cart',
  'addAddress',
  'Tab',
  'ExpressIntroScreen',
  'CART_PAGE_HEADER',
  'CART_PAGE_TIMESLOT',
  'CART_PAGE_FOOTER',
  'homePage',
];

/** The fields that distinguish one address from another. */
const TELLING = [
  'addressBookName',
  'firstName',
  'lastName',
  'mobileNumber',
  'district',
  'streetName',
  'addressLine1',
  'addressLine2',
  'floor',
  'unitNumber',
] as const;

const isSameAddress = (one: Address, other: Address) => TELLING.every((key) => (one[key] ?? '') === (other[key] ?? ''));

function* findInBook(form: Address) {
  const book = yield* loadAddresses({});
  return book?.find((one) => isSameAddress(one, form));
}

/** After a lost answer, the address that the member submits again may already be saved. */
let isOutcomeUnknown = false;

function* saveOnce(addressForm: Address) {
  let savedAddress = isOutcomeUnknown ? yield* findInBook(addressForm) : undefined;
  try {
    savedAddress ??= (yield* call(UserApi.addAddress, { addressForm, ...locale() })).data;
    // An empty answer may confirm it, but the next step needs the address.
    if (!savedAddress.id) throw { message: '' };
  } catch (error) {
    if (isRefusal(error as ApiError)) throw error;
    isOutcomeUnknown = true;
    savedAddress = yield* ignoringErrors(findInBook)(addressForm);
    if (!savedAddress) throw error;
  }
  isOutcomeUnknown = false;
  return savedAddress;
}

function* addAddress({ param, onSuccess }: Action<'addAddress'>) {
  const { addressForm, emptyAddress, isExpressDelivery = false, comeFrom = '' } = param;
  const goBackIfHere = ifStillOnScreen(NavigationService.goBack);
  const addAndReload = function* () {
    const savedAddress = yield* saveOnce(addressForm);
    yield* reloadAddresses({
      updateDeliveryAddress: emptyAddress && !isExpressDelivery,
      updateBillingAddress: !emptyAddress || !isExpressDelivery,
      updateDefault: emptyAddress,
    });
    // The reload may have failed, or not include it yet. With an empty list, the checkout would ask for an address.
    const { addressList } = yield* select(({ account }: RootState) => account);
    if (addressList?.every(({ id }) => id !== savedAddress.id))
      yield* put(AccountActions.setAddressList([...addressList, savedAddress]));
    return savedAddress;
  };
  const address = yield* saveWithLoader(addAndReload());
  if (!address) return;
  UxcamEvents.newAddressEvent(isExpressDelivery);
  const { itemCache } = yield* select(({ cart }: RootState) => cart);
  if (itemCache.itemCode || SCREENS_WITH_NEXT_STEP.includes(comeFrom)) onSuccess?.(address);
  else goBackIfHere();
}

/** The fields that the platform accepts when an address is changed. */
const CHANGEABLE_FIELDS = [
  'lastName',
  'firstName',
  'district',
  'addressLine1',
  'addressLine2',
  'area',
  'mobileNumber',
  'mobileNumberCountryCode',
  'titleCode',
  'defaultAddress',
  'billingAddress',
  'shippingAddress',
  'addressBookName',
  'streetName',
  'floor',
  'unitNumber',
];

interface Change extends Pick<Action<'updateAddress'>, 'redirect' | 'onSuccess'> {
  comeFrom?: string;
  send: () => Promise<unknown>;
}
function* changeAddress({ send, comeFrom, redirect, onSuccess }: Change) {
  const goBackIfHere = ifStillOnScreen(NavigationService.goBack);
  const changeAndReload = function* () {
    yield* call(send);
    yield* reloadAddresses({ updateBillingAddress: true });
    // The next step depends on whether the cart goes to this address.
    yield* ignoringErrors(ensureCart)();
    return true;
  };
  if (!(yield* saveWithLoader(changeAndReload()))) return;
  yield* put(CartActions.getCart());
  if (!redirect) onSuccess?.();
  else if (comeFrom !== 'editAddress') goBackIfHere();
}

/**
 * Sets a corrected address again if the member's express cart has it. The platform chooses the store that sends the order
 * only when the address is set.
 */
async function updateExpressCart(addressId: string) {
  const { carts } = await CartApi.getLatestCart(UserType.current, { fields: 'FULL', cartUsages: 'EXPRESS' });
  const cart = carts.find(({ cartUsage }) => cartUsage === 'EXPRESS');
  if (!cart?.code || cart.deliveryAddress?.id !== addressId) return;
  await CartApi.setDeliveryAddress(UserType.current, cart.code, addressId);
  await CartApi.setDeliveryMode(UserType.current, cart.code, { deliveryModeId: DeliveryModeType.HDE });
}

function* updateAddress({ param, ...rest }: Action<'updateAddress'>) {
  const { id, addressForm, comeFrom } = param;
  const address: typeof addressForm = { ...addressForm, area: addressForm.area || addressForm.region };
  const changes = Object.fromEntries(CHANGEABLE_FIELDS.flatMap((key) => (key in address ? [[key, address[key]]] : [])));
  const user = yield* select(userId);
  const isUnchanged = (yield* select(addressBook)).some((one) => one.id === id && isSameAddress(one, address));
  const send = async () => {
    await UserApi.updateAddress(id, user, changes, locale());
    if (isUnchanged) return;
    // If this fails, the address is saved all the same. The express shop says if it does not deliver there.
    await updateExpressCart(id).catch(() => undefined);
  };
  yield* changeAddress({ ...rest, comeFrom, send });
}

function* setDefaultAddress({ param: { id, comeFrom }, ...rest }: Action<'setDefaultAddress'>) {
  const user = yield* select(userId);
  yield* changeAddress({ ...rest, comeFrom, send: () => UserApi.setDefaultAddress(id, user) });
}

function* removeAddress({ param }: Action<'removeAddress'>) {
  const user = yield* select(userId);
  const removeAndReload = function* () {
    let failure: unknown;
    try {
      yield* call(UserApi.deleteAddress, param, user);
    } catch (error) {
      failure = error;
    }
    // The address may be gone all the same: if only the answer was lost, or if another phone has deleted it.
    const book = yield* reloadAddresses({
      updateDeliveryAddress: true,
      updateBillingAddress: true,
      updateDefault: true,
    });
    if (failure && (!book || book.some(({ id }) => id === param.id))) throw failure;
    yield* put(CartActions.getCart());
  };
  yield* saveWithLoader(removeAndReload());
}

/** Sets the person who picks up the order, whom the platform stores like an address. */
function* setRecipient(info: Action<'createClickAndCollectInfo'>['info']) {
  const state = yield* select((all: RootState) => all);
  const user = userId(state);
  const recipient = yield* call(UserApi.createClickAndCollectInfo, user, {
    id: '',
    ...info,
    shippingAddress: 'true',
    visibleInAddressBook: 'false',
  });
  // Shoppers who went back meanwhile may have chosen home delivery, whose address the recipient would replace.
  if (recipient.id && isCC(yield* select(getCurrentCart))) {
    yield* call(CartApi.setDeliveryAddress, user, currentCartId(state) ?? '', recipient.id);
    yield* put(AccountActions.setCNCRecipientInfo(recipient));
  }
  return recipient;
}

const createClickAndCollectInfo = ignoringErrors(function* ({ info, onSuccess }: Action<'createClickAndCollectInfo'>) {
  const recipient = yield* withBlockingLoader(setRecipient(info));
  onSuccess?.(recipient);
});

let entering: Promise<unknown> = Promise.resolve();
/** Call this while a recipient that the shopper has entered is being saved: the usual one must not replace it. */
export const holdBackUsualRecipient = (saving: Promise<unknown>) => {
  entering = saving.catch(() => undefined);
};

function* setPreferenceDeliveryAddress({ onSuccess, onFailure }: Action<'setPreferenceDeliveryAddress'>) {
  const storeRecipient = function* (): SagaGenerator<void> {
    yield* call(() => entering);
    const cart = yield* select(getCurrentCart);
    // A failure does no harm: the checkout shows who picks up the order, and asks for missing details. The recipient of
    // an earlier order must not be shown for this one.
    const recipientAddress = cart.deliveryAddress ?? undefined;
    yield* put(AccountActions.setCNCRecipientInfo(recipientAddress));
    // A copy of this recipient would lack what only the form asks for, such as another number to call.
    if (String(recipientAddress?.visibleInAddressBook) === 'false' && recipientAddress?.mobileNumber) return;
    const usual = getRecipientInformation(cart);
    // Otherwise, one lost answer would make the shopper fill in a form before they can order.
    if (!(yield* ignoringErrors(setRecipient)(usual))) yield* ignoringErrors(setRecipient)(usual);
    // The overlay stays until the cart has the new recipient: the checkout rejects orders of a cart that has changed.
    yield* getCart();
  };
  yield* runWithCallbacks({ onSuccess, onFailure }, withBlockingLoader(storeRecipient()));
}

const validateExpressAddress = ({ param, onSuccess, onFailure }: Action<'validateExpressAddress'>) =>
  runWithCallbacks({ onSuccess: () => onSuccess?.(), onFailure }, call(UserApi.validateAddress, param));

function* toggleAddressUpdateBanner({ payload }: Action<'toggleAddressUpdateBanner'>) {
  yield* put(
    payload.currentPage === 'AddressBook'
      ? AccountActions.setShowMessageBannerAtAddressBook(payload)
      : AccountActions.setShowMessageBannerAtDeliverySelector(payload),
  );
}

export const workers = {
  getAddressList,
  addAddress,
  updateAddress,
  setDefaultAddress,
  removeAddress,
  createClickAndCollectInfo,
  setPreferenceDeliveryAddress,
  validateExpressAddress,
  toggleAddressUpdateBanner,
} satisfies Workers<typeof AccountActions>;
