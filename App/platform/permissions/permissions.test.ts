import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { setPopupOpener } from '@/components/popup/Popup';
import { setAppStore } from '@/store/AppStore';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { Insider } from '../sdk/insider';
import * as Device from './DevicePermissions';
import { checkNotification, checkTackData, requestGPSLocationPermission } from './PermissionUtils';

const device = vi.hoisted(() => ({
  isLocationOn: true,
  coarse: 'denied',
  fine: 'denied',
  answer: 'granted',
  notifications: 'denied',
  asked: [] as string[],
  system: async () => true,
}));
vi.mock('./facility', () => {
  const location = () => ({ ACCESS_COARSE_LOCATION: device.coarse, ACCESS_FINE_LOCATION: device.fine });
  return {
    isLocationOn: async () => device.isLocationOn,
    checkLocation: async () => location(),
    async requestLocation() {
      device.asked.push('location');
      device.coarse = device.answer;
      return location();
    },
    checkNotifications: async () => device.notifications,
    async requestNotifications() {
      device.asked.push('notifications');
      return (device.notifications = device.answer);
    },
  };
});
vi.mock('./system', () => ({ requestSystemPermission: () => device.system(), androidRelease: 0, apiLevel: 0 }));
vi.mock('./LocationReminder', () => ({ locationReminder: (district: string) => district }));

const HOUR = 3_600_000;
const open = vi.fn();
const outcome = vi.fn();
const callbacks = [() => outcome('granted'), () => outcome('denied')] as const;

beforeEach(() => {
  setAppStore(createAppStore(reducers, function* () {}, []).store);
  setPopupOpener(open);
  Object.assign(device, { isLocationOn: true, coarse: 'denied', fine: 'denied', answer: 'granted', asked: [] });
});
afterEach(() => {
  vi.useRealTimers();
  vi.clearAllMocks();
});

describe('the location permission', () => {
  it.each([
    [{ coarse: 'granted' }, false, 'granted', []],
    [{}, false, 'granted', ['location']],
    [{ answer: 'blocked' }, false, 'denied', ['location']],
    [{}, true, 'denied', []],
    [{ coarse: 'unavailable', fine: 'unavailable' }, false, 'denied', []],
    [{ coarse: 'blocked', fine: 'blocked' }, true, 'denied', []],
    [{ isLocationOn: false }, true, 'denied', []],
  ])('with %o and silent = %s is %s', async (state, silent, result, asked) => {
    Object.assign(device, state);
    await requestGPSLocationPermission(...callbacks, silent);
    expect([outcome.mock.calls, device.asked]).toEqual([[[result]], asked]);
    expect(open).not.toHaveBeenCalled();
  });

  it('leads to a reminder every three days while location services are off', async () => {
    device.isLocationOn = false;
    vi.useFakeTimers({ now: Date.UTC(2024, 2, 5), toFake: ['Date'] });
    const reminders = [];
    for (const hours of [0, 71, 1]) {
      vi.setSystemTime(Date.now() + hours * HOUR);
      await requestGPSLocationPermission(...callbacks);
      reminders.push(open.mock.calls.length);
    }
    expect(reminders).toEqual([1, 1, 2]);
    expect(outcome.mock.calls.flat()).toEqual(['denied', 'denied', 'denied']);
  });

  it('needs the fine location when it asks, but accepts a coarse one that was granted before', async () => {
    await Device.requestLocationPermission(...callbacks);
    await Device.requestLocationPermission(...callbacks);
    expect(outcome.mock.calls.flat()).toEqual(['denied', 'granted']);
    await Device.checkLocationPermission(outcome);
    expect(outcome).toHaveBeenLastCalledWith(false);
    expect(await Device.isLocationReadGranted()).toBe(true);
  });
});

it('sets `requestingPermission` only while a system dialog is open', async () => {
  const answers: ((isAllowed: boolean) => void)[] = [];
  device.system = () => new Promise((resolve) => answers.push(resolve));
  const permission = Device.requestCameraPermission(...callbacks);
  expect(Device.requestingPermission).toBe(true);
  answers[0]?.(false);
  await permission;
  expect([Device.requestingPermission, outcome.mock.calls]).toEqual([false, [['denied']]]);

  device.system = () => Promise.reject(new Error('no activity'));
  await Device.requestCameraPermission(...callbacks);
  expect([Device.requestingPermission, outcome.mock.calls.length]).toEqual([false, 1]);
});

it.each([
  ['granted', false, 'granted', ['granted'], []],
  ['denied', false, 'granted', ['granted'], ['notifications']],
  ['denied', false, 'blocked', ['denied'], ['notifications']],
  ['denied', true, 'granted', ['denied'], []],
  ['blocked', false, 'granted', ['denied'], []],
  ['limited', false, 'granted', [], []],
])('notifications: status %s, silent = %s, answer %s', async (notifications, silent, answer, results, asked) => {
  Object.assign(device, { notifications, answer });
  await Device.requestNotificationPermission(...callbacks, silent);
  expect([outcome.mock.calls.flat(), device.asked]).toEqual([results, asked]);
});

it('lets campaigns send messages only if the device shows notifications', async () => {
  const setPushOptIn = vi.spyOn(Insider, 'setPushOptIn');
  for (const status of ['granted', 'blocked']) {
    device.notifications = status;
    await checkNotification();
    await checkNotification(true);
  }
  expect(setPushOptIn.mock.calls).toEqual([[true], [false]]);
});

it('fails to read the tracking status where the system does not ask about tracking', () =>
  expect(checkTackData()).rejects.toBeUndefined());
