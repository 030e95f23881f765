import { FormViewConstants } from '@/services/forms/FormViewConstants';
import type { FormField } from '@/services/forms/records';
import type { FormDefaults } from './fields/displayValue';

export const isNullish = (value: unknown): value is undefined | null => value === undefined || value === null;
export const isEmpty = (value: unknown) => isNullish(value) || value === '';

/** The field's current value. Once the shopper has edited it, an emptied text stays empty. */
export function fieldValue({ isEdited, inputValue, defaultValue }: FormField) {
  if (isEdited) return inputValue ?? '';
  return isEmpty(inputValue) ? defaultValue : inputValue;
}

/** Objects and arrays count as empty. */
export const asText = (value: unknown) =>
  isNullish(value) || typeof value === 'object' ? '' : String(value as string);

/** Lists of values may hold numbers where fields hold strings. */
const includesValue = (list: readonly unknown[] | undefined, value: unknown) =>
  Boolean(list?.some((item) => String(item) === value));

/** Whether a field is visible, which may depend on another field's value. Only visible fields are checked and sent. */
export function _shouldShowField({ fields = [], field }: { fields?: readonly FormField[]; field: FormField }): boolean {
  const { dependsOnField, dependsOnFieldValueIsIn: shownValues, dependsOnFieldValueIsNotIn: hiddenValues } = field;
  if (!dependsOnField || !fields.length) return true;
  return fields
    .filter(({ name }) => name === dependsOnField)
    .map(({ inputValue, defaultValue }) => asText(inputValue ?? defaultValue))
    .some((value) => (shownValues?.length ? includesValue(shownValues, value) : !includesValue(hiddenValues, value)));
}

/** Whether the shopper's e-mail address is already known. */
export const hasEmail = (defaults?: FormDefaults | null) => Boolean(defaults?.defaultAddress?.email);

const { FORM_VIEW_SPECIALTYPE_ISOCODE_LANG, FORM_VIEW_TYPE_HIDDEN } = FormViewConstants;

export const isLanguageIsocodeCase = (specialType?: string) => specialType === FORM_VIEW_SPECIALTYPE_ISOCODE_LANG;

/** Fields that were not shown are not sent, except hidden ones, which exist to be sent. */
export const shouldSendField = (field: FormField, fields: readonly FormField[]) =>
  field.type === FORM_VIEW_TYPE_HIDDEN || field.isAlwaysShown || _shouldShowField({ fields, field });
