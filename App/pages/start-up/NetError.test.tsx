import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { setScreenRules } from '@/navigation/AppRouterIntercepts';
import * as network from '@/platform/network';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import { BareStack } from '../../../tests/BareStack';
import { NetError } from './NetError';

setScreenRules({ OrderDetail: { membersOnly: true } });
const Screen = () => null;
const moved = vi.fn();
const open = (params?: object, ...below: { name: string; params: object }[]) =>
  render(
    <App>
      <NavigationContainer
        initialState={{ routes: [{ name: 'Tab' }, ...below, { name: 'NetError', params }] }}
        onStateChange={(state) => moved(state?.routes.map(({ name, params: given }) => (given ? [name, given] : name)))}
      >
        <BareStack.Navigator>
          {['Tab', 'OrderDetail', 'ProductDetail'].map((name) => (
            <BareStack.Screen key={name} name={name} component={Screen} />
          ))}
          <BareStack.Screen name="NetError" component={NetError} />
        </BareStack.Navigator>
      </NavigationContainer>
    </App>,
  );
const tryAgain = () => fireEvent.click(screen.getByText('Try again'));
const getNetwork = vi.spyOn(network, 'getNetwork').mockResolvedValue({ type: 'none', isConnected: false });

beforeEach(() => void moved.mockClear());

const product = { name: 'ProductDetail', params: { code: '7' } };
const order = { name: 'OrderDetail', params: { code: '7' } };
it.each([
  ['a guest who wanted a product', false, product, ['Tab', ['ProductDetail', { code: '7' }]]],
  ['a guest who wanted an order', false, order, ['Tab']],
  ['a member who wanted an order', true, order, ['Tab', ['OrderDetail', { code: '7' }]]],
  ['a guest who wanted no particular screen', false, undefined, ['Tab']],
])('leads %s to the right screen, once there is a connection', (_, isLogin, wanted, routes) => {
  store.dispatch(BaseActions.setIsLogin(isLogin));
  store.dispatch(BaseActions.setConnection('none', false));
  open(wanted);
  tryAgain();
  expect(moved).not.toHaveBeenCalled();
  store.dispatch(BaseActions.setConnection('wifi', true));
  tryAgain();
  expect(moved).toHaveBeenCalledWith(routes);
});

it('continues automatically when the connection is back, and keeps the pages below', () => {
  store.dispatch(BaseActions.setConnection('none', false));
  open(product, { name: 'ProductDetail', params: { code: '6' } });
  act(() => void store.dispatch(BaseActions.setConnection('wifi', true)));
  expect(moved).toHaveBeenCalledWith(['Tab', ['ProductDetail', { code: '6' }], ['ProductDetail', { code: '7' }]]);
});

it('continues after "Try again" if the browser was mistaken about the connection', async () => {
  store.dispatch(BaseActions.setConnection('none', false));
  open(product);
  getNetwork.mockResolvedValueOnce({ type: 'other', isConnected: true });
  tryAgain();
  await vi.waitFor(() => expect(moved).toHaveBeenCalledWith(['Tab', ['ProductDetail', { code: '7' }]]));
});
