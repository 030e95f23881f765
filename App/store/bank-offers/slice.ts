import type { CustomerGroups } from '@/services/bank-offers/VopApi';
import { defineActions, storing } from '../defineActions';

export interface VopState {
  /** Where the shopper began to sign up for the bank's card offer. */
  vopComeFrom: { page?: string };
  /** The member has signed up for it. */
  isEnrolled: boolean;
  isStaff: boolean;
  /** What both were read from. */
  setCustomerGroups?: CustomerGroups;
}
export const INITIAL_STATE: VopState = { vopComeFrom: {}, isEnrolled: false, isStaff: false };

const setters = {
  setVopComeFrom: (vopComeFrom: VopState['vopComeFrom']) => ({ vopComeFrom }),
  setEnrolled: (isEnrolled: boolean) => ({ isEnrolled }),
  setIsStaff: (isStaff: boolean) => ({ isStaff }),
  setCustomerGroups: (setCustomerGroups: CustomerGroups) => ({ setCustomerGroups }),
} satisfies Record<string, (...args: never[]) => Partial<VopState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  checkCustomerGroups: (
    param?: { comeFrom?: string },
    success?: (groups: CustomerGroups) => void,
    failure?: () => void,
  ) => ({
    param,
    success,
    failure,
  }),
});
export default creators;
export const VopTypes = types;

export const reducer = reducerOf(INITIAL_STATE, storing(setters));
