/*
 * Works out what a form's definition, the screen's rules and the entered values mean together:
 * which fields exist, what they start with, which are hidden or wrong, which step follows and
 * which options are still to be loaded. The functions keep no state and return new data instead of
 * changing the form they are given. Fields refer to each other by name, and a parent's current
 * value is looked up with `findInputValue`.
 */
import type { FormDefinition, FormField } from '@/services/forms/records';
import { isNullArray } from '@/utils/NullCheckUtils';
import { checkConstraints, findInputValue } from './constraints';
import type { HiddenFieldRule, SpecialFieldRule } from './props';
import type { FieldOptionSet, InputValues, StepInputValue } from './types';

const without = (paths: readonly string[], removed: readonly string[] = []) =>
  paths.filter((path) => !removed.includes(path));

/** Applies the rules to a field. Undefined if one of them removes it. */
function applyRules(original: FormField, rules: readonly SpecialFieldRule[]): FormField | undefined {
  let field = original;
  // Rules are matched by the original name and applied in order, each to the result of the one
  // before. With `dtoFields` ['x'], a rule that adds 'a' and a second that adds 'b' give ['x',
  // 'a', 'b'].
  for (const rule of rules.filter(({ targetFieldName }) => targetFieldName === original.name)) {
    if (rule.removeField) return undefined;
    // A replacement ends the loop: changes by earlier rules are dropped, and later rules for this
    // field are not applied.
    if (rule.replaceField) return { ...rule.replaceField };
    // Within one rule, replacing comes first, then adding, then removing, so a path that is both
    // added and removed ends up absent.
    const pathsToWrite = rule.replaceDtoField ?? field.dtoFields ?? [];
    const pathsToRead = rule.replaceDtoFieldsForDataRead ?? field.dtoFieldsForDataRead ?? [];
    field = {
      ...field,
      constraints: rule.skipCheckConstraints ? [] : field.constraints,
      dtoFields: without([...pathsToWrite, ...(rule.addDtoField ?? [])], rule.removeDtoField),
      dtoFieldsForDataRead: without(
        [...pathsToRead, ...(rule.addDtoFieldsForDataRead ?? [])],
        rule.removeDtoFieldsForDataRead,
      ),
    };
  }
  return field;
}

/** Applies the screen's rules to all fields of a form. */
export const handleCustomField = (form: FormDefinition, rules: readonly SpecialFieldRule[] = []): FormDefinition => ({
  ...form,
  steps: form.steps?.map((step) => ({
    ...step,
    fields: step.fields?.flatMap((field) => applyRules(field, rules) ?? []),
  })),
});

/** The default values from the server. */
export const handleFieldDefaultData = ({ steps = [] }: FormDefinition): InputValues =>
  steps.map(({ fields = [] }) => ({
    stepValues: fields
      .filter(({ defaultValue, dtoFields }) => defaultValue && !isNullArray(dtoFields))
      .map((field) => ({ field, value: field.defaultValue, customData: null, error: [] })),
  }));

/** The next step to show. The last one is never skipped. */
export function getNextStepNum(step: number, stepCount: number, skipSteps: readonly number[] = [], isSubmit = false) {
  // Indexes start at 0 and stop at the last step: of 3 steps, 1 leads to 2, and 2 stays 2.
  const stepAfter = (index: number) => (index + 1 === stepCount ? index : index + 1);
  let next = isSubmit ? stepAfter(step) : step;
  // The list is walked once, so neighbouring steps must be in ascending order. When step 0 of 4 is
  // submitted, [1, 2] leads to 3, but [2, 1] leads to 2.
  for (const skipped of skipSteps) if (next === skipped) next = stepAfter(next);
  return next;
}

/** Whether a field is hidden because of another one's value. */
export function isHiddenByAnotherField(field: FormField, stepValues: readonly StepInputValue[]) {
  const { dependsOnField, dependsOnFieldValueIsIn: shownValues, dependsOnFieldValueIsNotIn: hiddenValues } = field;
  const parentValue = dependsOnField ? findInputValue(dependsOnField, stepValues) : undefined;
  // A parent without an entry matches neither list. Values are compared without conversion, so '1'
  // does not match 1.
  const includesValue = (list?: readonly unknown[]) => Boolean(parentValue && list?.includes(parentValue.value));
  // A match in the shown list wins over the hidden list. Without one, a filled shown list hides
  // the field, even before the parent has a value: for shown values ['A'], a parent of 'B' hides
  // it.
  return !includesValue(shownValues) && (includesValue(hiddenValues) || !isNullArray(shownValues));
}

/**
 * The two flags are independent, so a field can be left out of the screen and still be checked.
 */
type ScreenKind = 'missingCheckConstraints' | 'missingRender';
export const isHiddenByScreen = (
  { name = '' }: FormField,
  screenKind: ScreenKind,
  rules: readonly HiddenFieldRule[] = [],
) => rules.some((rule) => rule[screenKind] === true && rule.targetFieldNames.includes(name));

/** Validates the fields of a step, and returns each with its errors. Hidden fields are not checked. */
export const checkFields = (
  fields: readonly FormField[],
  stepValues: readonly StepInputValue[],
  rules?: readonly HiddenFieldRule[],
) =>
  fields
    .filter((field) => !isNullArray(field.dtoFields) && !isNullArray(field.constraints))
    .filter(
      (field) =>
        !isHiddenByScreen(field, 'missingCheckConstraints', rules) && !isHiddenByAnotherField(field, stepValues),
    )
    .map((field) => {
      // A field without an entry is not left out; it is checked with an undefined value.
      const value = findInputValue(field.name, stepValues)?.value;
      return { field, error: checkConstraints(field, value, stepValues) };
    });

/**
 * Without a `key`, one set for the field is enough, even if its option list is empty. With a
 * `key`, the set must belong to that parent value.
 */
export const hasOptions = (sets: readonly FieldOptionSet[], fieldName?: string, key?: unknown) =>
  sets.some((set) => set.fieldName === fieldName && (key === undefined || set.key === key));

/** The options that have not loaded yet, each with the value of its parent field. */
export const missingOptions = (
  { steps = [] }: FormDefinition,
  sets: readonly FieldOptionSet[],
  values: readonly StepInputValue[],
) =>
  steps.flatMap(({ fields = [] }) =>
    fields.flatMap(({ name: fieldName, fieldOptionType: type, fieldOptionParentField: parentName }) => {
      if (!type) return [];
      if (!parentName) return hasOptions(sets, fieldName) ? [] : { fieldName, type, key: '' };
      const parent = findInputValue(parentName, values);
      // A dependent field waits until its parent has an entry. If only the set for 'A' is present
      // and the parent changes to 'B', the result asks for key 'B'.
      return !parent || hasOptions(sets, fieldName, parent.value)
        ? []
        : { fieldName, type, key: parent.value as string };
    }),
  );
