/** Extracts the texts of the paragraphs in an editor's HTML. Removes all whitespace, even between words. */
export const splitCmsHtmlText = (text: string) =>
  text
    .replace(/\s/g, '')
    .replace(/<[^>]+>/g, '@@')
    .split('@@@@')
    .filter(Boolean);
