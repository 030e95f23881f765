/*
 * Starts the analytics SDKs according to the shopper's consent and stops them when it is
 * withdrawn. `startSdks` turns the list of agreed ids into a yes or no for individual SDKs, then
 * sets the user properties and initializes Insider in sequence. `watchConsent` compares each new
 * list of ids in the store with the previous one and runs the matching entries of `STOP`.
 */
import { FeatureFlags } from '@/config/FeatureFlags';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { Facebook } from '@/platform/sdk/facebook';
import { requestTrackingPermission } from '@/platform/sdk/tracking';
import AppStore from '@/store/AppStore';
import { inBackground } from './client/allInBackground';
import { FAClient } from './client/FAClient';
import OneTrustManager, { OneTrustSDKName } from './consent/OneTrustManager';
import { initSentry, stopCrashReports } from './crash/SentrySetup';
import { FAEventLogger } from './events/FAEventLogger';
import { InsiderService } from './insider/InsiderService';
import { anyalytics, trackAppOpen } from './legacy/anyalytics';
import { UxcamService } from './uxcam/UxcamService';

async function facebookSDKInit() {
  Facebook.start();
  const answer = await requestTrackingPermission();
  // Any answer other than 'denied' and 'blocked' counts as permission.
  UxcamService.trackingPermissionForUxcam(answer !== 'denied' && answer !== 'blocked');
}

async function initUserProperty() {
  const { base } = AppStore.getState();
  anyalytics.initUserProperty(base);
  await FAClient.initUserProperty(base);
}

/**
 * Starts the third-party SDKs that the shopper has consented to. The configuration must have loaded, because it
 * determines whether consent is needed. Consent that is given later takes effect at the next start.
 */
export async function startSdks() {
  // Undefined means that no consent is needed, and an empty list that nothing was agreed to. A
  // missing answer must therefore become [], or it would count as consent to everything.
  const agreed = FeatureFlags.isEnableOneTrust() ? ((await OneTrustManager.prepareBannerIfNeeded()) ?? []) : undefined;
  const hasConsentFor = (name: string) => !agreed || agreed.includes(OneTrustManager.getSdkIdBySdkName(name) ?? '');

  // This isn't awaited, because it includes the permission request, and the SDKs below shouldn't
  // wait for the shopper's answer.
  if (hasConsentFor(OneTrustSDKName.FacebookAnalytics)) inBackground(facebookSDKInit);
  if (hasConsentFor(OneTrustSDKName.Sentry)) initSentry();
  if (hasConsentFor(OneTrustSDKName.FirebaseAnalytics)) {
    trackAppOpen();
    FAEventLogger.sentAppOpen();
  }
  // These steps run in turn: if one is rejected, the later ones don't run, and the member's
  // attribute is set only after Insider's initialization.
  await initUserProperty();
  await InsiderService.initInsider();
  InsiderService.setMemberProfileCustomAttribute();
}

const STOP: Readonly<Record<string, () => unknown>> = {
  [OneTrustSDKName.FirebaseAnalytics]: () => FirebaseAnalytics.setCollectionEnabled(false),
  [OneTrustSDKName.Insider]: () => InsiderService.setGDPRConsent(false),
  // UXCam's recording control is asked again for the current route, at a time when the store
  // already holds the reduced consent.
  [OneTrustSDKName.UXCam]: () => UxcamService.uxcamRecordingControl(AppStore.getState().base.routeName ?? ''),
  [OneTrustSDKName.Sentry]: stopCrashReports,
  [OneTrustSDKName.FacebookAnalytics]: () => Facebook.stop(),
};

/** Withdrawn consent takes effect immediately. */
export function watchConsent() {
  let previousIds = AppStore.getState().oneTrust.availableSdkIds;
  AppStore.subscribe(() => {
    const { availableSdkIds: now } = AppStore.getState().oneTrust;
    // The listener runs after every change in the store, so unrelated changes are dismissed by
    // comparing references.
    if (now === previousIds) return;
    // Going from ['a', 'b'] to ['b', 'c'] withdraws only 'a'. The added 'c' starts nothing here.
    const withdrawnIds = previousIds.filter((id) => !now.includes(id));
    // The list is replaced before the stops run, so that a state change they cause doesn't stop
    // the same SDKs again.
    previousIds = now;
    for (const [name, stop] of Object.entries(STOP))
      if (withdrawnIds.includes(OneTrustManager.getSdkIdBySdkName(name) ?? '')) inBackground(stop);
  });
}
