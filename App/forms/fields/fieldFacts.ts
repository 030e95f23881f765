import { FormViewConstants as Form } from '@/services/forms/FormViewConstants';
import type { FormField } from '@/services/forms/records';

export function isFieldDisabled({ readOnly = false, displayType = [], defaultValue }: FormField) {
  if (displayType.includes(Form.FORM_DISPLAY_TYPE_LABEL)) return true;
  if (!displayType.length || !defaultValue) return readOnly;
  return displayType.includes(Form.FORM_DISPLAY_TYPE_LABEL_ONCE_EDITED);
}

export const isMobileField = ({ type, specialType }: FormField = {}) =>
  type === Form.FORM_VIEW_TYPE_SPECIAL_MOBILE_PHONE ||
  type === Form.FORM_VIEW_TYPE_MOBILE_WITH_COUNTRY_CODE ||
  specialType === Form.FORM_VIEW_SPECIAL_TYPE_MOBILE_EMAIL_LOGIN;

/** The rules to list below a new password, because an error only names the first one that it breaks. */
export function rulesOfPassword({ type, constraints = [] }: FormField) {
  const rules = constraints.filter((constraint) => constraint.type !== Form.CONSTRAINT_TYPE_REQUIRED);
  return type === Form.FORM_VIEW_TYPE_PASSWORD && rules.length > 1 ? rules : undefined;
}

/** Appends an asterisk to the label of a field that is required whenever it is visible. */
export const withAsterisk = (label: string, specialType?: string) =>
  label && specialType === Form.FORM_VIEW_SPECIAL_TYPE_REQUIRED_CHECK && !label.includes('*') ? `${label}*` : label;

/** A server may send the maximum as a string, which would crash Android's text field. */
export const maxLengthOf = ({ constraints = [] }: FormField) =>
  Number(constraints.find(({ type }) => type === Form.CONSTRAINT_TYPE_LENGTH)?.parameters?.max ?? 0);
