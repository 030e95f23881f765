/*
 * Tests the consent manager against a real store, with fake timers and a popup that records its
 * questions. Each test gets a freshly loaded app from startApp, supplies a configuration, and
 * answers questions by calling the recorded handlers. The outcome is read from the manager's
 * permission check or from what init resolves to. Stored consent outlives a restart within a test,
 * but is removed between tests.
 */
import { createStore } from '@reduxjs/toolkit';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { DeviceStore } from '@/platform/storage';
import type { BuConfig } from '@/services/base/records';
import settings from '../../../settings.json';

const { UXCamVideo_AN: uxcam } = settings.consent.sdkIds;
/**
 * Consent management needs the switch in "config". The "ONE_TRUST" part is separate, so tests can
 * leave out either one.
 */
const ON = { ONE_TRUST: {}, config: { IS_ENABLE_ONE_TRUST: true } };

/** Restarts the app with a fresh consent manager, and a customer who can be asked. */
async function startApp() {
  // Drops the loaded modules, so the imports below create new ones with no memory of earlier
  // calls. They have to be dynamic: a static import would still refer to the old manager and its
  // old store.
  vi.resetModules();
  const { default: manager } = await import('./OneTrustManager');
  const { OneTrust } = await import('@/platform/sdk/oneTrust');
  const { setAppStore } = await import('@/store/AppStore');
  const { default: BaseActions } = await import('@/store/base/slice');
  const { reducers } = await import('@/store/reducers');
  const { setPopupOpener } = await import('@/components/popup/Popup');
  const store = createStore(reducers);
  setAppStore(store);
  const questions: { yes: () => void; no: () => void }[] = [];
  setPopupOpener((_, { onOk, onCancel }) => {
    // Keeps both answers callable, so a test decides when the customer replies, and can even reply
    // twice to one question.
    questions.push({ yes: () => onOk?.(() => undefined), no: () => onCancel?.(() => undefined) });
    return undefined;
  });
  return {
    manager,
    OneTrust,
    questions,
    configure: (buConfig: BuConfig) => store.dispatch(BaseActions.getBuConfigFromCmsSuccess(buConfig)),
    mayRecord: () => manager.validatePermissionWithSdkId('UXCam'),
  };
}
let app: Awaited<ReturnType<typeof startApp>>;
/**
 * The work has already begun when it is passed in. Its delays use fake timers, so awaiting it
 * directly could hang.
 */
const runTimers = async <T>(work: Promise<T>) => {
  await vi.runAllTimersAsync();
  return work;
};

beforeEach(async () => {
  vi.useFakeTimers();
  // Must happen before the app starts, or the new manager could find the consent given in the
  // previous test.
  await DeviceStore.removeItem('consent');
  app = await startApp();
});
afterEach(() => void vi.useRealTimers());

it('starts the service once for each language, even with concurrent calls', async () => {
  const start = vi.spyOn(app.OneTrust, 'startSDK');
  app.configure(ON);
  const { init } = app.manager;
  // Three concurrent calls for two languages lead to two starts, and the later call for "en" adds
  // none.
  await runTimers(Promise.all([init('zh-hk'), init('en'), init('en')]));
  await runTimers(init('en'));
  expect(start.mock.calls.map(([, , language]) => language)).toEqual(['zh-hk', 'en']);
});

it('asks the customer once, and applies every later change', async () => {
  app.configure(ON);
  await runTimers(app.manager.showBannerIfNeeded());
  // An open question is not yet a consent.
  expect(app.mayRecord()).toBe(false);
  app.questions[0]?.yes();
  await runTimers(app.manager.showBannerIfNeeded());
  expect([app.questions.length, app.mayRecord()]).toEqual([1, true]);

  app.manager.showPreferenceUI();
  app.questions[1]?.no();
  await vi.runAllTimersAsync();
  expect([app.mayRecord(), await app.manager.getConsentStatusForSdkName('UXCam')]).toEqual([false, false]);
  // Changes the refusal back into a consent, which the restarted app must then find in storage.
  app.questions[1]?.yes();
  await vi.runAllTimersAsync();

  // Restarts without clearing the storage, unlike the step before each test.
  app = await startApp();
  app.configure(ON);
  expect(await runTimers(app.manager.init('en'))).toContain(uxcam);
});

it('waits for its configuration, but not indefinitely', async () => {
  const answer = app.manager.init('en');
  await vi.advanceTimersByTimeAsync(1000);
  app.configure(ON);
  expect(await runTimers(answer)).toBeDefined();

  app.configure({ config: ON.config });
  const late = app.manager.init('en');
  // The "ONE_TRUST" part never arrives here, so init has to settle by itself within these 5.1
  // seconds.
  await vi.advanceTimersByTimeAsync(5100);
  expect(await late).toBeDefined();
});

it('asks nothing if consent management is switched off', async () => {
  app.configure({ ONE_TRUST: {} });
  await runTimers(app.manager.showBannerIfNeeded());
  app.manager.showPreferenceUI();
  expect([app.questions, await runTimers(app.manager.init('en'))]).toEqual([[], undefined]);
});

it('treats an unreachable service as a refusal, and retries later', async () => {
  // Only the first start fails. The attempt made by showBannerIfNeeded gets through, which is why
  // a question appears.
  vi.spyOn(app.OneTrust, 'startSDK').mockRejectedValueOnce(new Error('offline'));
  app.configure(ON);
  expect(await runTimers(app.manager.init('en'))).toBeUndefined();
  await runTimers(app.manager.showBannerIfNeeded());
  expect(app.questions).toHaveLength(1);
});
