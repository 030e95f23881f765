import type { InboxTrackingType } from '@/services/account/InboxApi';
import type { Address, PersonalizedData } from '@/services/account/records';
import type { FieldOptions } from '@/services/base/records';
import { defineActions, keeping, storing } from '../defineActions';

export interface AccountState {
  /** The start-up chain has finished with the account. */
  isAccountInit?: boolean;
  isSsoLoginInProgress?: boolean;
  hasDefaultAddress?: boolean;
  addressList?: readonly Address[] | null;
  /** Messages that wait to be read. */
  unreadCount?: number;
  personalizedData?: PersonalizedData;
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

const forgetMember = keeping(INITIAL_STATE, 'isAccountInit', 'isSsoLoginInProgress', 'userTitleFieldOptions');

export const reducer = reducerOf(INITIAL_STATE, {
  ...storing(setters),
  MEMBER_LEFT: forgetMember,
  RESET_ACCOUNT: forgetMember,
});
