import { K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { languageOf } from '../language';
import { search } from '../product/search';

const WHOLE = { currentPage: 0, pageSize: 0, ignoreSort: true, filterOOS: false, ignoreSpellCheck: true };
const FACETS: Record<string, string | undefined> = { brand: 'productBrandCode', category: 'category' };

/** The countries of origin of a list's products, in pages. */
export function filterRoutes({ commerce }: Hosts) {
  commerce.basePath(K7_SCHEMA).get('/item/v1.0.0/app/enrichment/origins/:type', (c) => {
    const { value = '', pageNo = '1', pageSize = '20' } = c.req.query();
    const facet = FACETS[c.req.param('type')];
    const { facets } = search({ ...WHOLE, query: facet ? `::${facet}:${value}` : value }, languageOf(c));
    const origins = facets.find(({ code }) => code === 'zuduCountryOfOrigin')?.values ?? [];
    const end = Number(pageNo) * Number(pageSize);
    return c.json({
      success: true,
      totalCount: origins.length,
      data: origins
        .slice(end - Number(pageSize), end)
        .map(({ code, name, count }) => ({ countryCode: code, name, itemCount: count })),
    });
  });
}
