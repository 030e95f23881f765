import { inLanguage } from '@/i18n';

/** `url` is either a path, or JSON with a path for each language. */
export function pathInLanguage(url?: string) {
  if (!url?.startsWith('{')) return url;
  try {
    const paths = JSON.parse(url) as { EN?: string; ZT?: string };
    return inLanguage({ en: paths.EN, zt: paths.ZT });
  } catch {
    return undefined;
  }
}
