import { expect, it } from 'vitest';
import { createAppStore } from './createAppStore';
import { reducers } from './reducers';

it('stores the error of a named request until it succeeds, and the last tracked action', () => {
  const { store } = createAppStore(reducers, function* () {}, []);
  const failure = { code: 'E1', msg: 'No' };
  store.dispatch({ type: 'ANY', needHandleError: true, error: { name: 'signUp', response: failure } });
  expect(store.getState().notification.signUp).toEqual(failure);
  store.dispatch({ type: 'ANY', needHandleError: true, error: { name: 'signUp' } });
  expect(store.getState().notification.signUp).toBeUndefined();
  store.dispatch({ type: 'ACTIVE_APP' });
  store.dispatch({ type: 'ANY' });
  expect(store.getState().base.routeactionTypeName).toEqual({ type: 'ACTIVE_APP' });
});
