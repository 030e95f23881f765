import { K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { languageOf } from '../language';
import { brands as all } from '../product/catalogue';
import { logoPath } from '../product/media';

/** Brands sorted by their Latin names, those without one last. */
export function brands({ commerce }: Hosts) {
  commerce.basePath(K7_SCHEMA).get('/brand/brandlist', (c) => {
    const language = languageOf(c);
    const groups = new Map<string, object[]>('ABCDEFGHIJKLMNOPQRSTUVWXYZ#'.split('').map((prefix) => [prefix, []]));
    const sorted = all.toSorted((a, b) => a[language].localeCompare(b[language], language === 'ZT' ? 'zh-HK' : 'en'));
    for (const brand of sorted) {
      const name = brand[language];
      const initial = brand.EN.charAt(0).toUpperCase();
      (groups.get(initial) ?? groups.get('#'))?.push({ code: brand.code, name, imageData: { url: logoPath(brand) } });
    }
    return c.json({ brandList: [...groups].map(([prefix, list]) => ({ prefix, brands: list })) });
  });
}
