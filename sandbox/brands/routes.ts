/*
 * Lists the catalogue's brands in the visitor's language, filtered by an optional keyword. One
 * function does the grouping, and the paged routes flatten its groups again, so all lists have the
 * same order.
 */
import type { Context } from 'hono';
import { K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { languageOf } from '../language';
import { brands as all } from '../product/catalogue';
import { logoPath } from '../product/media';

const FILTERED = '/item/v1.0.0/app/brands/filtered_brands';

/** Brands grouped by the initial of their English name. Those without a Latin initial are last. */
function groupsOf(c: Context) {
  const language = languageOf(c);
  const keyword = (c.req.query('keyword') ?? '').trim().toUpperCase();
  // A map keeps the order of insertion, so groups come out from A to Z and then `#`, including
  // empty ones.
  const groups = new Map<string, object[]>('ABCDEFGHIJKLMNOPQRSTUVWXYZ#'.split('').map((prefix) => [prefix, []]));
  // Sorting comes before grouping, so each group is in order too. `toSorted` leaves the shared
  // catalogue as it is.
  const sorted = all.toSorted((a, b) => a[language].localeCompare(b[language], language === 'ZT' ? 'zh-HK' : 'en'));
  for (const brand of sorted) {
    const name = brand[language];
    // An empty keyword is part of every name, so it filters nothing.
    if (!name.toUpperCase().includes(keyword)) continue;
    const initial = brand.EN.charAt(0).toUpperCase();
    (groups.get(initial) ?? groups.get('#'))?.push({ code: brand.code, name, imageData: { url: logoPath(brand) } });
  }
  return [...groups].map(([prefix, list]) => ({ prefix, brands: list }));
}

export function brandRoutes({ commerce }: Hosts) {
  const shop = commerce.basePath(K7_SCHEMA);
  shop.get('/brand/brandlist', (c) => c.json({ brandList: groupsOf(c) }));

  // The same list, in pages.
  const listPage = (c: Context, start: number, end: number) =>
    groupsOf(c)
      .flatMap((group) => group.brands)
      .slice(start, end);
  // The lengths count all matching brands, not just those on the first page, and initials without
  // brands are left out.
  shop.get(`${FILTERED}_with_statistics`, (c) =>
    c.json({
      success: true,
      data: {
        alphaList: groupsOf(c).flatMap(({ prefix, brands: { length } }) => (length ? { alpha: prefix, length } : [])),
        brandList: listPage(c, 0, Number(c.req.query('pageSize'))),
      },
    }),
  );
  // `end` is inclusive, unlike in `slice`: from 0 to 19 returns 20 brands.
  shop.get(FILTERED, (c) =>
    c.json({ success: true, data: listPage(c, Number(c.req.query('start')), Number(c.req.query('end')) + 1) }),
  );
}
