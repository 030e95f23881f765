/** The texts of a field that the shop's staff have written as HTML, without blanks and tags. */
export const splitCmsHtmlText = (text: string) =>
  text
    .replace(/\s/g, '')
    .replace(/<[^>]+>/g, '@@')
    .split('@@@@')
    .filter(Boolean);
