import { NavigationContainer } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { expect, it } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { store } from '../../../tests/app';
import { BareStack } from '../../../tests/BareStack';
import CartActions from '../cart/slice';
import { continueAfterLogin, type LoginScreenParams } from './continueAfterLogin';

const { navigationRef } = NavigationService;
const NAMES = [
  'Tab',
  'Cart',
  'ExpressTabs',
  'ExpressProductListScreen',
  'FlagshipStoreScreen',
  'Login',
  'MyList',
  'ProductDetail',
  'SignUp',
  'ThankYou',
];
const Nothing = () => null;
const milk = { itemCode: 'BP_1' };

/** Calls `continueAfterLogin` with this navigation stack, and returns the new one, from bottom to top. */
async function continueFrom(stack: readonly { name: string; params?: object }[], given: LoginScreenParams) {
  const { unmount } = render(
    <NavigationContainer ref={navigationRef} initialState={{ index: stack.length - 1, routes: [...stack] }}>
      <BareStack.Navigator>
        {NAMES.map((name) => (
          <BareStack.Screen key={name} name={name} component={Nothing} />
        ))}
      </BareStack.Navigator>
    </NavigationContainer>,
  );
  act(() => continueAfterLogin(given));
  // Some navigation is delayed, so that each step gets its own history entry.
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  const screens = (navigationRef.getRootState()?.routes ?? []).map(({ name, params }) =>
    params ? [name, params] : name,
  );
  unmount();
  return screens;
}
const [tab, login, product] = [{ name: 'Tab' }, { name: 'Login' }, { name: 'ProductDetail', params: milk }];

it.each<[string, Parameters<typeof continueFrom>, unknown[]]>([
  [
    'a product, as it was left',
    [[tab, product, login], { name: 'ProductDetail', page: 'pdpBrand' }],
    ['Tab', ['ProductDetail', milk]],
  ],
  [
    'a screen for members only',
    [[tab, login], { name: 'Cart', params: { cameFrom: 'x' } }],
    ['Tab', ['Cart', { cameFrom: 'x' }]],
  ],
  ['a tab', [[tab, login], { name: 'Account' }], [['Tab', { screen: 'Account' }]]],
  ['the lists tab', [[tab, login], { name: 'MyList', cameFrom: 'My List' }], [['Tab', { screen: 'MyList' }]]],
  ['the lists page, by its URL', [[tab, login], { name: 'MyList' }], ['Tab', 'MyList']],
  [
    'a page of the express shop, through its home page',
    [[tab, login], { name: 'ExpressProductListScreen', params: milk }],
    ['Tab', 'ExpressTabs', ['ExpressProductListScreen', milk]],
  ],
  [
    "the lists page, from the cart's buttons",
    [[tab, login], { name: 'Cart', page: 'toWishListPage' }],
    ['Tab', ['MyList', { index: 1 }]],
  ],
  [
    'the home page, when no screen has asked for the login',
    [[tab, login], {}],
    [['Tab', expect.objectContaining({ screen: 'Explore' })]],
  ],
  [
    'a flagship store',
    [[tab, product, login], { cameFrom: 'FlagshipStore', flagshipStoreParam: { storeCode: '7' } }],
    ['Tab', ['FlagshipStoreScreen', { storeCode: '7' }]],
  ],
  [
    "the caller's own destination, even after a sign-up",
    [[tab, product, login, { name: 'ThankYou' }], { onSuccess: () => NavigationService.goBack() }],
    ['Tab', ['ProductDetail', milk]],
  ],
])('returns to %s', async (_, [stack, given], screens) => expect(await continueFrom(stack, given)).toEqual(screens));

it('returns to the screen with a pending add to cart, unless the login was requested elsewhere', async () => {
  store.dispatch(CartActions.setAddItemCache(milk));
  store.dispatch(CartActions.setCurrentPage(product));
  expect(await continueFrom([tab, product, login], {})).toEqual(['Tab', ['ProductDetail', milk]]);
  expect(await continueFrom([tab, product, login], { name: 'Cart' })).toEqual(['Tab', ['ProductDetail', milk], 'Cart']);
  const ofStore = { cameFrom: 'FlagshipStore', flagshipStoreParam: { storeCode: '7' } };
  expect(await continueFrom([tab, product, login], ofStore)).toEqual(['Tab', ['ProductDetail', milk]]);
});
