import { FeatureFlags } from '@/config/FeatureFlags';
import { recorder } from '@/platform/recorder';
import type { Profile } from '@/services/account/records';
import { EventEmitter } from '@/utils/EventEmitter';

const analytics = (call: string, ...details: unknown[]) => recorder.record('analytics', call, ...details);

/** What the session workers tell the services outside the shop. None of them is waited for. */
export const userPropertyFromLoginInfo = (isLogin: boolean, profile: Profile | null) =>
  analytics('userPropertyFromLoginInfo', isLogin, profile !== null);
export const userPropertyFromProfile = (profile: Profile | null) =>
  analytics('userPropertyFromProfile', profile !== null);
export const setUserProperty = (name: string, value: string) => analytics('setUserProperty', name, value);
export const setCommonParam = (name: string, value: string) => analytics('setCommonParam', name, value);
export const sendCustomerLoginFailEventLog = () => analytics('sendCustomerLoginFailEventLog');
export const sendSignUpEventLog = () => analytics('sendSignUpEventLog');
export const sendSAPApiFailureEventLog = (_memberNumber: string | undefined, context: string) =>
  analytics('sendSAPApiFailureEventLog', context);

export const reportAuthLogout = (report: { reason: 'token_invalid'; hadPendingRetry: boolean }) =>
  recorder.record('telemetry', 'reportAuthLogout', report);
export const clearUserIdentifier = () => recorder.record('crash-reporter', 'clearUserIdentifier');
/** Tells the push service who is logged in now. */
export const configureAndroid = () => recorder.record('push', 'configureAndroid');

const getInsiderIsInit = () => false as boolean;

/** Passes the notification permission on to the marketing service. */
export const checkNotification = (insiderDisabled = FeatureFlags.disableInsider()) => {
  if (!insiderDisabled && getInsiderIsInit()) recorder.record('marketing', 'setPushOptin');
};

export function setInsiderLanguage(lang?: string) {
  if (FeatureFlags.disableInsider() || !getInsiderIsInit()) return;
  const [app_language, locale, language] =
    lang === 'EN' ? ['en_US', 'en_US', 'English'] : ['zh_TW', 'zh_tw', 'Chinese'];
  recorder.record('marketing', 'setLanguage', { app_language, locale, language });
}

export const EventTrigger = {
  trigger: ({ name, params }: { name: string; params: readonly unknown[] }) => EventEmitter.emit(name, ...params),
};
