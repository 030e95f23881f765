// A query has the form "text:sort:facet:value:facet:value".
export const checkIsQueryAndSort = (position: number) => position < 2;
export const getQuerySortFromQuery = (query: string) => query.split(':').slice(0, 2);
export const getQueryDataFromQuery = (query: string) => query.split(':').slice(2);

/** The separators may be percent-encoded. A query without conditions after its sort stays unchanged. */
export const replaceSortStrings = (query: string, sort: string) =>
  query.replace(/(:|%3A)[^]*?(\1)/i, (_, before: string, after: string) => before + sort + after);

/** Encodes the `query` parameter, except for its colons. */
export const encodeQueryParams = (request: string) =>
  request.includes(':')
    ? request.replace(
        /(query=)([^]*?)(?=&\w+=|$)/,
        (_, name: string, query: string) => name + query.split(':').map(encodeURIComponent).join(':'),
      )
    : request;

/** Splits the text at the first `separator`. */
function splitOnce(text: string, separator: string): [before: string, after: string] {
  const index = text.indexOf(separator);
  return index < 0 ? [text, ''] : [text.slice(0, index), text.slice(index + 1)];
}

export function parseFinalURLToParams(request: string) {
  const [tempPath, search] = splitOnce(request, '?');
  const pairs = search
    .split('&')
    .filter((piece) => piece.indexOf('=') > 0)
    .map((piece) => splitOnce(piece, '='));
  const params: { query: string } & Record<string, string> = { query: '', ...Object.fromEntries(pairs) };
  return { tempPath, params };
}

/** The whole numbers of a range such as "[10 TO 250]", encoded or not. */
export function getRangeByQueryItem(range: string): [min: number, max: number] {
  const [, min = '', max = ''] = /(?:\[|%5B)(.*?)(?:%20|.)TO(?:%20|.)(.*?)(?:\]|%5D)/i.exec(range) ?? [];
  return [Number.parseInt(min, 10), Number.parseInt(max, 10)];
}

export const getAddOnApiParam = (text: string | null | undefined) => text || '';
