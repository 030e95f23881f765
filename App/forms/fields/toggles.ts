import { FormViewConstants as Form } from '@/services/forms/FormViewConstants';
import type { FormField } from '@/services/forms/records';
import { isToggleChildrenField, isToggleParentField } from '../fieldAccess';
import { textValueOf } from './textOf';

const names = Form.FORM_VIEW_NAME_TOGGLES.split('|');

interface Change {
  names: readonly string[];
  values: readonly string[];
}

/**
 * Some toggles belong together: the parent declines all its children. Returns all fields that change with one of them,
 * or undefined for an independent field.
 */
export function _getRelatedFieldsOnChange(
  fields: readonly FormField[],
  field: FormField,
  value: string,
): Change | undefined {
  if (isToggleParentField(field))
    return {
      names: [...names, field.name ?? ''],
      values: [...names.map(() => String(value === 'false')), value],
    };
  if (!isToggleChildrenField(field)) return undefined;
  const valueOf = (child: FormField) => (child.name === field.name ? value : textValueOf(child) || 'false');
  const children = fields.filter(isToggleChildrenField);
  // The toggle that was switched off has to be included, or it would stay on.
  const includedChildren = children.filter((child) => child.name === field.name || valueOf(child) === 'true');
  const isAnyOn = includedChildren.some((child) => valueOf(child) === 'true');
  return {
    names: [Form.FORM_VIEW_NAME_CHECKBOX_1, ...includedChildren.map(({ name = '' }) => name)],
    values: [String(!isAnyOn), ...includedChildren.map(valueOf)],
  };
}
