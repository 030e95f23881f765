/*
 * Sends each query through every search entry point in `ways` and reads the URL that the sandbox
 * recorded, to check that the text is encoded exactly once. `searchParams.get` undoes one layer of
 * encoding, so a missing or doubled layer shows up as a different text. The second test follows a
 * brand with a plus sign from its facet link to the filtered list, and then searches for it as
 * typed text.
 */
import { expect, it } from 'vitest';
import '@/store';
import { openSandbox } from '../../../tests/sandbox';
import { GoodsApi } from './GoodsApi';
import { ProductApi } from './ProductApi';
import type { ProductSearchResult } from './records';
import { getProductListBaseSetting } from './searchClient';

const { requests } = openSandbox();

/**
 * For the filtered listing, the tested text goes into `isFilter`, which must win over the fixed
 * `query` beside it.
 */
const ways: Record<string, (query: string) => Promise<unknown>> = {
  'a listing': (query) => GoodsApi.getGoodsList({ query }),
  'a filtered listing': (query) => GoodsApi.getGoodsList({ query: '::category:03010300', isFilter: query }),
  'the filter pane': (query) => GoodsApi.getFilterGoodsList({ query }),
  'a row of products': (query) => ProductApi.searchProductList({ query }),
  'a list of best sellers': (query) => ProductApi.searchProductListTopRanking({ query }),
  'an express list': (query) => {
    const { requestClient, apiPath } = getProductListBaseSetting();
    return requestClient.get(apiPath, { params: { query, deliveryMode: 'HomeExpressDelivery-zuvar' } });
  },
};

const BRAND = '::category:03010300:masterBrandName:';
// `A%2B+Foods` from the shop means "A+ Foods", so it must be sent as `A%2B%20Foods`. In the typed
// "A+ Foods", the plus sign is already literal and must not turn into a space.
it.each([
  ['typed', '100%', '100%'],
  ['typed', 'A+ Foods', 'A+ Foods'],
  ['typed', '../', '../'],
  ['typed', 'langoustine & 三文魚?', 'langoustine & 三文魚?'],
  ['from the shop', `${BRAND}A%2B+Foods`, `${BRAND}A+ Foods`],
  ['with a marked plus sign', `${BRAND}A@#$+Foods`, `${BRAND}A+ Foods`],
  [
    'from the shop',
    '100%25+Juice:bestSeller:masterBrandName:%E8%B1%86%26Co',
    '100% Juice:bestSeller:masterBrandName:豆&Co',
  ],
  ['with a range', '::priceValue:[20 TO 30]', '::priceValue:[20 TO 30]'],
  ['with an encoded range', '::priceValue:%5B20+TO+30%5D', '::priceValue:[20 TO 30]'],
])('URL-encodes a query exactly once, %s: %s', async (_, query, meant) => {
  for (const [way, ask] of Object.entries(ways)) {
    await ask(query);
    const { pathname, searchParams } = new URL(requests.at(-1)?.url ?? '');
    // Including `way` in both arrays makes a failure name the entry point.
    expect([way, searchParams.get('query'), searchParams.get('lang')]).toEqual([way, meant, 'en_hk']);
    expect(pathname).toMatch(/^\/api\/v2\/zuvar\/products\/(search|topRanking)$/);
  }
});

it('finds a brand whose name contains a plus sign, by filter and by text', async () => {
  const shelf = await ProductApi.searchProductList({ query: '::category:03010300', pageSize: 100 });
  const brand = shelf.facets?.find(({ name }) => name === 'Brand')?.values?.find(({ name }) => name === 'A+ Foods');
  const { data } = await GoodsApi.getFilterGoodsList({ query: brand?.query?.query?.value });
  expect(data?.pagination?.totalResults).toBe(brand?.count);
  const names = ({ products = [] }: ProductSearchResult) => products.map(({ masterBrand }) => masterBrand?.name);
  // An empty result gives an empty set, so this also fails when nothing is found.
  expect(new Set(names(data ?? {}))).toEqual(new Set(['A+ Foods']));
  const typed = await ProductApi.searchProductList({ query: 'A+ Foods' });
  expect(new Set(names(typed))).toEqual(new Set(['A+ Foods']));
});
