import { FeatureFlags } from '@/config/FeatureFlags';
import { inLanguage } from '@/i18n';
import { details } from '@/platform/device/details';
import { UXCam, type Occlusion } from '@/platform/sdk/uxcam';
import AppStore from '@/store/AppStore';
import UxcamActions from '@/store/uxcam/slice';
import MemberUtils from '@/utils/account/MemberUtils';
import { redact } from '@/utils/redact';
import { inBackground } from '../client/allInBackground';
import OneTrustManager, { OneTrustSDKName } from '../consent/OneTrustManager';
import { allowRecordScreenList, screenNameMap } from './UxcamScreenLists';

const BLUR: Occlusion = { type: 'blur', blurRadius: 10, hideGestures: true };
const TEXT_FIELDS: Occlusion = { type: 'textFields' };
const PAUSE = 1000;
/** The payment screen, on which an existing mask must stay. */
const GATEWAY = 'CheckoutPaymentGateway';

const { dispatch } = AppStore;
const state = () => AppStore.getState().uxcam;
const configuration = () => AppStore.getState().base.buConfig?.UXCAM;
const appKey = () => String(configuration()?.UXCAM_TOKEN ?? '');

/**
 * Whether recording is allowed at the moment. This is checked each time, so that withdrawn consent takes effect
 * immediately.
 */
async function shouldInitUxcam() {
  const isPossible =
    state().allowUxcamTracking &&
    configuration()?.IS_UXCAM_AOS_ENABLED === true &&
    Number(details.osVersion) >= FeatureFlags.getAOSSupportVersion() &&
    appKey() !== '';
  if (!isPossible) return false;
  return !FeatureFlags.isEnableOneTrust() || OneTrustManager.getConsentStatusForSdkName(OneTrustSDKName.UXCam);
}

const ifAllowed = (work: () => unknown) =>
  inBackground(async () => {
    if (await shouldInitUxcam()) await work();
  });

let isMasked = false;
let unmaskTimer: ReturnType<typeof setTimeout> | undefined;
function mask() {
  clearTimeout(unmaskTimer);
  isMasked = true;
  UXCam.applyOcclusion(BLUR);
}
/** Removes the mask with a delay, so that the next screen covers the hidden one first. */
function unmask() {
  if (!isMasked) return;
  clearTimeout(unmaskTimer);
  unmaskTimer = setTimeout(() => {
    isMasked = false;
    UXCam.removeOcclusion(BLUR);
  }, PAUSE);
}

function allowShortBreak(allowed: boolean) {
  if (state().isShortBreakAllowed === allowed) return;
  UXCam.allowShortBreakForAnotherApp(allowed);
  dispatch(UxcamActions.setIsShortBreakAllowed(allowed));
}

function identifyMember() {
  UXCam.setUserIdentity(MemberUtils.getMemberId());
  UXCam.setUserProperty('Region', 'HK');
  UXCam.setUserProperty('Language', inLanguage({ en: 'en', zt: 'zh' }));
  UXCam.setUserProperty('Member_Type', MemberUtils.getMemberType());
}

const hasPassed = (since: string) => Date.now() - Date.parse(since) >= PAUSE;

function startRecordUxcam() {
  if (!hasPassed(state().startRecordTimeISOString)) return;
  if (!state().isFirstSession) {
    UXCam.startNewSession();
    return;
  }
  UXCam.optIntoSchematicRecordings();
  UXCam.applyOcclusion(TEXT_FIELDS);
  UXCam.startWithConfiguration({
    userAppKey: appKey(),
    enableAutomaticScreenNameTagging: false,
    enableImprovedScreenCapture: true,
  });
  identifyMember();
  dispatch(UxcamActions.setIsFirstSession(false));
  dispatch(UxcamActions.setStartRecordTimeISOString());
}

function stop() {
  dispatch(UxcamActions.setStopRecordTimeISOString());
  UXCam.stopSessionAndUploadData();
}
function stopRecordUxcam() {
  if (hasPassed(state().stopRecordTimeISOString)) stop();
}

async function handleRouteChange(routeName: string) {
  const isAllowed = await shouldInitUxcam();
  const isRecording = await UXCam.isRecording();
  if (!isAllowed) {
    if (isRecording) stop();
    return;
  }
  if (!allowRecordScreenList.includes(routeName)) {
    if (isRecording) stopRecordUxcam();
  } else {
    if (routeName !== GATEWAY) {
      unmask();
      allowShortBreak(false);
    }
    if (!isRecording) startRecordUxcam();
  }
  const name = screenNameMap[routeName];
  if (name) UXCam.tagScreenName(name);
}
/** Routes are processed one after the other, because two at once would start two recordings. */
let lastRoute: Promise<unknown> = Promise.resolve();

/** Controls the session recordings. Except for `startRecordUxcam`, nothing is recorded without permission. */
export const UxcamService = {
  shouldInitUxcam,
  trackingPermissionForUxcam: (allowed: boolean) => void dispatch(UxcamActions.setAllowUxcamTracking(allowed)),
  uxcamRecordingControl: (routeName: string) =>
    inBackground(() => (lastRoute = lastRoute.catch(() => undefined).then(() => handleRouteChange(routeName)))),
  startRecordUxcam: () => inBackground(startRecordUxcam),
  stopRecordUxcam: () => inBackground(stopRecordUxcam),
  setScreenTag(name: string) {
    if (!name) return;
    ifAllowed(async () => {
      // A page's own name is more specific than its route's, so it is set last.
      await lastRoute.catch(() => undefined);
      UXCam.tagScreenName(name);
    });
  },
  sendEvent(name: string, properties: Readonly<Record<string, unknown>> = {}) {
    if (name) ifAllowed(() => UXCam.logEvent(name, redact(properties)));
  },
  /** Masks the payment. If the customer pays in another app, the recording waits for their return instead. */
  paymentProcess: (hasStarted: boolean, paymentMode = '') =>
    ifAllowed(async () => {
      if (!(await UXCam.isRecording())) return;
      const elsewhere = String(configuration()?.ALLOW_SHORT_BREAK_LIST ?? '').split('|');
      if (!hasStarted) unmask();
      else if (paymentMode && elsewhere.includes(paymentMode)) allowShortBreak(true);
      else mask();
    }),
  maskFullScreen: (hide: boolean, onlyWhileRecording = false) =>
    ifAllowed(async () => {
      if (onlyWhileRecording && !(await UXCam.isRecording())) return;
      if (hide) mask();
      else unmask();
    }),
  allowShortBreak: (allowed: boolean) => inBackground(() => allowShortBreak(allowed)),
  updateUserIdentity: () => ifAllowed(identifyMember),
  /** For views that the recording SDK masks: it can't detect them without a background. */
  styles: { transparentBackground: { backgroundColor: 'transparent' } },
} as const;
