import type { Notification as Message, NotificationBehavior } from 'expo-notifications';
import { expect, it, vi } from 'vitest';
import * as browser from './index.web.ts';
import * as phone from './index.ts';

interface Tap {
  notification: Message;
}
/** What the phone tells the app. */
interface Phone {
  opening: Tap;
  tap: (tap: Tap) => Promise<void>;
  arrive: (message: Message) => void;
  show: (message: Message) => Promise<NotificationBehavior>;
}
const system = vi.hoisted(() => ({}) as Phone);
vi.mock('expo-notifications', () => ({
  getLastNotificationResponse: () => system.opening,
  getPermissionsAsync: async () => ({}),
  requestPermissionsAsync: async () => ({ granted: true }),
  getDevicePushTokenAsync: async () => ({ data: 'T1' }),
  addPushTokenListener: () => undefined,
  addNotificationResponseReceivedListener: (tap: Phone['tap']) => void (system.tap = tap),
  addNotificationReceivedListener: (arrive: Phone['arrive']) => void (system.arrive = arrive),
  setNotificationHandler: ({ handleNotification }: { handleNotification: Phone['show'] }) =>
    void (system.show = handleNotification),
}));

const message = (identifier: string, isRemote = true) =>
  ({
    request: {
      identifier,
      content: { body: 'Fruit week', data: { actionType: 'PDP' } },
      trigger: isRemote ? { type: 'push' } : null,
    },
  }) as unknown as Message;
const told = { data: { actionType: 'PDP' }, message: 'Fruit week' };

it('tells of each tap once, and whether the message arrived in the open app', async () => {
  system.opening = { notification: message('opening') };
  const [onRegister, onNotification, onArrival] = [vi.fn(), vi.fn(), vi.fn()];
  expect(await phone.getInitialNotification()).toEqual({ ...told, userInteraction: true, foreground: false });
  await phone.configure({ onRegister, onNotification });
  phone.onMessage(onArrival);
  await vi.dynamicImportSettled();
  expect(onRegister.mock.calls).toEqual([[{ token: 'T1' }]]);

  // Some systems report the tap that opened the app again.
  await system.tap(system.opening);
  system.arrive(message('seen'));
  system.arrive(message('own', false));
  expect(onArrival.mock.calls).toEqual([[{ ...told, userInteraction: false, foreground: true }]]);
  await system.tap({ notification: message('seen') });
  await system.tap({ notification: message('unseen') });
  expect(onNotification.mock.calls).toEqual([
    [{ ...told, userInteraction: true, foreground: true }],
    [{ ...told, userInteraction: true, foreground: false }],
  ]);
});

it.each([true, false])('leaves messages from outside to the open app (%s)', async (isRemote) => {
  const { shouldShowBanner } = await system.show(message('1', isRemote));
  expect(shouldShowBanner).toBe(!isRemote);
});

it("goes through the browser's own notifications, which lead on when tapped", async () => {
  const shown: { title: string; options: object; tap: () => void; close: () => void }[] = [];
  class Shown {
    static requestPermission = async () => 'granted';
    close = vi.fn();
    constructor(title: string, options: object) {
      shown.push({ title, options, tap: () => undefined, close: this.close });
    }
    addEventListener = (_: string, tap: () => void) => void Object.assign(shown.at(-1) ?? {}, { tap });
  }
  vi.stubGlobal('Notification', Shown);
  vi.stubGlobal('window', { focus: vi.fn() });
  const onNotification = vi.fn();
  await browser.configure({ onRegister: vi.fn(), onNotification });
  await browser.localNotification({ id: '7', channelId: 'C', title: 'Saved', ongoing: true, userInfo: told.data });
  expect(shown[0]).toMatchObject({ title: 'Saved', options: { tag: '7', requireInteraction: true } });
  shown[0]?.tap();
  expect(onNotification).toHaveBeenCalledWith({ data: told.data, userInteraction: true, foreground: true });
  await browser.cancelNotification('7');
  expect(shown[0]?.close).toHaveBeenCalledTimes(2);
  vi.unstubAllGlobals();
});
