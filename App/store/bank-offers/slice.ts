import type { CrmAccountBalance, CustomerGroups, VopOtpToken } from '@/services/bank-offers/VopApi';
import { defineActions, mergeHandlers } from '../defineActions';

export interface VopState {
  /** Where the shopper started to enrol a card for the bank's card offer. */
  vopComeFrom: { page?: string; porductCode?: string };
  /** The member is enrolled for that offer. */
  isEnrolled: boolean;
  isStaff: boolean;
  /** The customer groups that determine both of the above. */
  setCustomerGroups?: CustomerGroups;
  /** The last request for a one-time code. */
  otpRequest: VopOtpToken;
  /** The order is to be paid with the enrolled card. */
  selectedEnrolledCard: boolean;
  /** The shopper has chosen how to pay for an addition to an order, which is otherwise paid like the order itself. */
  selectedByOtherMethod: boolean;
}
export const INITIAL_STATE: VopState = {
  vopComeFrom: {},
  isEnrolled: false,
  isStaff: false,
  otpRequest: {},
  selectedEnrolledCard: false,
  selectedByOtherMethod: false,
};

const setters = {
  setVopComeFrom: (vopComeFrom: VopState['vopComeFrom']) => ({ vopComeFrom }),
  setOtpRequestSuccess: (otpRequest: VopOtpToken) => ({ otpRequest }),
  setEnrolled: (isEnrolled: boolean) => ({ isEnrolled }),
  setIsStaff: (isStaff: boolean) => ({ isStaff }),
  setCustomerGroups: (setCustomerGroups: CustomerGroups) => ({ setCustomerGroups }),
  setSelectedEnrolledCard: (selectedEnrolledCard: boolean) => ({ selectedEnrolledCard }),
  setSelectedByOtherMethod: (selectedByOtherMethod: boolean) => ({ selectedByOtherMethod }),
} satisfies Record<string, (...args: never[]) => Partial<VopState>>;

type OnFailure = (error: unknown) => void;
const { creators, types, reducerOf } = defineActions({
  ...setters,
  getVOPCommunityURL: (param?: unknown, success?: (url: string) => void, failure?: OnFailure) => ({
    param,
    success,
    failure,
  }),
  requestVopOTP: (param?: { comeFrom?: string }, success?: (request: VopOtpToken) => void, failure?: OnFailure) => ({
    param,
    success,
    failure,
  }),
  /** The card network's IDs for the card and its owner. */
  updateCF: (param: { EUID?: string; UID?: string; CID?: string }, success?: () => void, failure?: OnFailure) => ({
    param,
    success,
    failure,
  }),
  /** `reset` is called after every answer, because the entered code is no longer valid. */
  checkVopOTP: (
    param: { passphrase: string; token?: string },
    success?: () => void,
    failure?: OnFailure,
    reset?: () => void,
  ) => ({ param, success, failure, reset }),
  checkCustomerGroups: (
    param?: { comeFrom?: string },
    success?: (groups: CustomerGroups) => void,
    failure?: OnFailure,
  ) => ({ param, success, failure }),
  getCrmAccountBalance: (
    param?: { comeFrom?: string; accountType?: string },
    success?: (balance: CrmAccountBalance) => void,
    failure?: OnFailure,
  ) => ({ param, success, failure }),
});
export default creators;
export const VopTypes = types;

export const reducer = reducerOf(INITIAL_STATE, mergeHandlers(setters));
