/*
 * Runs the recording service against a recorded SDK and compares the SDK calls, written as
 * strings, in their exact order. Each test gets freshly loaded modules and its own store, because
 * the service keeps its mask, its timer and its queue of routes in module variables. Time is
 * faked, since starting, stopping and unmasking all depend on a pause of one second.
 */
import { createStore } from '@reduxjs/toolkit';
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import type { BuConfig } from '@/services/base/records';

/**
 * The list is split at '|', so ALIPAY and OCTOPUS are the payments made in another app.
 */
const UXCAM = { UXCAM_TOKEN: 'key', IS_UXCAM_AOS_ENABLED: true, ALLOW_SHORT_BREAK_LIST: 'ALIPAY|OCTOPUS' };

async function startApp() {
  // Must come before the imports below: they then load one new set of modules that share the same
  // store and recorder.
  vi.resetModules();
  const { UxcamService: service } = await import('./UxcamService');
  const { default: OneTrustManager } = await import('../consent/OneTrustManager');
  const { recorder } = await import('@/platform/recorder');
  const { setAppStore } = await import('@/store/AppStore');
  const { default: BaseActions } = await import('@/store/base/slice');
  const { reducers } = await import('@/store/reducers');
  const store = createStore(reducers);
  setAppStore(store);
  const configure = (buConfig: BuConfig) => store.dispatch(BaseActions.getBuConfigFromCmsSuccess(buConfig));
  configure({ UXCAM });
  service.trackingPermissionForUxcam(true);
  // The service refuses to start or stop within a second of the stored times, so that second
  // passes here first.
  await vi.advanceTimersByTimeAsync(1000);
  return {
    service,
    configure,
    setConsent: (agrees: boolean) => vi.spyOn(OneTrustManager, 'getConsentStatusForSdkName').mockResolvedValue(agrees),
    /** The calls to the SDK since the last check. */
    async news(wait = 0) {
      // Even a wait of 0 lets the pending promises of the background work finish before the calls
      // are read.
      await vi.advanceTimersByTimeAsync(wait);
      const calls = recorder.list('UXCam').map(({ call, details }) => [call, ...details].join(' '));
      // Clearing means that each check sees only the calls since the previous one.
      recorder.clear();
      return calls;
    },
    async goTo(...routes: string[]) {
      // The routes are handed over without waiting in between, which also tests that the service
      // handles them one at a time.
      routes.forEach((route) => service.uxcamRecordingControl(route));
      return this.news();
    },
  };
}
let app: Awaited<ReturnType<typeof startApp>>;
// Importing all modules can exceed a test's time limit on a busy machine.
beforeAll(() => import('./UxcamService'), 60_000);
beforeEach(async () => {
  vi.useFakeTimers();
  app = await startApp();
});
afterEach(() => void vi.useRealTimers());

it('starts once, tags the screens, and stops on screens that may not be recorded', async () => {
  // The first screen starts and configures the recording and sets the member's properties; the
  // second only adds its tag.
  expect(await app.goTo('Explore', 'Search')).toEqual([
    'optIntoSchematicRecordings',
    'applyOcclusion textFields',
    'start [object Object]',
    'setUserIdentity ',
    'setUserProperty Region HK',
    'setUserProperty Language en',
    'setUserProperty Member_Type guest',
    'screen HOME',
    'screen SEARCH',
  ]);
  expect(await app.goTo('Setting')).toEqual(['stopSessionAndUploadData']);
  await app.news(1000);
  // The second start follows the first at once and is not held back, because `startNewSession`
  // does not renew the stored start time. 'Cart' has no tag of its own in the expected calls.
  expect(await app.goTo('Explore', 'Setting', 'Cart')).toEqual([
    'startNewSession',
    'screen HOME',
    'stopSessionAndUploadData',
    'startNewSession',
  ]);
  // The last recording was stopped only a moment ago.
  expect(await app.goTo('Setting')).toEqual([]);
  // After another second the same screen does stop the recording.
  await app.news(1000);
  expect(await app.goTo('Setting')).toEqual(['stopSessionAndUploadData']);
});

it.each<[string, BuConfig | undefined, boolean]>([
  ['no key', { UXCAM: { ...UXCAM, UXCAM_TOKEN: '' } }, false],
  ['the remote switch', { UXCAM: { ...UXCAM, IS_UXCAM_AOS_ENABLED: false } }, false],
  ['an old Android version', { UXCAM, config: { AOS_SUPPORT_VERSION: 12 } }, false],
  ['missing consent', { UXCAM, config: { IS_ENABLE_ONE_TRUST: true } }, false],
  ['nothing', { UXCAM }, true],
])('recording is prevented by %s', async (_, buConfig, expected) => {
  // Consent is refused in every row, but it counts only where the configuration enables OneTrust.
  // The last row therefore still records.
  app.setConsent(false);
  app.configure(buConfig ?? {});
  expect(await app.service.shouldInitUxcam()).toBe(expected);
  expect((await app.goTo('Explore')).length > 0).toBe(expected);
});

it("keeps a page's own screen name while its route is still being processed", async () => {
  await app.goTo('Explore');
  // Although called before the route change, the page's name is set after the route's, since it
  // waits for the route in progress.
  app.service.setScreenTag('EVOUCHER DETAILS');
  expect(await app.goTo('CouponDetail')).toEqual(['screen ECOUPON DETAILS', 'screen EVOUCHER DETAILS']);
});

it('stops when the customer withdraws consent', async () => {
  app.setConsent(true);
  app.configure({ UXCAM, config: { IS_ENABLE_ONE_TRUST: true } });
  await app.goTo('Explore');
  app.setConsent(false);
  // The event is dropped without a trace. Withdrawing consent does not end the session by itself;
  // the next route change does, even to a screen that may be recorded.
  app.service.sendEvent('late');
  expect(await app.goTo('Search')).toEqual(['stopSessionAndUploadData']);
});

it('masks a payment from its start until the next screen', async () => {
  await app.goTo('Checkout');
  // VISA is not in the list of payments made elsewhere, so the screen is blurred.
  app.service.paymentProcess(true, 'VISA');
  expect(await app.news()).toEqual(['applyOcclusion blur']);
  expect([await app.goTo('CheckoutPaymentGateway'), await app.news(5000)]).toEqual([
    ['screen CHECKOUT PAYMENT GATEWAY'],
    [],
  ]);
  await app.goTo('Cart');
  // The mask survives the payment screen for any length of time. Leaving for 'Cart' starts the
  // delay, which ends at exactly 1000 ms: nothing after 999, removal 1 ms later.
  expect([await app.news(999), await app.news(1)]).toEqual([[], ['removeOcclusion blur']]);
});

it('keeps a payment masked that starts while the previous mask is being removed', async () => {
  await app.goTo('Checkout');
  app.service.paymentProcess(true, 'VISA');
  app.service.paymentProcess(false);
  await app.news(500);
  // Halfway through the delay the new payment cancels the pending removal. Otherwise the blur
  // would vanish 500 ms later, in the middle of the payment.
  app.service.paymentProcess(true, 'VISA');
  expect(await app.news(5000)).toEqual(['applyOcclusion blur']);
});

it('continues the session of customers who pay in another app', async () => {
  await app.goTo('Checkout');
  // OCTOPUS is in the list, so a break is allowed instead of a blur. It lasts through the payment
  // screen and ends with the next recorded one.
  app.service.paymentProcess(true, 'OCTOPUS');
  expect(await app.news()).toEqual(['allowShortBreakForAnotherApp true']);
  expect(await app.goTo('CheckoutPaymentGateway')).toEqual(['screen CHECKOUT PAYMENT GATEWAY']);
  expect(await app.goTo('Cart')).toEqual(['allowShortBreakForAnotherApp false']);
});

it('keeps secrets out of the events', async () => {
  await app.goTo('Explore');
  // An event without a name is ignored, so only the second one shows up.
  app.service.sendEvent('', {});
  app.service.sendEvent('paid', { url: 'https://bank.example/?session=SECRET' });
  expect(await app.news()).toEqual(['paid [object Object]']);
});
