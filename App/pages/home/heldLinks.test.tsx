/*
 * Checks that no notification link is lost while the home page has not started and is not focused.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import { pushNotificationDeepLinkHandle } from '@/navigation/links/pushLinks';
import NotificationActions from '@/store/notification/slice';
import { App, store } from '../../../tests/app';
import { useHomeStart } from './start';

it('opens the links of notifications that are tapped while the home page waits below another screen', () => {
  const follow = vi.fn();
  setLinkRouter({ handleDeeplinkJump: follow });
  store.dispatch(NotificationActions.setHomePageInit(false));
  // Only the hook is rendered, with `false` for a page that is covered by another screen.
  renderHook(() => useHomeStart(false), { wrapper: App });
  const tap = (action: string) => act(() => pushNotificationDeepLinkHandle({ actionType: 'PDP', action }));
  tap('1');
  tap('2');
  // Both links are followed in the order of the taps, so the second does not replace the first.
  expect(follow.mock.calls.flat()).toEqual(['lmtuat://zuvar/PDP/1', 'lmtuat://zuvar/PDP/2']);
});
