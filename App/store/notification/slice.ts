import { defineActions, resetExcept, mergeHandlers } from '../defineActions';

export interface RequestError {
  code?: string;
  msg?: string;
}

export interface NotificationState {
  /** The home page has loaded once since the app was started, so deep links can be followed. */
  homePageInit: boolean;
  /** A deep link that arrived too early and is waiting for the home page. */
  deeplink: string | null;
  /** The last error of each named request. */
  [request: string]: RequestError | boolean | string | null | undefined;
}

const setters = {
  setHomePageInit: (homePageInit: boolean) => ({ homePageInit }),
  setDeepLinkPath: (deeplink: string | null) => ({ deeplink }),
} satisfies Record<string, (...args: never[]) => Partial<NotificationState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  addNotification: (error: Record<string, RequestError>) => ({ error }),
  removeNotification: (name?: string) => ({ name }),
});
export default creators;
export const NotificationTypes = types;

export const INITIAL_STATE: NotificationState = { homePageInit: false, deeplink: null };

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  MEMBER_LEFT: resetExcept(INITIAL_STATE, 'homePageInit', 'deeplink'),
  ADD_NOTIFICATION: (state, { error }) => ({ ...state, ...error }),
  REMOVE_NOTIFICATION: (state, { name }) => (name ? { ...state, [name]: undefined } : state),
});
