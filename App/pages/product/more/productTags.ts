import { inLanguage } from '@/i18n';
import type { HashTags } from '@/services/promotions/records';

/** Tags without a text would leave gaps in the card, so a single one hides the whole card. */
export function productTags({ tags_en, tags_zh_hk }: HashTags, lang?: string) {
  const tags = inLanguage({ en: tags_en, zt: tags_zh_hk }, lang) ?? [];
  return tags.every(({ display }) => display) ? tags : [];
}
