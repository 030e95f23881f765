import type { Action } from '@reduxjs/toolkit';
import { defineActions } from '../defineActions';

const { creators, types, reducerOf } = defineActions({
  setAction: (action: Action) => ({ action }),
});
export default creators;
export const BaseTypes = types;

export interface BaseState {
  /** The last of the few actions that mark where the shopper is in a purchase. */
  routeactionTypeName?: Action;
}
export const INITIAL_STATE: BaseState = {};

export const reducer = reducerOf(INITIAL_STATE, {
  SET_ACTION: (state, { action }) => ({ ...state, routeactionTypeName: action }),
});
