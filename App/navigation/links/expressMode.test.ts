import { beforeEach, expect, it, vi } from 'vitest';
import { Loading } from '@/components/loading/Loading';
import { DeviceStore } from '@/platform/storage';
import { isExpressNow } from '@/store/cart/selectors';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { NavigationService } from '../NavigationService';
import { checkShouldBypassTutorial } from './expressMode';

const shop = openSandbox();
const { navigationRef } = NavigationService;
const push = vi.spyOn(NavigationService, 'push').mockReturnValue();
const mockScreen = (name: 'Explore' | 'Category') =>
  vi.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: name, name });
let session: Awaited<ReturnType<typeof goShopping>>;
const isInExpress = () => isExpressNow(session.store.getState());

/** A member in the usual shop opens the express shop, for which the addresses are still loading. */
beforeEach(async () => {
  session = await goShopping(shop, { isMember: true });
  await DeviceStore.setItem('shouldByPassExpressTutorial', 'true');
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue({ routes: [] } as never);
  mockScreen('Explore');
  push.mockClear();
  shop.failure = 'delay=100&path=/addresses';
  await checkShouldBypassTutorial();
  await vi.waitFor(() => expect(shop.requests.some(({ url }) => url.includes('/addresses'))).toBe(true));
});

it('covers the usual shop until the addresses have loaded, even if other requests finish', async () => {
  Loading.hidden();
  expect(session.overlay.isOpen).toBe(true);
  await vi.waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith('SelectAddress', expect.anything()));
  expect(session.overlay.isOpen).toBe(false);
});

it('opens once and keeps the express cart after a double tap', async () => {
  // Any other screen will do for the one that opens.
  push.mockImplementationOnce(() => void mockScreen('Category'));
  await checkShouldBypassTutorial();
  await shop.rest();
  expect([push.mock.calls.length, isInExpress()]).toEqual([1, true]);
});

it('restores the usual cart and opens nothing if the shopper has gone elsewhere', async () => {
  mockScreen('Category');
  await shop.rest();
  expect(isInExpress()).toBe(false);
  expect(push).not.toHaveBeenCalled();
});
