/*
 * Wires the app's event sources to the analytics, crash-reporting and session-recording services.
 * connectAnalytics sets up the listeners synchronously, then starts the SDKs in the background.
 * From then on, reports from the HTTP client flow through the wrapped handlers, and a changed
 * profile in the store makes identifyMember update every service in turn. Conversion measurement
 * runs on both paths: after the SDKs have started and after each profile change.
 */
import { FeatureFlags } from '@/config/FeatureFlags';
import { FirebasePerformance } from '@/platform/sdk/performance';
import { Sentry } from '@/platform/sdk/sentry';
import { type HttpReporters, setHttpReporters } from '@/services/http/httpReporters';
import AppStore from '@/store/AppStore';
import { uuid } from '@/utils/CryptoUtils';
import { redact } from '@/utils/redact';
import { createMmkvProductLogger } from './attribution/MmkvProductLogger';
import { allInBackground, inBackground } from './client/allInBackground';
import { FAClient } from './client/FAClient';
import type { CallFailure } from './crash/apiErrors';
import { callApiInfo, SentryAddCheckoutAPIBreadcrumb, SentryCaptureAPIError } from './crash/SentrySetup';
import { connectHttpReporters } from './events/connectHttpReporters';
import { InsiderService } from './insider/InsiderService';
import { anyalytics, AnyalyticsConst } from './legacy/anyalytics';
import { setMmkvStorageLogger } from './mmkvStorageLogger';
import { watchConsent, startSdks } from './startSdks';
import { UxcamEvents } from './uxcam/UxcamEvents';
import { UxcamService } from './uxcam/UxcamService';

/** Passes the HTTP client's reports on to analytics and crash reports. */
const listenToCalls = () =>
  setHttpReporters(
    allInBackground({
      breadcrumb: (message: string, data: Readonly<Record<string, unknown>>) =>
        SentryAddCheckoutAPIBreadcrumb({ category: 'API', message, data }),
      context: callApiInfo,
      reportFailedCall: (url: string, failure: unknown, tags: { service: string }) =>
        SentryCaptureAPIError(url, failure as CallFailure, tags),
      // The wrapper gives the report a readable message, while the original error stays attached
      // as its cause.
      exception: (message: string, cause: unknown) =>
        Sentry.captureException(Object.assign(new Error(message, { cause }), { debugLog: true })),
      apiErrorEvent: UxcamEvents.apiErrorEvent,
      // The trace opens and closes within this report, so the measurements of the call travel as
      // metrics. Attributes are text and pass through redact first. Both must be added before the
      // trace stops.
      async reportSlowCall(
        name: string,
        attributes: Readonly<Record<string, string>>,
        metrics: Readonly<Record<string, number>>,
      ) {
        const trace = await FirebasePerformance.startTrace(name);
        for (const [key, value] of Object.entries(redact(attributes))) trace.putAttribute(key, value);
        for (const [key, value] of Object.entries(metrics)) trace.putMetric(key, value);
        await trace.stop();
      },
    } satisfies Partial<HttpReporters>),
  );

/** On-device conversion measurement: the device itself determines whether an advertisement led to a conversion. */
function measureConversions() {
  if (!FeatureFlags.enableFirebaseAnalyticsOnDeviceConversionMeasurement()) return;
  // Both defaults are needed: there may be no profile, or a profile without an address.
  const { defaultAddress: { email, iv, mobileNumberCountryCode } = {}, mobileNumber } =
    AppStore.getState().base.profileInfo ?? {};
  // The e-mail address is encrypted until a new member has completed the sign-up.
  const address = iv ? undefined : email;
  // The client prefers the e-mail address. Without one it uses the phone number, provided that the
  // country code is known too, so a member with an encrypted address can still be measured by
  // phone.
  FAClient.initOnDeviceConversionMeasurement(address, mobileNumberCountryCode, mobileNumber);
}

function identifyMember() {
  const { base } = AppStore.getState();
  anyalytics.initUserProperty(base);
  FAClient.setCrashAnalyticsUserProperties();
  UxcamService.updateUserIdentity();
  InsiderService.setMemberProfileCustomAttribute();
  measureConversions();
}

/** Notifies all services of a login or logout. */
function watchMember() {
  // Starts with the present profile, so a member who is already logged in does not count as a
  // change.
  let lastProfile = AppStore.getState().base.profileInfo;
  AppStore.subscribe(() => {
    const { profileInfo } = AppStore.getState().base;
    // The store calls this after every action. Comparing references is cheap, and any new profile
    // object counts as a change, even for the same member.
    if (profileInfo === lastProfile) return;
    // Must precede identifyMember: if a service dispatched an action, the nested call would
    // otherwise see the old profile and notify everyone again.
    lastProfile = profileInfo;
    identifyMember();
  });
}

/** Connects the event sources to their receivers, and starts the SDKs that are allowed. */
export function connectAnalytics() {
  connectHttpReporters();
  listenToCalls();
  const logger = createMmkvProductLogger();
  // Outdated records are cleared before storage gets the logger and can use it.
  logger.clearMmkvProductOutdatedRecords();
  setMmkvStorageLogger(logger);
  anyalytics.setCommonParam(AnyalyticsConst.PARAMS_PARAMS_SESSION_ID, uuid());
  watchConsent();
  watchMember();
  inBackground(async () => {
    await startSdks();
    // watchMember reports only changes, so a member who was logged in from the start is measured
    // here. This waits for the SDKs, and is skipped if starting them fails.
    measureConversions();
  });
}
