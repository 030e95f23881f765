import type { Context } from 'hono';

export type Language = 'EN' | 'ZT';

/** An address may name its language, as en_hk or zh_hk; else the header tells it. */
export const languageOf = (c: Context): Language =>
  /^(zt|zh)/i.test(c.req.query('lang') ?? c.req.header('Accept-Language') ?? '') ? 'ZT' : 'EN';

const isBilingual = (value: object): value is Record<Language, string> => 'EN' in value && 'ZT' in value;

/** Data files hold each text as {EN, ZT}; this leaves the one in the language asked for, at any depth. */
export function inLanguage(value: unknown, language: Language): unknown {
  if (Array.isArray(value)) return value.map((one) => inLanguage(one, language));
  if (typeof value !== 'object' || value === null) return value;
  if (isBilingual(value)) return value[language];
  return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, inLanguage(inner, language)]));
}
