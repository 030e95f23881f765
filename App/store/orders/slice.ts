import { defineActions } from '../defineActions';

export const INITIAL_STATE = {};

const { creators, types, reducerOf } = defineActions({ resetOrder: () => ({}) });
export default creators;
export const OrderTypes = types;

export const reducer = reducerOf(INITIAL_STATE, { RESET_ORDER: () => INITIAL_STATE });
