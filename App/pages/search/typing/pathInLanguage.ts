import { inLanguage } from '@/i18n';

/** One path, or a path for each language as JSON. */
export function pathInLanguage(url?: string) {
  if (!url?.startsWith('{')) return url;
  try {
    const paths = JSON.parse(url) as { EN?: string; ZT?: string };
    return inLanguage({ en: paths.EN, zt: paths.ZT });
  } catch {
    return undefined;
  }
}
