import type { Notification as Message, NotificationBehavior, NotificationRequestInput } from 'expo-notifications';
import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import * as phone from './index.ts';
import * as browser from './index.web.ts';

interface Tap {
  notification: Message;
}
/** The data and callbacks of the mocked notification system. */
interface Phone {
  isAllowed: boolean;
  opening: Tap;
  tap: (tap: Tap) => Promise<void>;
  arrive: (message: Message) => void;
  show: (message: Message) => Promise<NotificationBehavior>;
  post: (request: NotificationRequestInput) => void;
}
const system = vi.hoisted(() => ({}) as Phone);
vi.mock('expo-notifications', () => ({
  getLastNotificationResponse: () => system.opening,
  getPermissionsAsync: async () => ({ granted: system.isAllowed, canAskAgain: true }),
  requestPermissionsAsync: async () => ({ granted: true }),
  getDevicePushTokenAsync: async () => ({ data: 'T1' }),
  addPushTokenListener: () => undefined,
  setNotificationCategoryAsync: () => undefined,
  scheduleNotificationAsync: async (request: NotificationRequestInput) => system.post(request),
  addNotificationResponseReceivedListener: (tap: Phone['tap']) => void (system.tap = tap),
  addNotificationReceivedListener: (arrive: Phone['arrive']) => void (system.arrive = arrive),
  setNotificationHandler: ({ handleNotification }: { handleNotification: Phone['show'] }) =>
    void (system.show = handleNotification),
}));

vi.mock('react-native-blob-util', () => ({
  default: {
    config: ({ appendExt }: { appendExt: string }) => ({
      async fetch(_: 'GET', address: string) {
        if (address.includes('lost')) throw new Error('Not found');
        return { path: () => `/cache/1.${appendExt}` };
      },
    }),
  },
}));

const message = (identifier: string, isRemote = true) =>
  ({
    request: {
      identifier,
      content: { body: 'Fruit week', data: { actionType: 'PDP' } },
      trigger: isRemote ? { type: 'push' } : null,
    },
  }) as unknown as Message;
const fruitMessage = { data: { actionType: 'PDP' }, message: 'Fruit week', isRemote: true };

it('reports that the shopper has just allowed notifications, but not that they did so before', async () => {
  const { OS } = Platform;
  Platform.OS = 'ios';
  const options = { onRegister: vi.fn(), onNotification: vi.fn(), onAllowed: vi.fn() };
  system.isAllowed = true;
  await phone.configure(options);
  // They may have turned marketing messages off since.
  expect(options.onAllowed).not.toHaveBeenCalled();
  system.isAllowed = false;
  await phone.configure(options);
  Platform.OS = OS;
  expect(options.onAllowed).toHaveBeenCalledOnce();
});

it('reports each tap once, and whether the message arrived while the app was open', async () => {
  expect(await phone.getInitialNotification()).toBeUndefined();
  // Tapped while the app was still waiting for the shop.
  system.opening = { notification: message('opening') };
  const [onRegister, onNotification, onArrival] = [vi.fn(), vi.fn(), vi.fn()];
  expect(await phone.getInitialNotification()).toEqual({ ...fruitMessage, userInteraction: true, foreground: false });
  await phone.configure({ onRegister, onNotification, onAllowed: vi.fn() });
  phone.onMessage(onArrival);
  await vi.dynamicImportSettled();
  expect(onRegister.mock.calls).toEqual([[{ token: 'T1' }]]);

  // Some systems report the tap that opened the app again.
  await system.tap(system.opening);
  system.arrive(message('seen'));
  system.arrive(message('own', false));
  expect(onArrival.mock.calls).toEqual([[{ ...fruitMessage, userInteraction: false, foreground: true }]]);
  await system.tap({ notification: message('seen') });
  await system.tap({ notification: message('unseen') });
  expect(onNotification.mock.calls).toEqual([
    [{ ...fruitMessage, userInteraction: true, foreground: true }],
    [{ ...fruitMessage, userInteraction: true, foreground: false }],
  ]);
});

it.each([true, false])('shows a banner only for local messages (remote: %s)', async (isRemote) => {
  const { shouldShowBanner } = await system.show(message('1', isRemote));
  expect(shouldShowBanner).toBe(!isRemote);
});

it('reads the data of a remote message where iOS puts it', async () => {
  const payload = { actionType: 'PDP' };
  const onArrival = vi.fn();
  phone.onMessage(onArrival);
  await vi.dynamicImportSettled();
  system.arrive({ request: { content: { data: null }, trigger: { type: 'push', payload } } } as never);
  expect(onArrival).toHaveBeenCalledWith(expect.objectContaining({ data: null, userInfo: payload }));
});

it.each([
  ['ios', 'https://shop.example/fruit.png?size=1', 'file:///cache/1.png'],
  ['ios', 'https://shop.example/lost.png', undefined],
  ['android', 'https://shop.example/fruit.png', undefined],
] as const)('on %s, attaches the image %s as %s', async (os, bigPictureUrl, url) => {
  const { OS } = Platform;
  Platform.OS = os;
  system.post = vi.fn();
  await phone.showLocalNotification({ channelId: 'C', title: 'Fruit week', bigPictureUrl });
  Platform.OS = OS;
  const content = { title: 'Fruit week', attachments: url && [expect.objectContaining({ url })] };
  expect(system.post).toHaveBeenCalledWith(expect.objectContaining({ content: expect.objectContaining(content) }));
});

it('shows notifications through the browser, and reports when they are tapped', async () => {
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
  await browser.configure({ onRegister: vi.fn(), onNotification, onAllowed: vi.fn() });
  await browser.showLocalNotification({
    id: '7',
    channelId: 'C',
    title: 'Saved',
    ongoing: true,
    userInfo: fruitMessage.data,
  });
  expect(shown[0]).toMatchObject({ title: 'Saved', options: { tag: '7', requireInteraction: true } });
  shown[0]?.tap();
  expect(onNotification).toHaveBeenCalledWith({ data: fruitMessage.data, userInteraction: true, foreground: true });
  await browser.cancelNotification('7');
  expect(shown[0]?.close).toHaveBeenCalledTimes(2);
  vi.unstubAllGlobals();
});
