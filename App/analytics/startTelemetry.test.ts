/*
 * Tests the start of the app as a whole: what the recorded services receive before consent, with
 * it, after a logout and after a withdrawal. `startApp` loads new copies of the modules, starts
 * telemetry on a new store and returns actions that play the customer's part. The arrival of the
 * configuration is what connects analytics, so steps before `configure` run while it is still
 * unknown what may be sent. Tests then read `news`, which also empties the record, so each reading
 * covers one phase.
 */
import { createStore } from '@reduxjs/toolkit';
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { DeviceStore } from '@/platform/storage';
import type { Profile } from '@/services/account/records';
import type { BuConfig } from '@/services/base/records';

// Network changes become a subscription that never fires and whose unsubscribe function does
// nothing. `doMock` isn't hoisted like `mock`, which suffices because the app's modules are
// imported dynamically after this line.
vi.doMock('@/platform/network', () => ({ onNetworkChange: () => () => undefined }));

const UXCAM = { UXCAM_TOKEN: 'key', IS_UXCAM_AOS_ENABLED: true };
/**
 * This shop asks for consent. The test of the conversion measurement uses a configuration without
 * this flag, and therefore saves no answer first.
 */
const ASKING: BuConfig = { ONE_TRUST: {}, UXCAM, config: { IS_ENABLE_ONE_TRUST: true } };
/**
 * The value is distinctive, so that a plain text search can find it anywhere in the recorded
 * calls.
 */
const SECRET = 'S3cr3t-0nly';

/** Starts the app with a sandbox. */
async function startApp() {
  // Emptying the module cache makes the imports below create new singletons for each start. They
  // must stay dynamic and below this line, because a copy imported earlier could hold another
  // recorder or store, whose calls would go unnoticed.
  vi.resetModules();
  const { recorder } = await import('@/platform/recorder');
  const { setAppStore } = await import('@/store/AppStore');
  const { reducers } = await import('@/store/reducers');
  const { default: BaseActions } = await import('@/store/base/slice');
  const { UxcamService } = await import('./uxcam/UxcamService');
  const { SentryLogCheckoutStep } = await import('./crash/SentrySetup');
  const { default: OneTrustManager } = await import('./consent/OneTrustManager');
  const { startTelemetry } = await import('./startTelemetry');
  // Loading this in advance lets the dynamic import in `startTelemetry` find it in the cache. The
  // fake clock has no control over how long real loading takes.
  await import('./connectAnalytics');
  const { openSandbox } = await import('../../tests/sandbox');
  const { UserApi } = await import('@/services/account/UserApi');
  const { VopApi } = await import('@/services/bank-offers/VopApi');
  const { AppDeviceApi } = await import('@/services/base/AppDeviceApi');
  const { OathTokenRequestParams } = await import('@/services/authorization/tokenRequests');
  const { NexoClient } = await import('./recommendation/NexoClient');
  const store = createStore(reducers);
  // The store must be in place before telemetry starts, because `startTelemetry` subscribes to it
  // to wait for the configuration.
  setAppStore(store);
  startTelemetry();
  // The async variant also lets promises settle between the timers, so delayed work and what
  // follows from it is done before the next check.
  const runTimers = () => vi.advanceTimersByTimeAsync(1100);
  return {
    shop: openSandbox(),
    calls: { AppDeviceApi, NexoClient, OathTokenRequestParams, UserApi, VopApi },
    setVeltraToken: (token: string) => void store.dispatch(BaseActions.setVeltraToken(token)),
    settle: runTimers,
    async configure(buConfig: BuConfig) {
      store.dispatch(BaseActions.getBuConfigFromCmsSuccess(buConfig));
      await runTimers();
    },
    async setMember(profile: Profile) {
      store.dispatch(BaseActions.setProfileInfo(profile));
      await runTimers();
    },
    // Plays a customer who opens the preferences and declines. The opener shows nothing and calls
    // `onCancel` at once, and it has to be installed before `showPreferenceUI` asks for a popup.
    async refuse() {
      const { setPopupOpener } = await import('@/components/popup/Popup');
      setPopupOpener((_, { onCancel }) => {
        onCancel?.(() => undefined);
        return undefined;
      });
      OneTrustManager.showPreferenceUI();
      await runTimers();
    },
    // No navigation runs in these tests, so crash reporting and the session recording are told of
    // the new screen directly.
    async goTo(route: string) {
      SentryLogCheckoutStep(route);
      UxcamService.uxcamRecordingControl(route);
      await runTimers();
    },
    /** The services that have received something since the last check, and all of it as one text. */
    news() {
      const list = recorder.list();
      recorder.clear();
      // The text covers the names, calls and arguments of all services, so one search shows
      // whether a value has reached any of them.
      return { told: [...new Set(list.map(({ sdk }) => sdk))].toSorted(), text: JSON.stringify(list) };
    },
  };
}
/**
 * "1" is consent and "0" a refusal. The tests save it before the app starts, like an answer from
 * an earlier visit.
 */
const saveConsent = (text: '0' | '1') => DeviceStore.setItem('consent', text);

// Importing all modules can exceed a test's time limit on a busy machine.
beforeAll(() => Promise.all([import('./connectAnalytics'), import('../../tests/sandbox')]), 60_000);
beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockReturnValue(undefined);
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

it('sends nothing to any service before the customer has consented', async () => {
  const app = await startApp();
  await app.settle();
  // Without a configuration it is unknown whether consent is needed, so even the call that
  // disables collection has to wait.
  expect(app.news().told).toEqual([]);
  await app.configure(ASKING);
  await app.setMember({ uid: 'amy', loyaltyInformation: { memberNumber: '7700077' } });
  await app.goTo('Cart');
  const { told, text } = app.news();
  // Analytics is only told that it may not collect data.
  expect(told).toEqual(['Firebase Analytics', 'OneTrust']);
  expect(text).toContain('"setCollectionEnabled","details":[false]');
  expect(text).not.toContain('7700077');
});

it('starts the services with consent, identifies the member, and clears their data after a logout', async () => {
  await saveConsent('1');
  const app = await startApp();
  await app.configure(ASKING);
  await app.goTo('Explore');
  // These four must also hear of the login and the logout. Facebook and Sentry are checked at the
  // start only.
  const services = ['Crashlytics', 'Firebase Analytics', 'Insider', 'UXCam'];
  expect(app.news().told).toEqual(expect.arrayContaining([...services, 'Facebook', 'Sentry']));

  const loyaltyInformation = { memberNumber: '7700077', cardNumber: '8800088' };
  await app.setMember({ uid: 'amy', loyaltyInformation });
  const login = app.news();
  expect(login.told).toEqual(expect.arrayContaining(services));
  expect(login.text).toContain('7700077');
  // A logout is an empty profile. The four services must each be called again, now without either
  // number, instead of keeping the member silently.
  await app.setMember({});
  const logout = app.news();
  expect(logout.told).toEqual(expect.arrayContaining(services));
  expect(logout.text).not.toMatch(/7700077|8800088/);
});

it.each([
  ['1', 'all earlier events, starting with the opening of the app', ['app_open', 'nav_bar_tab']],
  ['0', 'nothing', []],
] as const)('after the consent answer "%s", analytics receives %s', async (yesOrNo, _, expectedEvents) => {
  await saveConsent(yesOrNo);
  const app = await startApp();
  const { FAEventLogger } = await import('./events/FAEventLogger');
  // This is logged before the configuration arrives, so it has to be held back. With consent it
  // must come out after app_open, although that event is logged later, when the SDKs start.
  FAEventLogger.sendNavBarTabEventLog('Cart');
  await app.configure(ASKING);
  // With the global flag, `match` returns the names in the order in which they were sent, so this
  // checks both order and number. It returns null if there are none, hence the fallback.
  expect(app.news().text.match(/app_open|nav_bar_tab/g) ?? []).toEqual(expectedEvents);
});

it('starts the on-device conversion measurement if the shop has enabled it', async () => {
  const app = await startApp();
  await app.configure({ config: { ENABLE_FIREBASE_ANALYTICS_ON_DEVICE_CONVERSION_MEASUREMENT: true } });
  // Enabling the measurement isn't enough to start it. The call comes once the profile has an
  // email address, here that of the default address.
  expect(app.news().text).not.toContain('startOnDeviceConversion');
  await app.setMember({ uid: 'amy', defaultAddress: { email: 'amy@larchmart.example' } });
  expect(app.news().text).toContain('"startOnDeviceConversion","details":[["email"]]');
});

it('stops all services immediately when the customer withdraws consent', async () => {
  await saveConsent('1');
  const app = await startApp();
  await app.configure(ASKING);
  await app.goTo('Cart');
  // This discards what the start has sent, so that the text below holds only the effects of the
  // withdrawal.
  app.news();
  await app.refuse();
  const { text } = app.news();
  // There is one fragment for each SDK in the `STOP` table of `startSdks`, since each has its own
  // way to stop.
  for (const end of [
    '"setCollectionEnabled","details":[false]',
    '"setGDPRConsent","details":[false]',
    '"UXCam","call":"stopSessionAndUploadData"',
    '"Sentry","call":"close"',
    '"Facebook","call":"stop"',
  ])
    expect(text).toContain(end);
  // A login after the withdrawal must not reach the stopped services or start them again.
  await app.setMember({ uid: 'amy', loyaltyInformation: { memberNumber: '7700077' } });
  await app.goTo('Explore');
  expect(app.news().text).not.toContain('7700077');
});

it('reports failed calls without their secrets', async () => {
  await saveConsent('1');
  const app = await startApp();
  await app.configure(ASKING);
  await app.goTo('Cart');
  // The store holds the secret too, so a call that takes its token from there would also carry it.
  app.setVeltraToken(SECRET);
  const { AppDeviceApi, NexoClient, OathTokenRequestParams: grant, UserApi, VopApi } = app.calls;
  // The secret is passed in form fields, plain arguments and a header, to cover the different ways
  // in which a report could pick it up.
  const calls = [
    () => UserApi.postGetOAuthToken(grant.password('amy', SECRET)),
    () => UserApi.postGetOAuthToken(grant.refreshToken(SECRET)),
    () => UserApi.postGetOAuthToken(grant.authId('77', SECRET)),
    () => UserApi.signUp({ registerForm: { email: 'amy@shop.example', pwd: SECRET } }),
    () => UserApi.zoduderiLinkUpCfCard({ memberCardForm: { memberCardCode: SECRET, password: SECRET } }),
    () => UserApi.validateCashleafAccount({ otpVerify: { passphrase: SECRET, token: SECRET } }),
    () => VopApi.updateCF({ EUID: SECRET, UID: SECRET, CID: SECRET }),
    () => VopApi.checkVopOTP({ passphrase: SECRET, token: SECRET }),
    () => UserApi.ssoTokenFirstSignin(SECRET),
    () => UserApi.getVeltraToken(SECRET),
    () => UserApi.getOmniChatUnreadMessage(SECRET),
    () =>
      AppDeviceApi.updateDeviceToken(
        { tokenType: 'gcm', pushToken: SECRET, receive: true },
        { 'X-Session-Token': SECRET },
      ),
    () => NexoClient.requestInspiredByYourBrowsingProduct(),
    // Records are sent five at a time.
    async () => Array.from({ length: 5 }, () => NexoClient.postNexoCustomerLogin()),
  ];
  // The loop assigns the sandbox's setting directly, so each pass changes how the shop responds.
  // The 14 functions run four times each, 56 runs in all.
  for (app.shop.failure of ['status=500', 'status=400', 'lost=1', ''])
    for (const call of calls) {
      // Awaiting the call here could block the test, since it may need the timers that only
      // `settle` advances. The rejection is expected and is swallowed.
      call().catch(() => undefined);
      await app.settle();
    }
  const { told, text } = app.news();
  // The services must have received reports, including the path of the registration, or the
  // absence of the secret would prove nothing.
  expect(told).toEqual(expect.arrayContaining(['Firebase Analytics', 'Sentry', 'UXCam']));
  expect(text).not.toContain(SECRET);
  expect(text).toContain('/customers/register');
});
