import { FormViewConstants } from '@/services/forms/FormViewConstants';
import type { FormField } from '@/services/forms/records';

/** What the server has given, as long as nobody has typed. An empty text was typed too. */
const controllingValue = ({ inputValue, defaultValue }: FormField) =>
  typeof inputValue === 'string' ? inputValue : (defaultValue ?? '');

/** Whether a field shows, given what the fields of its step hold. */
export function _shouldShowField({ fields, field }: { fields: readonly FormField[]; field: FormField }) {
  const { dependsOnField, dependsOnFieldValueIsIn: isIn, dependsOnFieldValueIsNotIn: isNotIn } = field;
  if (!dependsOnField || !fields.length) return true;
  return fields
    .filter(({ name }) => name === dependsOnField)
    .map(controllingValue)
    .some((value) => (isIn?.length ? isIn.map(String).includes(value) : !isNotIn?.map(String).includes(value)));
}

export interface FormDefaults {
  titleCode?: string;
  defaultAddress?: { email?: string } | null;
  [key: string]: unknown;
}

/** The shopper's e-mail address is known already. */
export const hasEmail = (defaults?: FormDefaults | null) => !!defaults?.defaultAddress?.email;

export const isLanguageIsocodeCase = (specialType?: string) =>
  specialType === FormViewConstants.FORM_VIEW_SPECIALTYPE_ISOCODE_LANG;
