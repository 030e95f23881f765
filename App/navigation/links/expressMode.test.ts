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
const stand = (name: 'Explore' | 'Category') =>
  vi.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: name, name });
let session: Awaited<ReturnType<typeof goShopping>>;
const isInExpress = () => isExpressNow(session.store.getState());

/** A member among the usual products asks for the express shop, whose cart comes before their addresses do. */
beforeEach(async () => {
  session = await goShopping(shop, { isMember: true });
  await DeviceStore.setItem('shouldByPassExpressTutorial', 'true');
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue({ routes: [] } as never);
  stand('Explore');
  push.mockClear();
  shop.failure = 'delay=100&path=/addresses';
  await checkShouldBypassTutorial();
  await vi.waitFor(() => expect(isInExpress()).toBe(true));
});

it('sells nothing of the usual shop for the express cart, whatever else has loaded by then', async () => {
  Loading.hidden();
  expect(session.overlay.isOpen).toBe(true);
  await vi.waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith('SelectAddress', expect.anything()));
  expect(session.overlay.isOpen).toBe(false);
});

it('leaves a shopper who has turned back meanwhile where they are, with the usual cart', async () => {
  stand('Category');
  await vi.waitFor(() => expect(isInExpress()).toBe(false));
  await shop.rest();
  expect(push).not.toHaveBeenCalled();
});
