const TAG = /<br\s?\/?>/gi;
const BULLET = /\s\*\s/g;

const clean =
  (line: string, bullet: string) =>
  (text: string | null = '') =>
    text && (/<br/i.test(text) ? text.replace(TAG, line) : text.replace(BULLET, bullet));

/** Turns `<br>` tags into line breaks. In a text without any, each bullet starts a new line instead. */
export const replaceBrTag = clean('\n', '\n* ');
const removeBrTag = clean('', '');
export default removeBrTag;
