/*
 * Drives the session functions against a signed-in shopper from the sandbox, each test with its
 * own store state. One group changes the stored tokens while a request is still running. The other
 * fakes the navigation state and reads the route that the expiry popup jumps to.
 */
import { expect, it, vi } from 'vitest';
import { setScreenRules } from '@/navigation/AppRouterIntercepts';
import { NavigationService } from '@/navigation/NavigationService';
import BaseActions from '@/store/base/slice';
import { decryptToken } from '@/utils/CryptoUtils';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { fetchGetVeltraToken, showForceLogoutPopup } from './session';
import { UserApi } from './UserApi';

const shop = openSandbox();

it.each([
  ['knows a member', false, 'member'],
  ['does not mistake the next shopper for a member who has left', true, undefined],
])('the recommendation service %s', async (_, hasLeft, known) => {
  const { store } = await goShopping(shop, { isMember: true });
  const baseState = () => store.getState().base;
  vi.spyOn(UserApi, 'getVeltraToken').mockResolvedValue({ hashedId: 'member' });
  const request = fetchGetVeltraToken(
    decryptToken(baseState().tokens?.access_token, baseState().tokens?.access_token_iv) ?? '',
  );
  // Runs before the answer is handled, because the request is not awaited yet. The stored token
  // then differs from the requested one, so the answer is dropped.
  if (hasLeft) store.dispatch(BaseActions.setTokens({ access_token: 'guest' }));
  await request;
  expect(baseState().veltraToken).toBe(known);
});

it.each([
  ['usual', ['Tab', 'Checkout'], 'Checkout'],
  ['express', ['Tab', 'ExpressTabs', 'Checkout'], 'ExpressCart'],
])('a login that expires in the %s checkout leads back to the same cart', async (_, open, name) => {
  const { store } = await goShopping(shop, { isMember: true });
  setScreenRules({ Checkout: { path: 'checkout/:orderCode?' } });
  const { navigationRef } = NavigationService;
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: 'Checkout', name: 'Checkout' });
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue({ routes: open.map((page) => ({ name: page })) } as never);
  const jump = vi.spyOn(NavigationService, 'jump').mockReturnValue();
  showForceLogoutPopup();
  // The second argument is the Login route, whose params name the page to return to. With
  // ExpressTabs open, Checkout becomes ExpressCart.
  expect(jump.mock.lastCall?.[1]).toMatchObject({ name: 'Login', params: { name } });
  // The popup function does not wait for the logout it dispatches, hence the polling.
  await vi.waitFor(() => expect(store.getState().base.isLogin).toBe(false));
});
