/** Extracts the texts from an editor's HTML, without whitespace and tags. */
export const splitCmsHtmlText = (text: string) =>
  text
    .replace(/\s/g, '')
    .replace(/<[^>]+>/g, '@@')
    .split('@@@@')
    .filter(Boolean);
