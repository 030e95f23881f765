import { alertError } from '@/components/popup/alerts';
import { Loading } from '@/components/loading/Loading';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { CartApi } from '@/services/cart/CartApi';
import type { CartAddress } from '@/services/cart/records';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import { userId } from '@/store/base/slice';
import { refreshCart } from '@/store/cart/loading/refreshCart';
import { currentCartId } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { sendStep } from '@/store/forms/sendStep';

// Both slashes are the platform's.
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

/** Has the bill of the cart go to an address. Says whether the choice is over, because it is made or there is none. */
export async function takeBillingAddress(address: CartAddress): Promise<boolean> {
  const state = AppStore.getState();
  const addressForm = formOf(address);
  try {
    await sendStep('POST', STEP, addressForm);
  } catch (error) {
    const code = (error as ApiError).data?.errors?.[0]?.msgCode ?? '';
    alertError({ content: MessageCatalog.getMessage(code), error_code: code });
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
    if (!answer) return false;
  } catch {
    return false;
  }
  AppStore.dispatch(CartActions.setBillingAddress(address));
  return refreshCart();
}
