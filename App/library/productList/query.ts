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
    ? request.replace(/(?<=query=)[^]*?(?=&\w+=|$)/, (query) => query.split(':').map(encodeURIComponent).join(':'))
    : request;

/** Splits the text at the first `mark`. */
function cut(text: string, mark: string): [before: string, after: string] {
  const at = text.indexOf(mark);
  return at < 0 ? [text, ''] : [text.slice(0, at), text.slice(at + 1)];
}

export function parseFinalURLToParams(request: string) {
  const [tempPath, search] = cut(request, '?');
  const pairs = search
    .split('&')
    .filter((piece) => piece.indexOf('=') > 0)
    .map((piece) => cut(piece, '='));
  const params: { query: string } & Record<string, string> = { query: '', ...Object.fromEntries(pairs) };
  return { tempPath, params };
}

/** The whole numbers of a range such as "[10 TO 250]", encoded or not. */
export function getRangeByQueryItem(range: string): [min: number, max: number] {
  const [, min = '', max = ''] = /(?:\[|%5B)(.*?)(?:%20|.)TO(?:%20|.)(.*?)(?:\]|%5D)/i.exec(range) ?? [];
  return [Number.parseInt(min, 10), Number.parseInt(max, 10)];
}

export const getAddOnApiParam = (text: string | null | undefined) => text || '';
