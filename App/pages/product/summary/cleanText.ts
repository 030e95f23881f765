const TAG = /<br\s?\/?>/gi;
const BULLET = /\s\*\s/g;

const clean =
  (line: string, bullet: string) =>
  (text: string | null = '') =>
    text && (/<br/i.test(text) ? text.replace(TAG, line) : text.replace(BULLET, bullet));

/** Product texts contain either `<br>` tags or bullets. */
export const replaceBrTag = clean('\n', '\n* ');
const removeBrTag = clean('', '');
export default removeBrTag;
