import { quietly } from '@/analytics/client/quietly';
import { InsiderService } from '@/analytics/insider/InsiderService';
import { FeatureFlags } from '@/config/FeatureFlags';
import { checkNotifications } from '@/platform/permissions/facility';
import { Insider } from '@/platform/sdk/insider';

/** Tells the marketing service whether its push messages can arrive. */
export function checkNotification(insiderDisabled = false) {
  if (insiderDisabled || !InsiderService.getInsiderIsInit()) return;
  quietly(async () => Insider.setPushOptIn((await checkNotifications()) === 'granted'));
}

/** Lets the marketing service speak the shopper's language, and push it where the device allows that. Nobody waits for it. */
export const setInsiderLanguage = (lang?: string) =>
  quietly(() => {
    const isDisabled = FeatureFlags.disableInsider();
    if (!isDisabled && InsiderService.getInsiderIsInit()) {
      const isEnglish = lang === 'EN';
      Insider.setTextAttributes({ app_language: isEnglish ? 'en_US' : 'zh_TW' });
      Insider.setLanguage(isEnglish ? 'English' : 'Chinese', isEnglish ? 'en_US' : 'zh_tw');
    }
    checkNotification(isDisabled);
  });
