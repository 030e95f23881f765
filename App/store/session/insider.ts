import { InsiderService } from '@/analytics/insider/InsiderService';
import { FeatureFlags } from '@/config/FeatureFlags';
import { inLanguage } from '@/i18n';
import { checkNotification } from '@/platform/permissions/PermissionUtils';
import { Insider } from '@/platform/sdk/insider';
import AppStore from '../AppStore';

/** Tells the marketing SDK whether push messages are allowed. */
export async function syncInsiderPushOptIn(insiderDisabled?: boolean) {
  if (InsiderService.getInsiderIsInit()) await checkNotification(insiderDisabled, AppStore.getState().base.hasOptedOut);
}

/** Sets the marketing SDK's language, and tells it whether push messages are allowed. */
export async function setInsiderLanguage(lang?: string) {
  const isDisabled = FeatureFlags.disableInsider();
  if (!isDisabled && InsiderService.getInsiderIsInit()) {
    Insider.setTextAttributes({ app_language: inLanguage({ en: 'en_US', zt: 'zh_TW' }, lang) });
    Insider.setLanguage(
      inLanguage({ en: 'English', zt: 'Chinese' }, lang),
      inLanguage({ en: 'en_US', zt: 'zh_tw' }, lang),
    );
  }
  await syncInsiderPushOptIn(isDisabled);
}
