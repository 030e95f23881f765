export const isNull = (value: unknown): value is null | undefined => value === null || value === undefined;

export const isNullString = (value: unknown): value is null | undefined | '' => isNull(value) || value === '';

/** Also true for an empty string; a value without a length counts as set. */
export const isNullArray = (value: unknown): value is null | undefined | '' | readonly [] =>
  isNull(value) || (value as { length?: unknown }).length === 0;

export const isNullBool = (value: unknown): value is null | undefined | false => isNull(value) || value === false;

export { isNullString as isEmpty };

export const isEmptyDisplay = <T>(value: T) => (isNullString(value) ? '' : value);

/** Whether a text is JSON with a truthy value: null, false, 0 and "" don't count. */
export function isJson(text: string | null | undefined) {
  try {
    return Boolean(JSON.parse(text ?? ''));
  } catch {
    return false;
  }
}

export const isValidURL = (text: string | null | undefined) => /^(https?|file):\/\//.test(text ?? '');

export const isIncludesChinese = (text: string | null | undefined) => /[\u4e00-\u9fd5]/.test(text ?? '');
