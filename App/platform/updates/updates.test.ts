import { beforeEach, describe, expect, it, vi } from 'vitest';
import { createSandbox } from '../../../sandbox/app';

const { app } = createSandbox();
const MINUTE = 60_000;

/** Starts the app with the phone's stored data, and a server that has an update of this kind. */
async function startApp(kind = '', { key = 'sandbox', manufacturer = 'Larch' } = {}) {
  vi.resetModules();
  vi.doMock('../device/details', () => ({ details: { manufacturer } }));
  vi.doMock('../restart', () => ({ restartApp: async () => {} }));
  const { setAppStore } = await import('@/store/AppStore');
  const { default: BaseActions } = await import('@/store/base/slice');
  const { createAppStore } = await import('@/store/createAppStore');
  const { reducers } = await import('@/store/reducers');
  const { store } = createAppStore(reducers, function* () {}, []);
  setAppStore(store);
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { CODE_PUSH_AOS_KEY: key } }));

  const calls: string[] = [];
  vi.stubGlobal('fetch', async (address: string) => {
    calls.push(new URL(address).pathname);
    return app.request(address, { headers: { Cookie: `sandbox-update=${kind}` } });
  });
  const { DeviceEventEmitter } = await import('react-native');
  const helpers = await import('./CodePushHelpers');
  const { Crashlytics } = await import('../sdk/crashlytics');
  const reports: boolean[] = [];
  DeviceEventEmitter.removeAllListeners(helpers.CODE_PUSH_PACKAGE_UPDATED);
  DeviceEventEmitter.addListener(helpers.CODE_PUSH_PACKAGE_UPDATED, (isMandatory: boolean) =>
    reports.push(isMandatory),
  );
  const { storage } = await import('@/utils/storage');
  return { ...helpers, Crashlytics, storage, calls, told: reports };
}

let today = Date.now();
beforeEach(() => {
  vi.useFakeTimers({ now: (today += 60 * MINUTE) });
  return () => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  };
});

describe('an update', () => {
  it.each([
    ['mandatory', [true]],
    ['optional', [false]],
    ['forged', []],
    ['', []],
  ])('of the kind "%s" emits %j', async (kind, expected) => {
    const { CodePushSync, told: reports, storage } = await startApp(kind);
    storage.delete('UPDATE_LABEL');
    await CodePushSync();
    expect(reports).toEqual(expected);
    expect(storage.getString('UPDATE_LABEL')).toBe(expected.length ? 'sandbox-2' : undefined);
  });

  it('runs after the next start, and is not offered again', async () => {
    const first = await startApp('optional');
    first.storage.delete('UPDATE_LABEL');
    await first.CodePushSync();
    await first.CodePushRestart();
    expect(first.storage.getString(first.CODE_PUSH_LABEL_KEY)).toBe('sandbox-2');

    vi.advanceTimersByTime(3 * MINUTE);
    const second = await startApp('optional');
    await second.CodePushSync();
    expect(second.told).toEqual([]);
    expect(second.storage.getString(second.CODE_PUSH_LABEL_KEY)).toBe('sandbox-2');
  });

  it('is dropped when the app store has installed a newer build', async () => {
    const { CodePushSync, storage, CODE_PUSH_LABEL_KEY } = await startApp();
    storage.set('UPDATE_LABEL', 'sandbox-1');
    storage.set('CODEPUSH_VERSION', 'an older build');
    await CodePushSync();
    expect([storage.getString('UPDATE_LABEL'), storage.getString(CODE_PUSH_LABEL_KEY)]).toEqual([undefined, undefined]);
    storage.delete('CODEPUSH_VERSION');
  });

  it('that fails to restart the app does not keep a member logged in at the next start', async () => {
    const { CodePushRestart } = await startApp();
    const { UpdateService } = await import('./service');
    vi.spyOn(UpdateService, 'restart').mockRejectedValue(new Error('Disk full'));
    await expect(CodePushRestart()).rejects.toThrow('Disk full');
    await startApp();
    expect(await (await import('../otherTabs.ts')).otherTabs.isSameVisit()).toBe(false);
  });
});

it('checks for updates every two minutes at most, also after the phone’s clock was set back', async () => {
  const { CodePushSync, calls } = await startApp();
  await Promise.all([CodePushSync(), CodePushSync()]);
  const once = calls.length;
  vi.advanceTimersByTime(MINUTE);
  await CodePushSync();
  expect(calls).toHaveLength(once);
  vi.advanceTimersByTime(MINUTE + 1000);
  await CodePushSync();
  expect(calls).toHaveLength(2 * once);
  vi.setSystemTime(Date.now() - 24 * 60 * MINUTE);
  await CodePushSync();
  expect(calls).toHaveLength(3 * once);
});

it.each([{ key: '' }, { manufacturer: 'HUAWEI' }])('does nothing with %j', async (phone) => {
  const { CodePushSync, Crashlytics, calls } = await startApp('mandatory', phone);
  const pause = vi.spyOn(Crashlytics, 'setPaused');
  await CodePushSync();
  expect([calls, pause.mock.calls]).toEqual([[], []]);
});

it.each([true, false])('pauses crash reports, and resumes them only if they are allowed: %s', async (isAllowed) => {
  const { CodePushSync, Crashlytics, storage } = await startApp('mandatory');
  storage.delete('UPDATE_LABEL');
  await Crashlytics.setCollectionEnabled(isAllowed);
  await CodePushSync();
  expect(Crashlytics.isCollectionEnabled()).toBe(false);
  await CodePushSync();
  expect(Crashlytics.isCollectionEnabled()).toBe(isAllowed);
});

it('resolves even if the request fails', async () => {
  const { CodePushSync, told: reports } = await startApp('mandatory');
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('fetch failed')));
  await expect(CodePushSync()).resolves.toBeUndefined();
  expect(reports).toEqual([]);
});
