const TAG = /<br\s?\/?>/gi;
const BULLET = /\s\*\s/g;

const createCleaner =
  (line: string, bullet: string) =>
  (text: string | null = '') =>
    text && (/<br/i.test(text) ? text.replace(TAG, line) : text.replace(BULLET, bullet));

/** Turns `<br>` tags into line breaks. In a text without any, each bullet starts a new line instead. */
export const replaceBrTag = createCleaner('\n', '\n* ');
const removeBrTag = createCleaner('', '');
export default removeBrTag;
