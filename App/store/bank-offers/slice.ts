import type { CrmAccountBalance, CustomerGroups, OtpRequest } from '@/services/bank-offers/VopApi';
import { defineActions, mergeHandlers } from '../defineActions';

export interface VopState {
  /** Where the shopper began to sign up for the bank's card offer. */
  vopComeFrom: { page?: string; porductCode?: string };
  /** The member has signed up for it. */
  isEnrolled: boolean;
  isStaff: boolean;
  /** The record that both were read from. */
  setCustomerGroups?: CustomerGroups;
  /** The code by text message that the member was sent last. */
  otpRequest: OtpRequest;
  /** The order is to be paid with the card that has been signed up. */
  selectedEnrolledCard: boolean;
  /** The shopper has chosen how to pay for what is added to an order, which is otherwise paid as the order was. */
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
  setOtpRequestSuccess: (otpRequest: OtpRequest) => ({ otpRequest }),
  setEnrolled: (isEnrolled: boolean) => ({ isEnrolled }),
  setIsStaff: (isStaff: boolean) => ({ isStaff }),
  setCustomerGroups: (setCustomerGroups: CustomerGroups) => ({ setCustomerGroups }),
  setSelectedEnrolledCard: (selectedEnrolledCard: boolean) => ({ selectedEnrolledCard }),
  setSelectedByOtherMethod: (selectedByOtherMethod: boolean) => ({ selectedByOtherMethod }),
} satisfies Record<string, (...args: never[]) => Partial<VopState>>;

type Failed = (error: unknown) => void;
const { creators, types, reducerOf } = defineActions({
  ...setters,
  getVOPCommunityURL: (param?: unknown, success?: (url: string) => void, failure?: Failed) => ({
    param,
    success,
    failure,
  }),
  requestVopOTP: (param?: { comeFrom?: string }, success?: (request: OtpRequest) => void, failure?: Failed) => ({
    param,
    success,
    failure,
  }),
  /** The card network's ids for the card and its owner. */
  updateCF: (param: { EUID?: string; UID?: string; CID?: string }, success?: () => void, failure?: Failed) => ({
    param,
    success,
    failure,
  }),
  /** `reset` follows every answer: what was typed counts no longer. */
  checkVopOTP: (
    param: { passphrase: string; token?: string },
    success?: () => void,
    failure?: Failed,
    reset?: () => void,
  ) => ({ param, success, failure, reset }),
  checkCustomerGroups: (
    param?: { comeFrom?: string },
    success?: (groups: CustomerGroups) => void,
    failure?: Failed,
  ) => ({ param, success, failure }),
  getCrmAccountBalance: (
    param?: { comeFrom?: string; accountType?: string },
    success?: (balance: CrmAccountBalance) => void,
    failure?: Failed,
  ) => ({ param, success, failure }),
});
export default creators;
export const VopTypes = types;

export const reducer = reducerOf(INITIAL_STATE, mergeHandlers(setters));
