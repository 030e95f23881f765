import { inLanguage } from '@/i18n';
import type { HashTags } from '@/services/promotions/records';

/** The hashtags in this language, or none if any of them lacks a text, which would leave a gap in the card. */
export function productTags({ tags_en, tags_zh_hk }: HashTags, lang?: string) {
  const tags = inLanguage({ en: tags_en, zt: tags_zh_hk }, lang) ?? [];
  return tags.every(({ display }) => display) ? tags : [];
}
