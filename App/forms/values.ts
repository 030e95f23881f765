import { FormViewConstants } from '@/services/forms/FormViewConstants';
import type { FormField } from '@/services/forms/records';
import { _shouldShowField } from './fields/visibility';

export const isAbsent = (value: unknown): value is undefined | null => value === undefined || value === null;
export const isEmpty = (value: unknown) => isAbsent(value) || value === '';

/** What a field holds. Once the shopper has changed it, a text that they have emptied stays empty. */
export function valueOf({ isEdited, inputValue, defaultValue }: FormField) {
  if (isEdited) return inputValue ?? '';
  return isEmpty(inputValue) ? defaultValue : inputValue;
}

/** Records and lists have no text of their own. */
export const asText = (value: unknown) => (isAbsent(value) || typeof value === 'object' ? '' : String(value as string));

const { FORM_VIEW_TYPE_HIDDEN } = FormViewConstants;

/** What nobody could see is not sent; hidden fields are there to be sent. */
export const isSent = (field: FormField, fields: readonly FormField[]) =>
  field.type === FORM_VIEW_TYPE_HIDDEN || field.isAlwaysShown || _shouldShowField({ fields, field });
