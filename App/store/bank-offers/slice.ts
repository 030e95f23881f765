import { defineActions, storing } from '../defineActions';

export const INITIAL_STATE = {
  /** Where the shopper began to sign up for the bank's card offer. */
  vopComeFrom: {} as { page?: string },
};

const setters = { setVopComeFrom: (vopComeFrom: { page?: string }) => ({ vopComeFrom }) };

const { creators, types, reducerOf } = defineActions({
  ...setters,
  checkCustomerGroups: (param: { comeFrom?: string }, success?: (groups: unknown) => void, failure?: () => void) => ({
    param,
    success,
    failure,
  }),
});
export default creators;
export const VopTypes = types;

export const reducer = reducerOf(INITIAL_STATE, storing(setters));
