import { defineActions } from '../defineActions';

export interface RequestError {
  code?: string;
  msg?: string;
}

const { creators, types, reducerOf } = defineActions({
  addNotification: (error: Record<string, RequestError>) => ({ error }),
  removeNotification: (name?: string) => ({ name }),
});
export default creators;
export const NotificationTypes = types;

/** The last failure of each named request. */
export type NotificationState = Readonly<Record<string, RequestError | undefined>>;
export const INITIAL_STATE: NotificationState = {};

export const reducer = reducerOf(INITIAL_STATE, {
  ADD_NOTIFICATION: (state, { error }) => ({ ...state, ...error }),
  REMOVE_NOTIFICATION: (state, { name }) => (name ? { ...state, [name]: undefined } : state),
});
