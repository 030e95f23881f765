import { I18n, inLanguage } from '@/i18n';
import type { Profile } from '@/services/account/records';

/** "Hello, Ka Ho!" */
export function greeting(profile?: Profile) {
  // The first name is in the default address, which a member without orders does not have yet.
  const name = profile?.defaultAddress?.firstName || profile?.firstName || '';
  const hello = I18n.t('hello');
  return inLanguage({ en: `${hello}, ${name}!`, zt: `${name} ${hello}!` });
}
