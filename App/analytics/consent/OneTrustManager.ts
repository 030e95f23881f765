/*
 * Starts the consent SDK in one language at a time and keeps the store's list of agreed SDK IDs in
 * step with the shopper's answers. init waits for the configuration, then joins a running start,
 * reads the answers again or starts the SDK anew; the banner methods build on it. Once a start
 * succeeds, listeners pass later changes to the store. validatePermissionWithSdkId answers at once
 * from that list, whereas getConsentStatusForSdkName asks the SDK itself.
 */
import { FeatureFlags } from '@/config/FeatureFlags';
import { inLanguage } from '@/i18n';
import { OneTrust, type ConsentLanguage } from '@/platform/sdk/oneTrust';
import AppStore from '@/store/AppStore';
import OneTrustActions from '@/store/one-trust/slice';
import settings from '../../../settings.json';

export const OneTrustSDKName = {
  FirebaseAnalytics: 'FirebaseAnalytics',
  Insider: 'Insider',
  UXCam: 'UXCam',
  Sentry: 'SentryReact',
  FacebookAnalytics: 'FacebookAnalytics',
} as const;
export const OneTrustLanguageCode = { zt: 'zh-hk', en: 'en' } as const;

const { contentHost, sdkIds } = settings.consent;
/** SDKs with the same ID on both platforms are listed twice. */
const WATCHED = Object.values(sdkIds);
const ID_OF_SDK: Readonly<Record<string, string>> = {
  [OneTrustSDKName.FirebaseAnalytics]: sdkIds.FirebaseAnalytics_AN,
  [OneTrustSDKName.Insider]: sdkIds.InsiderMobile_AN,
  [OneTrustSDKName.UXCam]: sdkIds.UXCamVideo_AN,
  [OneTrustSDKName.Sentry]: sdkIds.SentryReact_AN,
  [OneTrustSDKName.FacebookAnalytics]: sdkIds.FacebookAnalytics_AN,
};
/**
 * Any other status, like a failed query, counts as no consent.
 */
const CONSENT_GIVEN = 1;
const MAX_WAIT = 5000;

type Consented = readonly string[] | undefined;
let startedLanguage: ConsentLanguage | undefined;
/**
 * Set while a start is in progress, so that callers with the same language share its result
 * instead of starting the SDK twice.
 */
let runningStart: { language: ConsentLanguage; result: Promise<Consented> } | undefined;
let isListening = false;

const currentLanguage = () => inLanguage(OneTrustLanguageCode);

async function waitForOneTrustConfigLoaded() {
  // Gives up after 5 seconds, looking every 100 ms; init then goes by whatever the feature flag
  // says.
  const deadline = Date.now() + MAX_WAIT;
  while (!AppStore.getState().base.buConfig?.ONE_TRUST && Date.now() < deadline)
    await new Promise((resolve) => setTimeout(resolve, 100));
}

/** If the consent service fails, there is no consent. */
const hasAgreed = (id: string) =>
  OneTrust.getConsentStatusForSDKId(id).then(
    (status) => status === CONSENT_GIVEN,
    () => false,
  );

async function readConsent(): Promise<readonly string[]> {
  // Promise.all keeps the order of WATCHED, so answers[i] belongs to WATCHED[i]: answers of true,
  // false, true keep the first and third ID.
  const answers = await Promise.all(WATCHED.map(hasAgreed));
  const agreed = WATCHED.filter((_, i) => answers[i]);
  AppStore.dispatch(OneTrustActions.setAvailableSdkIds(agreed));
  return agreed;
}

function watchConsent() {
  // A change of language runs start again, and a second set of listeners would dispatch each
  // change twice.
  if (isListening) return;
  isListening = true;
  OneTrust.setBroadcastAllowedValues(WATCHED);
  for (const watched of WATCHED)
    OneTrust.listenForConsentChanges(watched, (id, status) =>
      AppStore.dispatch(
        status === CONSENT_GIVEN ? OneTrustActions.addAvailableSdkId(id) : OneTrustActions.removeAvailableSdkId(id),
      ),
    );
}

async function start(language: ConsentLanguage): Promise<Consented> {
  try {
    await OneTrust.startSDK(contentHost, FeatureFlags.getOneTrustAosDomainIdentifier(), language);
    // Set only after startSDK succeeds, so a failed start is tried again by the next init.
    startedLanguage = language;
    const agreed = await readConsent();
    watchConsent();
    return agreed;
  } catch {
    return undefined;
  } finally {
    runningStart = undefined;
  }
}

/**
 * Returns the IDs of the SDKs that the shopper has consented to, or undefined if consent is not managed or can't be
 * read.
 */
async function init(language: ConsentLanguage): Promise<Consented> {
  await waitForOneTrustConfigLoaded();
  if (!FeatureFlags.isEnableOneTrust()) return undefined;
  // Looped, because another waiting caller may have begun a start in yet another language by the
  // time this one resumes.
  while (runningStart && runningStart.language !== language) await runningStart.result;
  if (runningStart) return runningStart.result;
  if (startedLanguage === language) return readConsent();
  runningStart = { language, result: start(language) };
  return runningStart.result;
}

const getSdkIdBySdkName = (name: string) => ID_OF_SDK[name];

export function showPreferenceUI() {
  if (FeatureFlags.isEnableOneTrust()) OneTrust.showBannerUI();
}

/** Asks the shopper which third-party SDKs the app may use, and reads the answers. */
const OneTrustManager = {
  init,
  prepareBannerIfNeeded: (language = currentLanguage()) => init(language),
  async showBannerIfNeeded(language = currentLanguage()) {
    await init(language);
    if (FeatureFlags.isEnableOneTrust() && startedLanguage === language && (await OneTrust.shouldShowBanner()))
      OneTrust.showBannerUI();
  },
  validatePermissionWithSdkId(name: string) {
    const id = getSdkIdBySdkName(name);
    return id !== undefined && AppStore.getState().oneTrust.availableSdkIds.includes(id);
  },
  showPreferenceUI,
  getSdkIdBySdkName,
  async getConsentStatusForSdkName(name: string) {
    const id = getSdkIdBySdkName(name);
    return id !== undefined && hasAgreed(id);
  },
};
export default OneTrustManager;
