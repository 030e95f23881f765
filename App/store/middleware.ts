import type { Middleware } from '@reduxjs/toolkit';
import BaseActions from './base/slice';
import NotificationActions, { type RequestError } from './notification/slice';

const TRACKED: ReadonlySet<unknown> = new Set([
  'GET_CART_SUMMARY',
  'GET_CHECKOUT_PAGE_INFO',
  'ACTIVE_APP',
  'PAY_DONE_AND_LEAVE',
  'BACKGROUND_APP',
  'START_UP',
]);

interface AppAction {
  type: string;
  needHandleError?: boolean;
  error?: { name: string; response?: RequestError };
}

/** Does nothing: the navigation root reports screen views, because it knows the route. */
export const screenTracking: Middleware = () => (next) => (action) => next(action);

export const trackingMiddleware: Middleware =
  ({ dispatch }) =>
  (next) =>
  (action) => {
    const result = next(action);
    const { type } = action as AppAction;
    if (TRACKED.has(type)) dispatch(BaseActions.setAction(action as AppAction));
    return result;
  };

export const createNotification = ({ name, response }: { name: string; response: RequestError }) => ({
  [name]: { code: response.code, msg: response.msg },
});

export const errorNotificationMiddleware: Middleware =
  ({ dispatch }) =>
  (next) =>
  (action) => {
    const { needHandleError, error } = action as AppAction;
    if (needHandleError && error) {
      const { name, response } = error;
      dispatch(
        response
          ? NotificationActions.addNotification(createNotification({ name, response }))
          : NotificationActions.removeNotification(name),
      );
    }
    return next(action);
  };
