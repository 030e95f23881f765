import type { InboxTrackingType } from '@/services/account/InboxApi';
import type { Address, PersonalizedData, SavedCardRecord } from '@/services/account/records';
import type { FieldOptions } from '@/services/base/records';
import { defineActions, keeping, storing } from '../defineActions';

export interface AddressBanner {
  currentPage: 'AddressBook' | 'Delivery';
  status: boolean;
  tempClose?: boolean;
}
/** What a reload of the address book sets right in the cart as well. */
export interface AddressRefresh {
  updateDeliveryAddress?: boolean;
  updateBillingAddress?: boolean;
  /** The usual address may take the place of one that is gone. */
  updateDefault?: boolean;
}
type Failed = (errorCode: string) => void;

export interface AccountState {
  /** The start-up chain has finished with the account. */
  isAccountInit?: boolean;
  isSsoLoginInProgress?: boolean;
  hasDefaultAddress?: boolean;
  addressList?: readonly Address[] | null;
  /** Who collects the member's orders. */
  CNCRecipientInfo?: Address;
  /** Whether the notes on checking one's addresses were closed, for each page that has one. */
  addressBookMessageBanner?: AddressBanner;
  deliverySelectorMessageBanner?: AddressBanner;
  /** Messages that wait to be read. */
  unreadCount?: number;
  personalizedData?: PersonalizedData;
  /** Cards that the member has saved, each with a masked number. */
  creditCardList?: readonly SavedCardRecord[];
  fetchingCreditCard?: boolean;
  /** How the shop addresses people. */
  userTitleFieldOptions?: FieldOptions['fieldOptions'];
}

const setters = {
  setAccountInitFinished: () => ({ isAccountInit: true }),
  setIsSsoLoginInProgress: (isSsoLoginInProgress: boolean) => ({ isSsoLoginInProgress }),
  setHasDefaultAddress: (hasDefaultAddress: boolean) => ({ hasDefaultAddress }),
  getUserUnreadCountSuccess: (unreadCount: number) => ({ unreadCount }),
  getPersonalizedDataSuccess: (personalizedData: PersonalizedData) => ({ personalizedData }),
  setUserTitleFieldOptions: (userTitleFieldOptions: FieldOptions['fieldOptions'] = []) => ({ userTitleFieldOptions }),
  setCreditCardList: (creditCardList?: readonly SavedCardRecord[]) => ({ creditCardList, fetchingCreditCard: false }),
  changeFetchingCreditCard: (fetchingCreditCard: boolean) => ({ fetchingCreditCard }),
  setAddressList: (addressList: readonly Address[] | null) => ({ addressList }),
  setCNCRecipientInfo: (CNCRecipientInfo?: Address) => ({ CNCRecipientInfo }),
  setShowMessageBannerAtAddressBook: (addressBookMessageBanner: AddressBanner) => ({ addressBookMessageBanner }),
  setShowMessageBannerAtDeliverySelector: (deliverySelectorMessageBanner: AddressBanner) => ({
    deliverySelectorMessageBanner,
  }),
} satisfies Record<string, (...args: never[]) => Partial<AccountState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  resetAccount: () => ({}),
  getUserTitleFieldOptions: () => ({}),
  /** Tells what became of push messages. */
  postInboxTracking: (msgIds: readonly string[], status: InboxTrackingType, batchKey?: string) => ({
    msgIds,
    status,
    batchKey,
  }),
  getMemberPointBalance: () => ({}),
  getCreditCardList: () => ({}),
  getPersonalizedData: (callBack?: (data: unknown) => void) => ({ callBack }),

  getAddressList: (refresh: AddressRefresh = {}, onSuccess?: (list: readonly Address[]) => void) => ({
    ...refresh,
    onSuccess,
  }),
  /** `onSuccess` is called where the caller knows what comes next; elsewhere the shopper is taken on. */
  addAddress: (
    param: {
      addressForm: Readonly<Record<string, unknown>>;
      emptyAddress?: boolean;
      isExpressDelivery?: boolean;
      comeFrom?: string;
    },
    onSuccess?: (address: Address) => void,
  ) => ({ param, onSuccess }),
  /** Goes back to the screen before; without `redirect` it stays, and calls `onSuccess`. */
  updateAddress: (
    param: { id: string; addressForm: Readonly<Record<string, unknown>>; comeFrom?: string },
    redirect = true,
    onSuccess?: () => void,
  ) => ({ param, redirect, onSuccess }),
  setDefaultAddress: (param: { id?: string; comeFrom?: string }, redirect = true, onSuccess?: () => void) => ({
    param,
    redirect,
    onSuccess,
  }),
  removeAddress: (param: { id?: string } = {}) => ({ param }),
  validateExpressAddress: (
    param: { addressId?: string; type: 'HOME_EXPRESS' },
    onSuccess?: () => void,
    onFailure?: Failed,
  ) => ({ param, onSuccess, onFailure }),
  toggleAddressUpdateBanner: (payload: AddressBanner) => ({ payload }),
  createClickAndCollectInfo: (info: Readonly<Record<string, unknown>>, onSuccess?: (recipient: Address) => void) => ({
    info,
    onSuccess,
  }),
  /** Has the cart collected by the person that it names, or else by the member. */
  setPreferenceDeliveryAddress: (
    deliveryMode?: string,
    onSuccess?: () => void,
    onFailure?: (error: unknown) => void,
  ) => ({
    deliveryMode,
    onSuccess,
    onFailure,
  }),
});
export default creators;
export const AccountTypes = types;

export const INITIAL_STATE: AccountState = {};

const forgetMember = keeping(INITIAL_STATE, 'isAccountInit', 'isSsoLoginInProgress', 'userTitleFieldOptions');

export const reducer = reducerOf(INITIAL_STATE, {
  ...storing(setters),
  MEMBER_LEFT: forgetMember,
  RESET_ACCOUNT: forgetMember,
});
