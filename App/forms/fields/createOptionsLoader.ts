import type { FormField } from '@/services/forms/records';
import AppStore from '@/store/AppStore';
import FormActions from '@/store/forms/slice';
import { textValueOf } from './textOf';

export interface StepFieldsProps {
  /** All fields of the step, in order. */
  data: readonly FormField[];
  onChange: (value: string, index: number) => void;
}

/**
 * Returns a function that requests a field's missing options, or undefined while the field that they depend on is
 * empty.
 */
export function createOptionsLoader(field: FormField, { data, onChange }: StepFieldsProps) {
  const { fieldOptionType: type, fieldOptionParentField: parentName } = field;
  if (!parentName) return type ? () => void AppStore.dispatch(FormActions.getFieldOption(type)) : undefined;
  const index = data.findIndex(({ name }) => name === parentName);
  const parent = data[index] && textValueOf(data[index]);
  return parent ? () => onChange(parent, index) : undefined;
}
