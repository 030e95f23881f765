import type { HashTags } from '@/services/promotions/records';

/** Tags without a text would leave holes in the card, so one is enough to leave it out. */
export function tagsOf({ tags_en, tags_zh_hk }: HashTags, lang?: string) {
  const tags = (lang === 'ZT' ? tags_zh_hk : tags_en) ?? [];
  return tags.every(({ display }) => display) ? tags : [];
}
