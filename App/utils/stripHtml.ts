/** Removes the HTML from a text written by the shop's staff. */
export const stripHtml = (html: string) =>
  html
    .replaceAll(/<br\s*\/?\s*>/gi, ' ')
    .replaceAll(/<[^>]*>/g, '')
    .replaceAll(/&nbsp;/gi, ' ')
    .replaceAll(/&amp;/gi, '&');
