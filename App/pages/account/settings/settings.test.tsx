/*
 * Tests the settings screen with the real store and a sandbox in place of the shop's server. The
 * device's permission is a variable that the mocked platform functions read and write, so a test
 * can play the shopper's decision in the system's settings. The popup is a spy whose callbacks the
 * tests call themselves. Before each test the shopper is logged out, but the permission keeps its
 * last value, so a test that depends on it has to set it.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import { appVersion } from '@/platform/build';
import { buildNumber } from '@/platform/updates/buildNumber';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import Setting from './Setting';
import { versionLine } from './useVersionLine';

/**
 * Hoisted because `vi.mock` runs before the file's other statements, when an ordinary constant
 * would not exist yet.
 */
const system = vi.hoisted(() => ({ notifications: 'denied' }));
vi.mock(import('@/platform/permissions/facility'), async (original) => ({
  ...(await original()),
  // Reads the variable at each call, so a later change takes effect. The cast only satisfies the
  // type, as the value can also be 'granted'.
  checkNotifications: async () => system.notifications as 'denied',
}));
vi.mock(import('@/platform/permissions/system'), async (original) => ({
  ...(await original()),
  // Stands for a shopper who allows notifications in the system's settings.
  changeNotificationPermission: async () => void (system.notifications = 'granted'),
}));

const shop = openSandbox();
const confirm = vi.spyOn(Popup, 'Confirm').mockReturnValue(undefined);
const insets = { top: 0, right: 0, bottom: 0, left: 0 };
const open = () =>
  render(
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
        <Screens of={{ Setting }} />
      </SafeAreaProvider>
    </Provider>,
  );
beforeEach(() => {
  store.dispatch(BaseActions.setIsLogin(false));
  store.dispatch(BaseActions.setDeviceToken('device'));
});

const notifications = () => screen.getByRole('switch', { name: 'Notifications' });
/**
 * Turning notifications off sends a registration too, so the count rises from 1 to 2 in the first
 * test.
 */
const registrationCount = () => shop.requests.filter(({ url }) => url.endsWith('/notify/token/register')).length;

it('turns notifications on only with the system’s permission, and off when the shopper wants', async () => {
  open();
  await waitFor(() => expect(notifications()).not.toBeChecked());

  // Two quick presses may open only one popup.
  fireEvent.click(notifications());
  fireEvent.click(notifications());
  await waitFor(() => expect(confirm).toHaveBeenCalledOnce());
  expect(registrationCount()).toBe(0);
  // A link to another screen closes the popup without an answer.
  confirm.mock.lastCall?.[0].onDismissed?.();
  // A press is ignored until the previous change has ended, so it is repeated until the second
  // popup opens.
  await waitFor(() => {
    fireEvent.click(notifications());
    expect(confirm).toHaveBeenCalledTimes(2);
  });
  confirm.mock.lastCall?.[0].onOk?.(() => {});
  await waitFor(() => expect([notifications().getAttribute('aria-checked'), registrationCount()]).toEqual(['true', 1]));

  fireEvent.click(notifications());
  await waitFor(() =>
    expect([notifications().getAttribute('aria-checked'), registrationCount()]).toEqual(['false', 2]),
  );
  // With the permission granted, turning notifications off needs no further popup.
  expect(confirm).toHaveBeenCalledTimes(2);
});

it('keeps notifications off at the next visit if the shopper has turned them off', async () => {
  system.notifications = 'granted';
  store.dispatch(BaseActions.setCMSNotificationEnable(false));
  open();
  // The system's permission alone must not turn the switch on again.
  await waitFor(() => expect(store.getState().base.notificationEnable).toBe(true));
  expect(notifications()).not.toBeChecked();
});

it('shows additional rows to members', () => {
  const rows = () => screen.getAllByRole('button').map(({ textContent }) => textContent);
  const { unmount } = open();
  // The first screen is removed before the second opens, or the guest's rows would be found twice.
  const forGuests = rows();
  unmount();
  store.dispatch(BaseActions.setIsLogin(true));
  open();
  expect(rows().filter((row) => !forGuests.includes(row))).toEqual(['My profile', 'Log out']);
});

// Without a label the status is dropped too. Zero is a real status and is shown, while a negative
// one is not.
it.each([
  [undefined, undefined, ''],
  ['', 1, ''],
  ['L7', undefined, ' (L7)'],
  ['L7', -1, ' (L7)'],
  ['L7', 0, ' (L7:0)'],
])('names the update %s with the status %s', (label, status, suffix) =>
  expect(versionLine(label, status)).toBe(`${appVersion} ${buildNumber}${suffix}`),
);
