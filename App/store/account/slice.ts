import type { InboxTrackingType } from '@/services/account/InboxApi';
import type {
  Address,
  EstampCampaign,
  EstampCampaigns,
  InboxMessage,
  OtpAction,
  OtpToken,
  OtpTokenRequest,
  PersonalizedData,
  SavedCardRecord,
} from '@/services/account/records';
import type { FieldOptions } from '@/services/base/records';
import { defineActions, resetExcept, mergeHandlers } from '../defineActions';

/** Asks the member to check addresses that the shop has changed. */
export interface AddressBanner {
  currentPage: 'AddressBook' | 'Delivery';
  status: boolean;
  tempClose: boolean;
}

/** How much of the inbox has been loaded. */
interface InboxPageInfo {
  page: number;
  size: number;
  pageNo: number;
  pageSize: number;
  totalCount: number;
}

/** What else a reload of the address book updates in the cart. */
export interface AddressRefresh {
  updateDeliveryAddress?: boolean;
  updateBillingAddress?: boolean;
  /** The default address may replace one that no longer exists. */
  updateDefault?: boolean;
}

export interface AccountState {
  /** App start has set up the tokens and the cart. */
  isAccountInit?: boolean;
  isSsoLoginInProgress?: boolean;

  hasDefaultAddress?: boolean;
  /** Null if the addresses could not be loaded. */
  addressList?: readonly Address[] | null;
  /** The person who collects the order. */
  CNCRecipientInfo?: Address;
  addressBookMessageBanner?: AddressBanner;
  deliverySelectorMessageBanner?: AddressBanner;
  /** The titles for addressing members, such as "Ms". */
  userTitleFieldOptions?: FieldOptions['fieldOptions'];
  /** The order whose status is shown on the account tab. */
  notifyOrder?: { orderNo?: string; status?: string | number };

  /** The member's saved cards, with masked numbers. */
  creditCardList?: readonly SavedCardRecord[];
  fetchingCreditCard?: boolean;
  removeCardLoading?: boolean;

  /** The number of unread messages. */
  unreadCount?: number;
  inboxList?: readonly InboxMessage[];
  inboxPageInfo?: InboxPageInfo;
  fetchingInbox?: boolean;

  personalizedData?: PersonalizedData;
  eStampList?: EstampCampaigns;
  eStampDetail?: EstampCampaign;
}

const setters = {
  setAccountInitFinished: () => ({ isAccountInit: true }),
  setIsSsoLoginInProgress: (isSsoLoginInProgress: boolean) => ({ isSsoLoginInProgress }),

  setHasDefaultAddress: (hasDefaultAddress: boolean) => ({ hasDefaultAddress }),
  setAddressList: (addressList?: readonly Address[] | null) => ({ addressList }),
  setCNCRecipientInfo: (CNCRecipientInfo?: Address) => ({ CNCRecipientInfo }),
  setShowMessageBannerAtAddressBook: (addressBookMessageBanner: AddressBanner) => ({ addressBookMessageBanner }),
  setShowMessageBannerAtDeliverySelector: (deliverySelectorMessageBanner: AddressBanner) => ({
    deliverySelectorMessageBanner,
  }),
  setNotifyOrder: (notifyOrder?: AccountState['notifyOrder']) => ({ notifyOrder }),
  setUserTitleFieldOptions: (userTitleFieldOptions: FieldOptions['fieldOptions'] = []) => ({ userTitleFieldOptions }),

  setCreditCardList: (creditCardList?: readonly SavedCardRecord[]) => ({ creditCardList, fetchingCreditCard: false }),
  changeFetchingCreditCard: (fetchingCreditCard: boolean) => ({ fetchingCreditCard }),
  setRemoveCardLoading: (removeCardLoading: boolean) => ({ removeCardLoading }),

  getUserUnreadCountSuccess: (unreadCount: number) => ({ unreadCount }),
  setFetchingInbox: (fetchingInbox: boolean) => ({ fetchingInbox }),

  getPersonalizedDataSuccess: (personalizedData: PersonalizedData) => ({ personalizedData }),
  getEstampListSuccess: (eStampList: EstampCampaigns) => ({ eStampList }),
  getEstampDetailSuccess: (eStampDetail: EstampCampaign) => ({ eStampDetail }),
} satisfies Record<string, (...args: never[]) => Partial<AccountState>>;

interface AddressChange {
  id: string;
  comeFrom?: string;
}
type Callback = () => void;

const { creators, reducerOf } = defineActions({
  ...setters,
  resetAccount: () => ({}),

  /** Moves a default mark to the address with this ID. `defaultType` is the field that holds the mark. */
  updateDefaultAddress: (defaultType: string, value: string, id: number | string) => ({ defaultType, value, id }),
  changeDefaultCreditCardSuccess: (id: number | string) => ({ id }),
  removeCreditSuccess: (id: string) => ({ id }),
  /** With `refresh` the list replaces the previous one; otherwise it is appended. */
  setInboxList: (list: readonly InboxMessage[], page: InboxPageInfo, refresh?: boolean) => ({ list, page, refresh }),
  readInboxSuccess: (id: InboxMessage['id']) => ({ id }),
  removeInboxSuccess: (id: InboxMessage['id']) => ({ id }),

  // The actions below start the workers of the same names.
  getAddressList: (
    refresh: AddressRefresh = {},
    onSuccess?: (list: readonly Address[]) => void,
    onFailure?: (error: unknown) => void,
  ) => ({
    ...refresh,
    onSuccess,
    onFailure,
  }),
  addAddress: (
    param: { addressForm: Address; emptyAddress?: boolean; isExpressDelivery?: boolean; comeFrom?: string },
    onSuccess?: (address: Address) => void,
  ) => ({ param, onSuccess }),
  /** With `redirect` the screen closes after the change, and `onSuccess` is not called. */
  updateAddress: (param: AddressChange & { addressForm: Address }, redirect = true, onSuccess?: Callback) => ({
    param,
    redirect,
    onSuccess,
  }),
  setDefaultAddress: (param: AddressChange, redirect = true, onSuccess?: Callback) => ({ param, redirect, onSuccess }),
  removeAddress: (param: { id: string }) => ({ param }),
  createClickAndCollectInfo: (info: object, onSuccess?: (recipient: Address) => void) => ({ info, onSuccess }),
  setPreferenceDeliveryAddress: (onSuccess?: Callback, onFailure?: (error: unknown) => void) => ({
    onSuccess,
    onFailure,
  }),
  /** Checks whether express delivery is available at this address. If not, `onFailure` gets the reason's code. */
  validateExpressAddress: (
    param: { addressId?: number | string; type: 'HOME_EXPRESS' },
    onSuccess?: Callback,
    onFailure?: (code: string) => void,
  ) => ({ param, onSuccess, onFailure }),
  toggleAddressUpdateBanner: (payload: AddressBanner) => ({ payload }),
  getUserTitleFieldOptions: () => ({}),

  getCreditCardList: () => ({}),
  changeDefaultCreditCard: (param: { cardId: string }) => ({ param }),
  removeCredit: (param: string) => ({ param }),

  /** Reports whether push messages were received, tapped or opened. */
  postInboxTracking: (msgIds: readonly string[], status: InboxTrackingType, batchKey?: string) => ({
    msgIds,
    status,
    batchKey,
  }),
  getInboxList: (param: { page?: number }, refresh?: boolean) => ({ param, refresh }),
  getUserUnreadCount: () => ({}),
  readInbox: (item: InboxMessage) => ({ item }),
  removeInbox: (param: InboxMessage) => ({ param }),

  /** With `isSilent`, a failure isn't shown to the shopper. */
  getMemberPointBalance: (isSilent = false) => ({ isSilent }),
  updateProfile: (param: object) => ({ param }),
  getPersonalizedData: (callBack?: (data: unknown) => void) => ({ callBack }),
  getEstampList: () => ({}),
  getEstampDetail: (code: string) => ({ code }),

  /** Sends a one-time code. `getOTPSuccess` gets the token needed to verify it. */
  requestOtpToken: (
    action: OtpAction,
    requestType: OtpTokenRequest['type'],
    target: string,
    getOTPSuccess?: (token: OtpToken) => void,
    getOTPError?: (error: unknown) => void,
    countryCode?: string,
    formId?: string,
  ) => ({ action, requestType, target, getOTPSuccess, getOTPError, countryCode, formId }),
});
export default creators;

export const INITIAL_STATE: AccountState = {};

const forgetMember = resetExcept(INITIAL_STATE, 'isAccountInit', 'isSsoLoginInProgress', 'userTitleFieldOptions');

/** Merges `values` into the first matching entry of a list. */
function withFirst<T extends object>(list: readonly T[], isMeant: (one: T) => boolean, values: Partial<T>) {
  const at = list.findIndex(isMeant);
  return at < 0 ? list : list.with(at, { ...(list[at] as T), ...values });
}

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  MEMBER_LEFT: forgetMember,
  RESET_ACCOUNT: forgetMember,

  UPDATE_DEFAULT_ADDRESS: (state, { defaultType, value, id }) => {
    const without = withFirst(state.addressList ?? [], (one) => one[defaultType] === 'Y', { [defaultType]: 'N' });
    const addressList = withFirst(without, ({ addressId }) => Number(addressId) === Number(id), {
      [defaultType]: value,
    });
    return { ...state, addressList };
  },
  CHANGE_DEFAULT_CREDIT_CARD_SUCCESS: (state, { id }) => {
    const cardsWithoutDefault = withFirst(state.creditCardList ?? [], (card) => card.defaultPayment === true, {
      defaultPayment: false,
    });
    return {
      ...state,
      creditCardList: withFirst(cardsWithoutDefault, (card) => Number(card.id) === Number(id), {
        defaultPayment: true,
      }),
    };
  },
  REMOVE_CREDIT_SUCCESS: (state, { id }) => ({
    ...state,
    creditCardList: state.creditCardList?.filter((card) => card.id !== id),
  }),

  SET_INBOX_LIST: (state, { list, page, refresh }) => {
    const previous = refresh ? [] : (state.inboxList ?? []);
    // A message that has moved to the next page meanwhile arrives twice.
    const byId = new Map([...previous, ...list].map((message) => [message.id, message]));
    return { ...state, inboxList: [...byId.values()], inboxPageInfo: page };
  },
  READ_INBOX_SUCCESS: (state, { id }) => ({
    ...state,
    inboxList: withFirst(state.inboxList ?? [], (one) => one.id === id, { status: 'read' }),
  }),
  REMOVE_INBOX_SUCCESS: (state, { id }) => ({ ...state, inboxList: state.inboxList?.filter((one) => one.id !== id) }),
});
