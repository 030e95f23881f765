import { isNullString } from '@/library/nullChecks';

export { isNull, isNullArray, isNullString } from '@/library/nullChecks';
export { isNullString as isEmpty };

export const isEmptyDisplay = <T>(value: T) => (isNullString(value) ? '' : value);

/** Whether a text is JSON that says something: null, false, 0 and "" do not. */
export function isJson(text: string | null | undefined) {
  try {
    return Boolean(JSON.parse(text ?? ''));
  } catch {
    return false;
  }
}

export const isValidURL = (text: string | null | undefined) => /^(https?|file):\/\//.test(text ?? '');

export const isIncludesChinese = (text: string | null | undefined) => /[\u4e00-\u9fd5]/.test(text ?? '');
