import type { InboxTrackingType } from '@/services/account/InboxApi';
import type { Address, PersonalizedData } from '@/services/account/records';
import { defineActions, storing } from '../defineActions';

export interface AccountState {
  /** The start-up chain has finished with the account. */
  isAccountInit?: boolean;
  isSsoLoginInProgress?: boolean;
  hasDefaultAddress?: boolean;
  addressList?: readonly Address[] | null;
  /** Messages that wait to be read. */
  unreadCount?: number;
  personalizedData?: PersonalizedData;
}

const setters = {
  setAccountInitFinished: () => ({ isAccountInit: true }),
  setIsSsoLoginInProgress: (isSsoLoginInProgress: boolean) => ({ isSsoLoginInProgress }),
  setHasDefaultAddress: (hasDefaultAddress: boolean) => ({ hasDefaultAddress }),
  getUserUnreadCountSuccess: (unreadCount: number) => ({ unreadCount }),
  getPersonalizedDataSuccess: (personalizedData: PersonalizedData) => ({ personalizedData }),
  setAddressList: (addressList: readonly Address[] | null) => ({ addressList }),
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
  getPersonalizedData: (callBack?: (data: unknown) => void) => ({ callBack }),
  getAddressList: (onSuccess?: (list: readonly Address[]) => void) => ({ onSuccess }),
});
export default creators;
export const AccountTypes = types;

export const INITIAL_STATE: AccountState = {};

export const reducer = reducerOf(INITIAL_STATE, {
  ...storing(setters),
  // What is known of this run of the app outlives the member.
  RESET_ACCOUNT: (state) => ({
    ...INITIAL_STATE,
    isAccountInit: state.isAccountInit,
    isSsoLoginInProgress: state.isSsoLoginInProgress,
  }),
});
