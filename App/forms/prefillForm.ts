import { FormViewConstants } from '@/services/forms/FormViewConstants';
import type { FormDefinition, FormField } from '@/services/forms/records';
import { getValueByDataReadKey, isToggleChildrenField, isToggleParentField, valueAtPath } from './fieldAccess';
import type { FormDefaults } from './fields/displayValue';
import { asText, hasEmail, isEmpty, fieldValue } from './values';

const {
  FORM_VIEW_NAME_EXISTING_EMAIL,
  FORM_VIEW_SPECIAL_TYPE_MULTILINE,
  FORM_VIEW_TYPE_CHECKBOX,
  FORM_VIEW_TYPE_HIDDEN,
  FORM_VIEW_TYPE_MOBILE_COUNTRY_CODE,
  FORM_VIEW_TYPE_RADIO,
} = FormViewConstants;

/** Returns the same object if nothing changes, so that its field does not re-render. */
export const updatedField = (field: FormField, changes: FormField): FormField =>
  Object.entries(changes).every(([key, value]) => field[key as keyof FormField] === value)
    ? field
    : { ...field, ...changes };

/**
 * Reads "address.floor+address.flat" as "12, B". After a missing part, the path continues from the top of `defaults`.
 */
function readCombined(key: string, defaults: FormDefaults): unknown {
  const values: unknown[] = [];
  let value: unknown;
  for (const part of key.split(/[+.]/)) {
    const next = isEmpty(value) ? undefined : (value as FormDefaults)[part];
    if (!isEmpty(next) && typeof next !== 'object') values.push(next);
    else value = isEmpty(next) ? defaults[part] : next;
  }
  return values.length ? values.join(', ') : value;
}

function readDefault(key: string, defaults?: FormDefaults | null): unknown {
  if (!defaults) return '';
  return key.includes('+') ? readCombined(key, defaults) : valueAtPath(key.replace(/#[^.]*$/, ''), defaults);
}

/** A profile may hold "+852" where the list, which may not have loaded yet, has "852". */
function countryOf({ optionList = [] }: FormField, value: string) {
  if (optionList.some(({ id }) => id === value)) return value;
  return optionList.find(({ id }) => id && value.includes(id))?.id ?? value.replace('+', '');
}

function prefillField(field: FormField, defaults?: FormDefaults | null): FormField {
  const key = field.dtoFieldsForDataRead?.at(-1);
  // Late answers never overwrite a field that the shopper has edited.
  if (!key || field.isEdited) return field;
  const prefilledValue = readDefault(key, defaults);
  const text = Array.isArray(prefilledValue) ? prefilledValue.join(',') : asText(prefilledValue);
  const defaultValue = text || field.defaultValue;
  const inputValue = text && isEmpty(field.inputValue) ? text : field.inputValue;

  if (field.specialType === FORM_VIEW_SPECIAL_TYPE_MULTILINE) {
    const lines = getValueByDataReadKey(field, defaults ?? undefined);
    return updatedField(field, { defaultValue: lines, inputValue: lines });
  }
  if (field.type === FORM_VIEW_TYPE_RADIO) {
    const members: readonly unknown[] = Array.isArray(prefilledValue) ? prefilledValue : text.split('');
    const isOn = String(members.some((member) => key.includes(`#${asText(member)}`)));
    return updatedField(field, { defaultValue: isOn, inputValue: isOn });
  }
  if (field.type === FORM_VIEW_TYPE_CHECKBOX)
    return updatedField(field, {
      defaultValue,
      inputValue: String(!isEmpty(defaultValue) && String(defaultValue) !== 'false'),
    });
  if (field.type === FORM_VIEW_TYPE_MOBILE_COUNTRY_CODE)
    return updatedField(field, {
      defaultValue,
      inputValue: countryOf(field, asText(inputValue) || asText(defaultValue)),
    });
  if (field.type === FORM_VIEW_TYPE_HIDDEN && field.name === FORM_VIEW_NAME_EXISTING_EMAIL && !hasEmail(defaults))
    return updatedField(field, { defaultValue: text, inputValue });
  return updatedField(field, { defaultValue, inputValue });
}

/** The checkbox that declines all promotions is ticked while no channel is on. */
function withParent(fields: readonly FormField[]) {
  const isAnyOn = fields.some((field) => isToggleChildrenField(field) && fieldValue(field) === 'true');
  return fields.map((field) =>
    isToggleParentField(field) && !field.isEdited ? updatedField(field, { inputValue: String(!isAnyOn) }) : field,
  );
}

/** Fills the fields of a form, in place, with known data about the shopper. */
export function prefillForm(form: FormDefinition, defaults?: FormDefaults | null) {
  // If the shopper's e-mail address is known, all fields are shown.
  const isAlwaysShown = hasEmail(defaults);
  for (const step of form.steps ?? [])
    if (step.fields)
      step.fields = withParent(
        step.fields.map((field) => {
          const full = prefillField(field, defaults);
          return isAlwaysShown && full.dependsOnField ? updatedField(full, { isAlwaysShown }) : full;
        }),
      );
}
