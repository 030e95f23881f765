import { defineActions, storing } from '../defineActions';

export const INITIAL_STATE = {
  /** How long (s) the last visit to the payment page took. */
  checkoutTime: 0,
};

const setters = { checkoutTime: (checkoutTime: number) => ({ checkoutTime }) };

const { creators, types, reducerOf } = defineActions(setters);
export default creators;
export const CheckoutTypes = types;

export const reducer = reducerOf(INITIAL_STATE, storing(setters));
