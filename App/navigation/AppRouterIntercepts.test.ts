/*
 * Tests how navigation actions and restored states are redirected, by running the routers directly
 * without any screens. A start state is built, an action is applied, and the resulting routes are
 * compared. The login and connection live in the shared store and carry over from one test to the
 * next, so the order of the tests and the resets between them matter.
 */
import { CommonActions, StackActions, StackRouter, TabRouter } from '@react-navigation/core';
import { expect, it } from 'vitest';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { MyStackRouter, MyTabRouter, setScreenRules } from './AppRouterIntercepts';

// Screens not listed here are open to guests but need a connection, such as "ThankYou". "Tab" is
// marked as working offline.
setScreenRules({ Tab: { worksOffline: true }, Cart: { membersOnly: true }, Account: { membersOnly: true } });
const names = ['Tab', 'Cart', 'Login', 'NetError', 'SignUp', 'ThankYou'];
/**
 * The plain router builds the start states, so the rules under test do not alter them beforehand.
 */
const router = StackRouter({});
const intercepted = MyStackRouter({});
const options = { routeNames: names, routeParamList: {}, routeGetIdList: {} };
const stackOf = (...routes: string[]) =>
  router.getRehydratedState({ routes: routes.map((name) => ({ name })) }, options);
/**
 * Gives a bare name for a route without params, and a pair of name and params otherwise.
 */
const stateAfter = (state: ReturnType<typeof stackOf>, action: Parameters<typeof intercepted.getStateForAction>[1]) =>
  intercepted
    .getStateForAction(state, action, options)
    ?.routes.map(({ name, params }) => (params ? [name, params] : name));

/**
 * Restoring a state takes the path that a URL takes in a browser, where no action is involved.
 */
const opened = () =>
  intercepted.getRehydratedState({ routes: [{ name: 'Tab' }, { name: 'Cart' }] }, options).routes.at(-1)?.name;

it('redirects guests to the login, whatever the parameters claim, and lets members through', () => {
  // The isLogin param has no influence; it is just handed on to the login with the rest, for use
  // afterwards.
  const claim = { isLogin: true, from: 'link' };
  const login = ['Login', { name: 'Cart', params: claim }];
  expect(stateAfter(stackOf('Tab'), CommonActions.navigate('Cart', claim))).toEqual(['Tab', login]);
  // The marker is stripped even though nothing is removed: "Tab" is the sole route, and a stack is
  // never emptied.
  expect(stateAfter(stackOf('Tab'), StackActions.push('Cart', { $$REMOVE_PAGE: 'Tab' }))).toEqual([
    'Tab',
    ['Login', { name: 'Cart', params: {} }],
  ]);
  // The browser's address bar must not bypass this.
  expect(opened()).toBe('Login');
  store.dispatch(BaseActions.setIsLogin(true));
  expect(opened()).toBe('Cart');
  expect(stateAfter(stackOf('Tab'), CommonActions.navigate('Cart', claim))).toEqual(['Tab', ['Cart', claim]]);
});

it('keeps all tabs for guests, even those for members only', () => {
  // The test before this one logged in, so the guest state has to be restored.
  store.dispatch(BaseActions.setIsLogin(false));
  const routeNames = ['Explore', 'Account'];
  const tabs = TabRouter({});
  // These route names contain no "Login", and that is what turns off the redirect for the tabs.
  const ofTabs = { ...options, routeNames };
  const state = tabs.getInitialState(ofTabs);
  expect(
    MyTabRouter({})
      .getRehydratedState(state, ofTabs)
      .routes.map(({ name }) => name),
  ).toEqual(routeNames);
});

it('removes a marked page from the stack, and keeps the others', () => {
  const go = StackActions.push('ThankYou', { $$REMOVE_PAGE: 'SignUp', username: 'a' });
  // Removing "SignUp" at index 2 leaves two routes, so the index drops to 1 before the push. In
  // the next check the page is not on the stack, and only the marker disappears.
  expect(stateAfter(stackOf('Tab', 'Login', 'SignUp'), go)).toEqual(['Tab', 'Login', ['ThankYou', { username: 'a' }]]);
  expect(stateAfter(stackOf('Tab'), go)).toEqual(['Tab', ['ThankYou', { username: 'a' }]]);
});

it('keeps the params of a screen when the shopper goes back to it', () => {
  const wanted = { name: 'Cart' };
  const routes = [{ name: 'Tab' }, { name: 'Login', params: wanted }, { name: 'SignUp' }];
  const state = router.getRehydratedState({ routes }, options);
  // Without params the action is sent with merge, which keeps the old ones. Params that are given
  // replace them completely, so "name" is gone in the next check.
  expect(stateAfter(state, StackActions.popTo('Login'))).toEqual(['Tab', ['Login', wanted]]);
  expect(stateAfter(state, StackActions.popTo('Login', { page: 'x' }))).toEqual(['Tab', ['Login', { page: 'x' }]]);
});

it('opens the network error page instead of a screen, and passes that screen to it', () => {
  store.dispatch(BaseActions.setConnection('none'));
  const wanted = { name: 'ThankYou', params: { username: 'a' } };
  expect(stateAfter(stackOf('Tab'), StackActions.push(wanted.name, wanted.params))).toEqual([
    'Tab',
    ['NetError', wanted],
  ]);
  // The same push now gets through. This also leaves the store online for the tests that follow.
  store.dispatch(BaseActions.setConnection('wifi'));
  expect(stateAfter(stackOf('Tab'), StackActions.push(wanted.name, wanted.params))).toEqual([
    'Tab',
    ['ThankYou', wanted.params],
  ]);
});

it('lets the shopper switch tabs while offline', () => {
  store.dispatch(BaseActions.setConnection('none'));
  // "Category" has no offline rule, but without a "NetError" route among the names the connection
  // is not checked.
  const tabs = { routeNames: ['Explore', 'Category'], routeParamList: {}, routeGetIdList: {} };
  const tabRouter = TabRouter({});
  const state = MyTabRouter({}).getStateForAction(
    tabRouter.getInitialState(tabs),
    CommonActions.navigate('Category'),
    tabs,
  );
  expect(state?.index).toBe(1);
  store.dispatch(BaseActions.setConnection('wifi'));
});
