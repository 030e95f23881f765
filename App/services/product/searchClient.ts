import { MemberClient, PublicClient } from '@/services/http/clients';
import { commerceLanguage } from '@/services/http/language';
import type { Fields } from '@/services/http/options';
import { decodeQuery } from '@/utils/listing/queryText';

/** The HTTP client for all product searches. It URL-encodes queries exactly once, in whatever form they are passed. */
export const SearchClient: typeof MemberClient = {
  ...MemberClient,
  get(url, { params: { query, ...fields } = {} as Fields } = {}, config) {
    const full = typeof query === 'string' && query ? `${url}?query=${encodeURIComponent(decodeQuery(query))}` : url;
    // The HTTP client adds no language to calls that go through the gateway.
    return PublicClient.get(full, { params: { lang: commerceLanguage(), ...fields } }, config);
  },
};

/** Request settings for the component library's product lists. */
export const getProductListBaseSetting = () => ({ requestClient: SearchClient, apiPath: '/products/search' });
