import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import type { Address } from '@/services/account/records';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { CartApi } from '@/services/cart/CartApi';
import type { CartAddress } from '@/services/cart/records';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import { showFailure } from '@/store/base/showFailure';
import { userId } from '@/store/base/slice';
import { refreshCart } from '@/store/cart/loading/refreshCart';
import { currentCartId } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import { submitFormStep } from '@/store/forms/submitFormStep';
import { toUserFacingError } from '@/store/outcomes';

// The platform's path has this double slash.
const STEP =
  'forms/editUserProfileForm_m/steps/zuvar_mobileAccountCreateBillingAddressForm_Step_1//validateAndPrepareNextStep';

const formOf = (address: CartAddress) => ({
  defaultAddress: false,
  lmtLine1: address.lmtLine1,
  lmtLine2: address.lmtLine2,
  district: address.district,
  town: address.region,
  titleCode: address.titleCode,
  firstName: address.firstName,
  lastName: address.lastName,
  email: address.email,
  phone: address.phone,
  mobile: address.mobilePhone,
  addressBookName: address.addressBookName,
  billingAddress: 'true',
});

/** Sets the cart's billing address. Returns whether the choice is finished, because it was made or is not needed. */
export async function saveBillingAddress(address: CartAddress): Promise<boolean> {
  const state = AppStore.getState();
  const addressForm = formOf(address);
  try {
    await submitFormStep('POST', STEP, addressForm);
  } catch (error) {
    const code = getHybrisErrorCode(error as ApiError);
    const content = MessageCatalog.getMessage(code) || MessageCatalog.getErrorMessage(code, true);
    alertError({ content, error_code: code });
    return !state.account.hasDefaultAddress && !state.cart.currentCart.deliveryAddress;
  } finally {
    Loading.hidden();
  }
  try {
    const cart_id = currentCartId(state) ?? '';
    const answer = await CartApi.setBillingAddress({
      addressForm,
      userId: userId(state),
      cart_id,
      address_id: address.id,
    });
    if (!answer) throw { message: '' } satisfies ApiError;
  } catch (error) {
    showFailure(toUserFacingError(error));
    // The address may have been deleted on another phone, and must not be offered again.
    AppStore.dispatch(AccountActions.getAddressList());
    return false;
  }
  AppStore.dispatch(CartActions.setBillingAddress(address));
  return refreshCart();
}

/** How long (ms) the checkout waits for the member's addresses, and again until one of them is set. */
const TIMEOUT = 3000;
const loadAddresses = () =>
  dispatchAsync<readonly Address[]>((resolve) => {
    setTimeout(() => resolve([]), TIMEOUT);
    return AccountActions.getAddressList({}, resolve);
  });

/** Sets the default delivery address as the billing address if the cart has none. */
export async function ensureBillingAddress() {
  const savedAddresses = AppStore.getState().account.addressList;
  const loading = savedAddresses ?? loadAddresses();
  // After a reload, the cart has not loaded yet.
  if (!currentCartId(AppStore.getState())) await dispatchAsync((onFinally) => CartActions.getLatestCart({ onFinally }));
  if (AppStore.getState().cart.currentCart.paymentAddress) return;
  const defaultAddress = (await loading).find(({ isDefaultShippingAddress }) => isDefaultShippingAddress);
  const state = AppStore.getState();
  const cartId = currentCartId(state);
  if (!defaultAddress || !cartId) return;
  try {
    await CartApi.setBillingAddress({
      userId: userId(state),
      cart_id: cartId,
      address_id: defaultAddress.id,
      timeout: TIMEOUT,
    });
    AppStore.dispatch(CartActions.setBillingAddress(defaultAddress));
  } catch {
    // The order does not need one, and the next checkout tries again.
  }
}
