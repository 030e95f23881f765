import type { Context } from 'hono';

export type Language = 'EN' | 'ZT';

/** The language in the URL, such as en_hk or zh_hk, or else the one in the header. */
export const languageOf = (c: Context): Language =>
  /^(zt|zh)/i.test(c.req.query('lang') ?? c.req.header('Accept-Language') ?? '') ? 'ZT' : 'EN';

const isBilingual = (value: object): value is Record<Language, string> => 'EN' in value && 'ZT' in value;

/** Data files have each text as {EN, ZT}. This picks the requested language, at any depth. */
export function inLanguage(value: unknown, language: Language): unknown {
  if (Array.isArray(value)) return value.map((one) => inLanguage(one, language));
  if (typeof value !== 'object' || value === null) return value;
  if (isBilingual(value)) return value[language];
  return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, inLanguage(inner, language)]));
}
