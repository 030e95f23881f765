import { CommonActions, StackActions, StackRouter, TabRouter } from '@react-navigation/core';
import { expect, it } from 'vitest';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { MyStackRouter, MyTabRouter, setScreenRules } from './AppRouterIntercepts';

setScreenRules({ Tab: { worksOffline: true }, Cart: { membersOnly: true }, Account: { membersOnly: true } });
const names = ['Tab', 'Cart', 'Login', 'NetError', 'SignUp', 'ThankYou'];
const router = StackRouter({});
const intercepted = MyStackRouter({});
const options = { routeNames: names, routeParamList: {}, routeGetIdList: {} };
const stackOf = (...routes: string[]) =>
  router.getRehydratedState({ routes: routes.map((name) => ({ name })) }, options);
const after = (state: ReturnType<typeof stackOf>, action: Parameters<typeof intercepted.getStateForAction>[1]) =>
  intercepted
    .getStateForAction(state, action, options)
    ?.routes.map(({ name, params }) => (params ? [name, params] : name));

const opened = () =>
  intercepted.getRehydratedState({ routes: [{ name: 'Tab' }, { name: 'Cart' }] }, options).routes.at(-1)?.name;

it('turns guests to the login, whatever the parameters claim, and lets members through', () => {
  const claim = { isLogin: true, from: 'link' };
  const login = ['Login', { name: 'Cart', params: claim }];
  expect(after(stackOf('Tab'), CommonActions.navigate('Cart', claim))).toEqual(['Tab', login]);
  expect(after(stackOf('Tab'), StackActions.push('Cart', { $$REMOVE_PAGE: 'Tab' }))).toEqual([
    'Tab',
    ['Login', { name: 'Cart', params: {} }],
  ]);
  // The browser's address bar must not bypass this.
  expect(opened()).toBe('Login');
  store.dispatch(BaseActions.setIsLogin(true));
  expect(opened()).toBe('Cart');
  expect(after(stackOf('Tab'), CommonActions.navigate('Cart', claim))).toEqual(['Tab', ['Cart', claim]]);
});

it('leaves the tabs whole for guests, who see only some of them', () => {
  store.dispatch(BaseActions.setIsLogin(false));
  const routeNames = ['Explore', 'Account'];
  const tabs = TabRouter({});
  const ofTabs = { ...options, routeNames };
  const state = tabs.getInitialState(ofTabs);
  expect(
    MyTabRouter({})
      .getRehydratedState(state, ofTabs)
      .routes.map(({ name }) => name),
  ).toEqual(routeNames);
});

it('drops a marked page from the way back and keeps the rest in place', () => {
  const go = StackActions.push('ThankYou', { $$REMOVE_PAGE: 'SignUp', username: 'a' });
  expect(after(stackOf('Tab', 'Login', 'SignUp'), go)).toEqual(['Tab', 'Login', ['ThankYou', { username: 'a' }]]);
  expect(after(stackOf('Tab'), go)).toEqual(['Tab', ['ThankYou', { username: 'a' }]]);
});

it('shows a screen as it was left to somebody who steps back to it', () => {
  const wanted = { name: 'Cart' };
  const routes = [{ name: 'Tab' }, { name: 'Login', params: wanted }, { name: 'SignUp' }];
  const state = router.getRehydratedState({ routes }, options);
  expect(after(state, StackActions.popTo('Login'))).toEqual(['Tab', ['Login', wanted]]);
  expect(after(state, StackActions.popTo('Login', { page: 'x' }))).toEqual(['Tab', ['Login', { page: 'x' }]]);
});

it('explains a missing network in place of the screen, which can be opened from there later', () => {
  store.dispatch(BaseActions.setConnection('none'));
  const wanted = { name: 'ThankYou', params: { username: 'a' } };
  expect(after(stackOf('Tab'), StackActions.push(wanted.name, wanted.params))).toEqual(['Tab', ['NetError', wanted]]);
  store.dispatch(BaseActions.setConnection('wifi'));
  expect(after(stackOf('Tab'), StackActions.push(wanted.name, wanted.params))).toEqual([
    'Tab',
    ['ThankYou', wanted.params],
  ]);
});

it('lets the shopper go from tab to tab without a network', () => {
  store.dispatch(BaseActions.setConnection('none'));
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
