import { defineActions } from '../defineActions';

export const INITIAL_STATE = {};

const { creators, types, reducerOf } = defineActions({
  checkCustomerGroups: (param: { comeFrom?: string }, success?: (groups: unknown) => void, failure?: () => void) => ({
    param,
    success,
    failure,
  }),
});
export default creators;
export const VopTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {});
