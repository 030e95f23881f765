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
import { defineActions, keeping, mergeHandlers } from '../defineActions';

/** Asks the member to look at addresses that the shop has rewritten. */
export interface AddressBanner {
  currentPage: 'AddressBook' | 'Delivery';
  status: boolean;
  tempClose: boolean;
}

/** Where the list of messages has got to. */
interface InboxPageInfo {
  page: number;
  size: number;
  pageNo: number;
  pageSize: number;
  totalCount: number;
}

/** How a reload of the address book corrects the cart too. */
export interface AddressRefresh {
  updateDeliveryAddress?: boolean;
  updateBillingAddress?: boolean;
  /** The usual address may take the place of one that is gone. */
  updateDefault?: boolean;
}

export interface AccountState {
  /** The start-up chain has finished with the account. */
  isAccountInit?: boolean;
  isSsoLoginInProgress?: boolean;

  hasDefaultAddress?: boolean;
  /** Null when they could not be loaded. */
  addressList?: readonly Address[] | null;
  /** The person who collects the order. */
  CNCRecipientInfo?: Address;
  addressBookMessageBanner?: AddressBanner;
  deliverySelectorMessageBanner?: AddressBanner;
  /** How the shop addresses people. */
  userTitleFieldOptions?: FieldOptions['fieldOptions'];
  /** An order whose progress the member is told about. */
  notifyOrder?: { orderNo?: string; status?: string | number };

  /** Cards that the member has saved, each with a masked number. */
  creditCardList?: readonly SavedCardRecord[];
  fetchingCreditCard?: boolean;
  removeCardLoading?: boolean;

  /** Messages that wait to be read. */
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
type Done = () => void;

const { creators, reducerOf } = defineActions({
  ...setters,
  resetAccount: () => ({}),

  /** Moves the mark of a default address, whose field is named, to the address with this number. */
  updateDefaultAddress: (defaultType: string, value: string, id: number | string) => ({ defaultType, value, id }),
  changeDefaultCreditCardSuccess: (id: number | string) => ({ id }),
  removeCreditSuccess: (id: string) => ({ id }),
  /** With `refresh` the list takes the place of the one before; otherwise it goes on with it. */
  setInboxList: (list: readonly InboxMessage[], page: InboxPageInfo, refresh?: boolean) => ({ list, page, refresh }),
  readInboxSuccess: (id: string) => ({ id }),
  removeInboxSuccess: (id: string) => ({ id }),

  // The others start the workers of the same names.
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
  /** With `redirect` the screen is left once the address is changed. */
  updateAddress: (param: AddressChange & { addressForm: Address }, redirect = true, onSuccess?: Done) => ({
    param,
    redirect,
    onSuccess,
  }),
  setDefaultAddress: (param: AddressChange, redirect = true, onSuccess?: Done) => ({ param, redirect, onSuccess }),
  removeAddress: (param: { id: string }) => ({ param }),
  createClickAndCollectInfo: (info: object, onSuccess?: (recipient: Address) => void) => ({ info, onSuccess }),
  setPreferenceDeliveryAddress: (onSuccess?: Done, onFailure?: (error: unknown) => void) => ({ onSuccess, onFailure }),
  /** Asks whether express delivery comes to this address; otherwise `onFailure` gets the reason's code. */
  validateExpressAddress: (
    param: { addressId?: number | string; type: 'HOME_EXPRESS' },
    onSuccess?: Done,
    onFailure?: (code: string) => void,
  ) => ({ param, onSuccess, onFailure }),
  toggleAddressUpdateBanner: (payload: AddressBanner) => ({ payload }),
  getUserTitleFieldOptions: () => ({}),

  getCreditCardList: () => ({}),
  changeDefaultCreditCard: (param: { cardId: string }) => ({ param }),
  removeCredit: (param: string) => ({ param }),

  /** Tells what became of push messages. */
  postInboxTracking: (msgIds: readonly string[], status: InboxTrackingType, batchKey?: string) => ({
    msgIds,
    status,
    batchKey,
  }),
  getInboxList: (param: { page?: number }, refresh?: boolean) => ({ param, refresh }),
  getUserUnreadCount: () => ({}),
  readInbox: (item: InboxMessage) => ({ item }),
  removeInbox: (param: InboxMessage) => ({ param }),

  getMemberPointBalance: () => ({}),
  updateProfile: (param: object) => ({ param }),
  getPersonalizedData: (callBack?: (data: unknown) => void) => ({ callBack }),
  getEstampList: () => ({}),
  getEstampDetail: (code: string) => ({ code }),

  /** Sends a one-time code. `getOTPSuccess` gets what a check of the code needs. */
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

const forgetMember = keeping(INITIAL_STATE, 'isAccountInit', 'isSsoLoginInProgress', 'userTitleFieldOptions');

/** A list in which the first entry that is meant has other values. */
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
    const without = withFirst(state.creditCardList ?? [], (card) => card.defaultPayment === true, {
      defaultPayment: false,
    });
    return {
      ...state,
      creditCardList: withFirst(without, (card) => Number(card.id) === Number(id), { defaultPayment: true }),
    };
  },
  REMOVE_CREDIT_SUCCESS: (state, { id }) => ({
    ...state,
    creditCardList: state.creditCardList?.filter((card) => card.id !== id),
  }),

  SET_INBOX_LIST: (state, { list, page, refresh }) => ({
    ...state,
    // A message that has moved to the next page meanwhile arrives twice.
    inboxList: [...new Map([...((!refresh && state.inboxList) || []), ...list].map((one) => [one.id, one])).values()],
    inboxPageInfo: page,
  }),
  READ_INBOX_SUCCESS: (state, { id }) => ({
    ...state,
    inboxList: withFirst(state.inboxList ?? [], (one) => one.id === id, { status: 'read' }),
  }),
  REMOVE_INBOX_SUCCESS: (state, { id }) => ({ ...state, inboxList: state.inboxList?.filter((one) => one.id !== id) }),
});
