import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import * as documents from '@/platform/documents';
import type { PushMessage, PushOptions } from '@/platform/push';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { CryptoUtils } from '@/utils/CryptoUtils';
import { openSandbox } from '../../../tests/sandbox';
import { setMarketingOptIn } from './permission';
import { PushNotificationService } from './PushNotificationService';

const nativePush = vi.hoisted(() => ({ configure: vi.fn<(member: object) => void>() }));
let phone: PushOptions;
vi.mock('@/platform/push', () => ({ nativePush, configure: async (options: PushOptions) => void (phone = options) }));

const shop = openSandbox();
const follow = vi.fn();
const configure = (config: Record<string, boolean | number>) =>
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));

beforeEach(async () => {
  configure({});
  follow.mockClear();
  setLinkRouter({ pushNotificationDeepLinkHandle: follow });
  await PushNotificationService.Configure(() => undefined);
});

describe('push message tracking', () => {
  const data = { msgId: 'M1', batchKey: 'B1' };
  const figure = { msgIds: ['M1'], inboxType: 'BROADCAST', campaign_id: 'B1' };
  it.each<[what: string, message: PushMessage, figures: object[]]>([
    ['arrived', { data }, [{ ...figure, status: 'IMPRESSION' }]],
    ['was tapped in the open app', { data, userInteraction: true, foreground: true }, [{ ...figure, status: 'CLICK' }]],
    [
      'opened the app',
      { userInfo: { ...data, userInteraction: true } },
      [
        { ...figure, status: 'CLICK' },
        { msgIds: ['M1'], inboxType: 'BROADCAST', status: 'OPEN' },
      ],
    ],
    ['came without an ID', {}, [{ msgIds: [''], inboxType: 'BROADCAST', status: 'IMPRESSION' }]],
  ])('reports a message that %s', async (_, message, figures) => {
    shop.requests.length = 0;
    phone.onNotification(message);
    await vi.waitFor(() => expect(shop.requests).toHaveLength(figures.length));
    const bodies = shop.requests.map(async (request) => {
      expect(request.url).toMatch(/\/inbox\/update$/);
      return CryptoUtils.decrypt<object>(await request.text(), request.headers.get('X-Content-IV') ?? '');
    });
    expect(await Promise.all(bodies)).toEqual(figures);
  });

  it('reports nothing if the business-unit config turns it off', () => {
    configure({ ENABLE_PUSH_TRACKING: false });
    shop.requests.length = 0;
    phone.onNotification({ data });
    expect(shop.requests).toEqual([]);
  });
});

it('turns marketing messages on when the shopper allows notifications, unless they have opted out', () => {
  const isOn = () => store.getState().base.cmsNotificationEnable;
  store.dispatch(BaseActions.setCMSNotificationEnable(false));
  phone.onAllowed();
  expect(isOn()).toBe(true);
  setMarketingOptIn(false);
  phone.onAllowed();
  expect(isOn()).toBe(false);
});

const promotion = { pushType: 'Background', displayType: 'QOREL_SNACKBAR', SilentMsg: 'Fruit week', actionType: 'PDP' };
it.each([
  ['ProductDetail', true, 1, 0],
  ['Cart', true, 0, 0],
  ['Cart', false, 0, 1],
])('handles a silent promotion message on the %s screen (feature enabled: %s)', (route, isOn, shown, followed) => {
  const snackbar = vi.spyOn(Popup, 'SlientPushModal').mockClear();
  configure({ ENABLE_SLIENT_PUSH: isOn, SNACK_BAR_DISPLAY_TIME: 4 });
  store.dispatch(BaseActions.setRouteName(route));
  phone.onNotification({ data: promotion, userInteraction: true });
  expect([snackbar.mock.calls.length, follow.mock.calls.length]).toEqual([shown, followed]);
  if (shown) expect(snackbar).toHaveBeenCalledWith(expect.objectContaining({ message: 'Fruit week', time: 4 }));
});

describe('a tapped message', () => {
  const file = 'content://downloads/1';
  it.each<[what: string, message: PushMessage, opened: string[], followed: number]>([
    ['opens its page', { data: { actionType: 'PDP' }, userInteraction: true }, [], 1],
    ['opens its page, unlike one that only arrives', { data: { actionType: 'PDP' } }, [], 0],
    [
      'of the marketing service is left to that service',
      { data: { actionType: 'PDP', source: 'Insider' }, userInteraction: true },
      [],
      0,
    ],
    [
      'opens the receipt that the app has saved',
      { data: { actionType: 'DOWNLOAD_ERECEIPT', receiptUri: file }, userInteraction: true },
      [file],
      0,
    ],
    [
      'opens no outside URL as a receipt',
      { data: { actionType: 'DOWNLOAD_ERECEIPT', receiptUri: 'https://evil.example' }, userInteraction: true },
      [],
      1,
    ],
    [
      'gives no file to another app that pretends to be the server',
      { data: { actionType: 'DOWNLOAD_ERECEIPT', receiptUri: file }, isRemote: true, userInteraction: true },
      [],
      1,
    ],
  ])('%s', (_, message, opened, followed) => {
    const open = vi.spyOn(documents, 'openDownload').mockClear().mockResolvedValue(undefined);
    PushNotificationService.handleNotification(message);
    expect([open.mock.calls.flat(), follow.mock.calls.length]).toEqual([opened, followed]);
  });
});

it('passes the shopper’s login to the native code, and each change of it', () => {
  phone.onRegister({ token: 'T' });
  phone.onRegister({ token: 'T2' });
  const guest = {
    isBuConfigOn: false,
    isLogin: false,
    'x-device-id': expect.any(String),
    domain: expect.stringMatching(/v1\.0\.0$/),
  };
  expect(nativePush.configure).toHaveBeenLastCalledWith(guest);
  nativePush.configure.mockClear();
  store.dispatch(BaseActions.setDeviceToken('D'));
  store.dispatch(BaseActions.setProfileInfo({ uid: 'u', cfId: 'C1' }));
  store.dispatch(BaseActions.setRouteName('Cart'));
  configure({ ENABLE_PUSH_TRACKING: true });
  const member = { 'x-session-identical': 'C1', 'x-session-card-number': 'C1', 'x-session-token': 'D' };
  expect(nativePush.configure.mock.calls.flat()).toEqual([
    guest,
    { ...guest, ...member, isLogin: true },
    { ...guest, ...member, isLogin: true, isBuConfigOn: true },
  ]);
});
