import { InsiderService } from '@/analytics/insider/InsiderService';
import { FeatureFlags } from '@/config/FeatureFlags';
import { checkNotification as tellWhetherAllowed } from '@/platform/permissions/PermissionUtils';
import { Insider } from '@/platform/sdk/insider';

/** Tells the marketing service whether its push messages can arrive. */
export async function checkNotification(insiderDisabled?: boolean) {
  if (InsiderService.getInsiderIsInit()) await tellWhetherAllowed(insiderDisabled);
}

/** Lets the marketing service speak the shopper's language, and push it where the device allows that. */
export async function setInsiderLanguage(lang?: string) {
  const isDisabled = FeatureFlags.disableInsider();
  if (!isDisabled && InsiderService.getInsiderIsInit()) {
    const isEnglish = lang === 'EN';
    Insider.setTextAttributes({ app_language: isEnglish ? 'en_US' : 'zh_TW' });
    Insider.setLanguage(isEnglish ? 'English' : 'Chinese', isEnglish ? 'en_US' : 'zh_tw');
  }
  await checkNotification(isDisabled);
}
