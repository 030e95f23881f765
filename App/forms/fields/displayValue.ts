import { FormViewConstants as Form } from '@/services/forms/FormViewConstants';
import type { FieldOption, FormField } from '@/services/forms/records';
import { getValueByDataReadKey } from '../fieldAccess';
import { textValueOf } from './textOf';

/** Known data about the shopper when a form opens. */
export interface FormDefaults {
  titleCode?: string;
  defaultAddress?: { email?: string } | null;
  [key: string]: unknown;
}

export const MOBILE_NAMES: readonly (string | undefined)[] = [
  Form.FORM_VIEW_NAME_MOBILE,
  Form.FORM_VIEW_NAME_MOBILENUMBER,
];
const PREFIX_NAMES: readonly (string | undefined)[] = [
  Form.FORM_VIEW_NAME_MOBILE_PREFIX,
  Form.FORM_VIEW_NAME_MOBILE_NUMBER_COUNTRY_CODE,
  Form.FORM_VIEW_NAME_MOBILE_COUNTRY_CODE,
];

/** Formats "91234567" as " 9123 4567", to follow a country code. */
export const formatMobile = (number: string) => number.replace(/(?=(?:.{4})+$)/g, ' ');

interface Known {
  /** The previous field of the step. */
  before?: FormField;
  defaults?: FormDefaults | null;
  languages?: readonly FieldOption[];
}

/** Some fields show more, or less, than the server's value. What the shopper types is shown unchanged. */
export function _getDisplayValueForSpecialCases(field: FormField, { before, defaults, languages }: Known) {
  const { name, type, specialType, isEdited } = field;
  const value = textValueOf(field);
  if (isEdited) return value;
  if (MOBILE_NAMES.includes(name) && PREFIX_NAMES.includes(before?.name) && before?.type === Form.FORM_VIEW_TYPE_HIDDEN)
    return value && `${before.defaultValue ?? ''}${formatMobile(value)}`;
  if (specialType === Form.FORM_VIEW_SPECIALTYPE_ISOCODE_LANG && languages) {
    const code = getValueByDataReadKey(field, defaults ?? undefined);
    return languages.find(({ id, label }) => id === code && label)?.label ?? '';
  }
  if (name === Form.FORM_VIEW_NAME_DATE_OF_BIRTH && type === Form.FORM_VIEW_TYPE_TEXT) {
    const [, year, month] = /^(\d{4})-(0[1-9]|1[0-2])/.exec(value) ?? [];
    return year && month ? `${month}/${year}` : '';
  }
  if (name === Form.FORM_VIEW_NAME_TITLE_CODE) return value || (defaults?.titleCode ?? '');
  return value;
}
