import { inLanguage } from '@/i18n';
import type { NewsMessage } from '@/services/news/records';

export interface NewsTarget {
  contentType: string;
  value?: string;
}

/** What a tap on a message opens. Nothing if the link can't be parsed or has no target in this language. */
export function newsTargetOf(
  { landingType: contentType, langingRefVal }: NewsMessage,
  lang?: string,
): NewsTarget | undefined {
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
