import { MemberClient, PublicClient } from '@/services/http/clients';
import { commerceLanguage } from '@/services/http/language';
import type { Fields } from '@/services/http/options';
import { plainQuery } from '@/utils/listing/queryText';

/** The HTTP client of all product searches. However a query is written, the shop gets it encoded once. */
export const SearchClient: typeof MemberClient = {
  ...MemberClient,
  get(url, { params: { query, ...fields } = {} as Fields } = {}, config) {
    const full = typeof query === 'string' && query ? `${url}?query=${encodeURIComponent(plainQuery(query))}` : url;
    // A word such as "langoustine" would pass for a language that is named already.
    return PublicClient.get(full, { params: { lang: commerceLanguage(), ...fields } }, config);
  },
};

/** What the component library's product lists send their searches with. */
export const getProductListBaseSetting = () => ({ requestClient: SearchClient, apiPath: 'products/search' });
