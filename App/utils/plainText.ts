/** What a text of the shop's staff says, without its HTML. */
export const plainText = (html: string) =>
  html
    .replaceAll(/<br\s*\/?\s*>/gi, ' ')
    .replaceAll(/<[^>]*>/g, '')
    .replaceAll(/&nbsp;/gi, ' ')
    .replaceAll(/&amp;/gi, '&');
