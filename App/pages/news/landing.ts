import { inLanguage } from '@/i18n';
import type { NewsMessage } from '@/services/news/records';

export interface Landing {
  contentType: string;
  value?: string;
}

/** Where a tap on a message leads. A link that cannot be read, or has no place in this language, leads nowhere. */
export function landingOf(
  { landingType: contentType, langingRefVal }: NewsMessage,
  lang?: string,
): Landing | undefined {
  if (!contentType) return undefined;
  const text = String(langingRefVal ?? '');
  const value = text.startsWith('{"') ? valueIn(text, lang) : text;
  return value || contentType === 'BAG' ? { contentType, value } : undefined;
}

function valueIn(json: string, lang?: string) {
  try {
    const value = (JSON.parse(json) as Record<string, unknown>)[inLanguage({ en: 'en', zt: 'zh_HK' }, lang)];
    return typeof value === 'string' ? value : undefined;
  } catch {
    return undefined;
  }
}
