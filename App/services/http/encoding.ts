import { EnvConfig } from '@/config/EnvConfig';
import { safeDecode } from '@/utils/text';
import { commerceLanguage } from './language';
import type { ApiRequest, Fields } from './options';

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Removes the call's options and empty fields. In a query string, empty strings count as empty too. */
function filterEmptyKey(fields: Fields, isQuery: boolean): Readonly<Record<string, unknown>> {
  const { $config, headerConfig, ...rest } = fields;
  return Object.fromEntries(
    Object.entries(rest).filter(([, value]) => value !== undefined && value !== null && !(isQuery && value === '')),
  );
}

const pairs = (key: string, value: unknown): string[] =>
  typeof value === 'object' && value !== null
    ? Object.entries(value).flatMap(([inner, one]) => pairs(`${key}[${inner}]`, one))
    : [`${key}=${encodeURIComponent(String(value))}`];

const withQuery = (url: string, query: string) => (query ? url + (url.includes('?') ? '&' : '?') + query : url);

const EXPRESS = 'HomeExpressDelivery-zuvar';

/**
 * In search texts, "+" means a space, and in product searches "@#$" means a plus sign. Express listings pass the text
 * URL-encoded.
 */
function searchText({ query, deliveryMode }: Fields, url: string) {
  const text = deliveryMode === EXPRESS ? safeDecode(String(query)) : String(query);
  const spaced = text.replaceAll('+', ' ');
  return url.includes('products/search') ? spaced.replaceAll('@#$', '+') : spaced;
}

/**
 * The language parameter, unless the URL already contains one. Values are ignored, because shoppers type words such as
 * "langham place".
 */
function languageOf(url: string, baseURL?: string) {
  const isCommerce = baseURL && [EnvConfig.HYBRIS_K7_URL, EnvConfig.HYBRISK7_API].includes(baseURL);
  if (!isCommerce || url.replaceAll(/=[^&]*/g, '').includes('lang')) return '';
  return `lang=${commerceLanguage()}`;
}

/** Moves the fields into the query string (GET, and POST or PUT with `newApi`) or into the body. */
export function encodeFields(request: ApiRequest) {
  const { method, url = '', baseURL } = request;
  const params = isRecord(request.params) ? request.params : {};
  const body = isRecord(request.data) ? request.data : {};

  if (method === 'get') {
    const fields = params.query ? { ...params, query: searchText(params, url) } : params;
    const query = Object.entries(filterEmptyKey(fields, true)).flatMap(([key, value]) => pairs(key, value));
    const full = withQuery(url, query.join('&'));
    request.url = withQuery(full, languageOf(full, baseURL));
    request.params = undefined;
  } else if (method === 'delete') {
    // A resent request already has its body.
    request.data ??= filterEmptyKey(params, false);
    request.params = undefined;
  } else if ((method === 'post' || method === 'put') && 'params' in body) {
    const fields = isRecord(body.params) ? filterEmptyKey(body.params, false) : body.params;
    if (request.newApi) request.params = fields;
    else request.data = fields;
  }
}
