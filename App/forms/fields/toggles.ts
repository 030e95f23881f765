import { FormViewConstants as Form } from '@/services/forms/FormViewConstants';
import type { FormField } from '@/services/forms/records';

const names = Form.FORM_VIEW_NAME_TOGGLES.split('|');

const textOfValue = ({ inputValue, defaultValue }: FormField) =>
  (typeof inputValue === 'string' && inputValue) || defaultValue;

const isChild = ({ type, name = '' }: FormField) =>
  type === Form.FORM_VIEW_TYPE_RADIO && names.some((toggle) => name.includes(toggle));
const isParent = ({ type, name }: FormField) =>
  type === Form.FORM_VIEW_TYPE_CHECKBOX_SELECT_ALL && !!name && Form.FORM_VIEW_NAME_CHECKBOX_1.includes(name);

interface Change {
  names: readonly string[];
  values: readonly string[];
}

/**
 * Some toggles belong together: the parent refuses what the children choose. Gives all that changes with one of them, and
 * nothing for a field that stands alone.
 */
export function _getRelatedFieldsOnChange(
  fields: readonly FormField[],
  field: FormField,
  value: string,
): Change | undefined {
  if (isParent(field))
    return {
      names: [...names, field.name ?? ''],
      values: [...names.map(() => String(value === 'false')), value],
    };
  if (!isChild(field)) return undefined;
  const valueOf = (child: FormField) => (child.name === field.name ? value : textOfValue(child) || 'false');
  const children = fields.filter(isChild);
  // The one that was switched off has to be named too, or it would stay on.
  const told = children.filter((child) => child.name === field.name || valueOf(child) === 'true');
  const isAnyOn = told.some((child) => valueOf(child) === 'true');
  return {
    names: [Form.FORM_VIEW_NAME_CHECKBOX_1, ...told.map(({ name = '' }) => name)],
    values: [String(!isAnyOn), ...told.map(valueOf)],
  };
}
