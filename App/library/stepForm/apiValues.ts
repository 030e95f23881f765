/*
 * Translates between the values entered in a form, kept as one list of entries per step, and the
 * nested records that a server takes and returns. On the way out, each filled field becomes a
 * small record built from its paths, and these records are merged into one request body. On the
 * way in, the fields are visited in form order, and each value found is entered like a typed one,
 * with its constraints checked. The functions share no state and return new values, so a caller
 * has to keep the result and pass it to the next call.
 */
import type { FormDefinition, FormField } from '@/services/forms/records';
import { isNullArray, isNullString } from '@/utils/NullCheckUtils';
import { checkConstraints, findInputValue } from './constraints';
import type { ApiRecord, CombineValueRule, FieldOptionSet, InputValues, StepInputValue } from './types';

/**
 * Lists pass as well, so a path can step into a list by index, and mergeDeep has to test for two
 * lists first.
 */
const isTree = (value: unknown): value is ApiRecord => typeof value === 'object' && value !== null;

/** Records are merged, lists are concatenated, and for everything else the last value wins. */
export function mergeDeep(...records: readonly ApiRecord[]): ApiRecord {
  const merged: Record<string, unknown> = {};
  for (const [key, next] of records.flatMap(Object.entries)) {
    const former = merged[key];
    // The order of the arguments is the order of the elements, and duplicates stay: [1] and [1, 2]
    // give [1, 1, 2].
    if (Array.isArray(former) && Array.isArray(next)) merged[key] = [...(former as unknown[]), ...next.flat()];
    else merged[key] = isTree(former) && isTree(next) ? mergeDeep(former, next) : next;
  }
  return merged;
}

/** Nests a list, or its first value, under a path such as "address.mobile". */
export const getObjectValueFromRuleFullStop = (path: string, values: readonly unknown[], isWhole = false) =>
  path.split('.').reduceRight<unknown>((value, key) => ({ [key]: value }), isWhole ? values : values[0]) as ApiRecord;

/**
 * Spaces are ignored, but a digit or a hyphen makes the answer false, and so turns a list of
 * elements into a record for listOf.
 */
export const checkAllUpperCase = (text: string) => /^[A-Z_,]*$/.test(text.replace(/\s/g, ''));

/** "EMAIL,SMS" are the elements of a list. "type,MARKETING,granted" is a record whose last name takes the value. */
function listOf(elements: string, value: unknown): unknown[] {
  const names = elements.split(',');
  // A checkbox holds its state as text, so 'false' has to be tested by name: as a non-empty string
  // it is truthy.
  if (checkAllUpperCase(elements)) return value && value !== 'false' ? names : [];
  const record: Record<string, unknown> = {};
  for (const [index, name] of names.entries()) {
    const previousName = names[index - 1];
    // With the value 'true', type first gets an empty text, MARKETING then replaces that text
    // because it follows type, and granted, as the last name, takes 'true'.
    if (!checkAllUpperCase(name)) record[name] = index === names.length - 1 ? value : '';
    else if (previousName !== undefined) record[previousName] = name;
  }
  return [record];
}

/** The request data for a value, written to all paths of its field. */
export const getApiValueFromDtoField = (paths: readonly string[], value: unknown) =>
  mergeDeep(
    ...paths.map((path) => {
      const [keys = '', ...selectors] = path.split('#');
      if (selectors.length)
        return getObjectValueFromRuleFullStop(keys, listOf(selectors.join('#').replace('#', ''), value), true);
      // Without a #, a comma marks a path that cannot be written, and the empty record leaves the
      // merge unchanged.
      return path.includes(',') ? {} : getObjectValueFromRuleFullStop(path, [value]);
    }),
  );

function isSent({ field }: StepInputValue, stepValues: readonly StepInputValue[]) {
  const { dependsOnField, dependsOnFieldValueIsIn: shownValues, dependsOnFieldValueIsNotIn: hiddenValues } = field;
  if (!dependsOnField) return true;
  const parentValue = findInputValue(dependsOnField, stepValues)?.value;
  const includesValue = (list?: readonly unknown[]) => Boolean(list?.includes(parentValue));
  if (includesValue(hiddenValues)) return false;
  // A non-empty list of excluded values settles the matter alone, since the line above has already
  // ruled out a match. The list of accepted values counts only when there are no excluded ones.
  return !isNullArray(hiddenValues) || isNullArray(shownValues) || includesValue(shownValues);
}

/** The request body for a step. */
export function getApiParamsFromInputValue(
  stepValues: readonly StepInputValue[] = [],
  rules: readonly CombineValueRule[] = [],
  extra: ApiRecord = {},
) {
  // Names of the fields that a rule has joined, so that they are not sent a second time on their
  // own.
  const consumed = new Set<string | undefined>();
  const records: ApiRecord[] = [];
  for (const entry of stepValues) {
    const { field, value } = entry;
    // The test is for any falsy value, so the number 0 and false are left out just like empty
    // text.
    if (!value || consumed.has(field.name)) continue;
    const leading = rules.filter(({ targetFieldName: [first] }) => first === field.name);
    for (const { targetFieldName: names, dtoFieldName: written } of leading) {
      // The other parts are joined in their order within stepValues, not in the order of the
      // rule's names.
      const otherValues = stepValues.filter(({ field: { name = '' } }) => name !== field.name && names.includes(name));
      const parts = [entry, ...otherValues.slice(0, names.length - 1)];
      for (const part of parts) consumed.add(part.field.name);
      // The joined text goes to the paths of the fields named in dtoFieldName, which may be just
      // one of the parts.
      const paths = parts.flatMap(({ field: { name = '', dtoFields = [] } }) =>
        written.includes(name) ? dtoFields : [],
      );
      const joinedText = parts
        .slice(1)
        .reduce((text, part) => `${text as string}${(part.value ?? '') as string}`, value);
      records.push(getApiValueFromDtoField(paths, joinedText));
    }
    // A part that stands before its leading field has already been sent alone by then. The joined
    // text is pushed later and wins in the merge when both use the same path.
    if (!leading.length && isSent(entry, stepValues))
      records.push(getApiValueFromDtoField(field.dtoFields ?? [], value));
  }
  // The extra record comes last, so its values replace entered ones under the same key, while
  // lists are joined.
  return mergeDeep(...records, extra);
}

/** Enters a value. Dependent fields are cleared, because their values belong to the old one. */
export function insetDataToInputValue(
  field: FormField,
  value: unknown,
  stepIndex: number,
  inputValues: InputValues,
  form?: FormDefinition,
  customData?: unknown,
  keepsDependents = false,
): InputValues {
  const { name } = field;
  // The first value creates an entry for each step of the form. Without a form as well there is no
  // step to hold the value, and the result stays empty.
  const all = inputValues.length ? inputValues : (form?.steps ?? []).map(() => ({ stepValues: [] }));
  return all.map((step, index) => {
    if (index !== stepIndex) return step;
    const stepValues = step.stepValues ?? [];
    // The constraints see the step as it was before this change, so a rule that compares fields
    // reads the values the others had until now.
    const createStepValue = (target: FormField) => ({
      field: target,
      value,
      customData,
      error: checkConstraints(target, value, stepValues),
    });
    // An existing entry keeps its place and its own field definition; just the value, the custom
    // data and the errors are new.
    const updatedValues = stepValues.map((entry) => (entry.field.name === name ? createStepValue(entry.field) : entry));
    if (!findInputValue(name, stepValues)) updatedValues.push(createStepValue(field));
    // This covers direct dependents in the same step; the other steps have been returned unchanged
    // above.
    const isDependent = ({ field: { dependsOnField, fieldOptionParentField } }: StepInputValue) =>
      dependsOnField === name || fieldOptionParentField === name;
    return {
      ...step,
      stepValues: keepsDependents ? updatedValues : updatedValues.filter((entry) => !isDependent(entry)),
    };
  });
}

/** Reads a path from a server's record. Undefined if there is no such path. */
function valueAt(path: string, record: ApiRecord): unknown {
  if (path.includes(',')) return undefined;
  const keys = path.split('.');
  const [name = '', selector] = (keys.pop() ?? '').split('#');
  let target: unknown = record;
  for (const key of keys) target = isTree(target) ? target[key] : undefined;
  if (!isTree(target)) return undefined;
  const value = target[name];
  if (isNullString(value) && isNullString(record[name])) return undefined;
  if (selector === undefined) return value;
  // A missing element gives undefined instead of 'false', so the caller enters nothing for it.
  return Array.isArray(value) && value.includes(selector) ? 'true' : undefined;
}

type Enter = (inputValues: InputValues, field: FormField, stepIndex: number) => InputValues;
function updateFields(form: FormDefinition | undefined, inputValues: InputValues, enter: Enter) {
  let values = inputValues;
  for (const [stepIndex, { fields = [] }] of (form?.steps ?? []).entries())
    for (const field of fields) values = enter(values, field, stepIndex);
  return values;
}

/** Fills the fields from a server's record. */
export const apiValueToFormViewInputValue = (
  form: FormDefinition | undefined,
  record: ApiRecord,
  inputValues: InputValues,
  keepsDependents: boolean,
) =>
  updateFields(form, inputValues, (values, field, index) => {
    // The paths are tried in order and the first that yields something wins. Comparing with
    // undefined lets a false from the record through.
    const value = field.dtoFieldsForDataRead
      ?.map((path) => valueAt(path, record))
      .find((candidate) => candidate !== undefined);
    return value === undefined
      ? values
      : insetDataToInputValue(field, value, index, values, form, undefined, keepsDependents);
  });

/**
 * Fills the fields in the form's order, not the list's: a parent that is entered later would clear its dependent
 * fields.
 */
export const updateInputValueFromPropsDefaultValue = (
  inputValues: InputValues,
  list: readonly { fieldName: string; value: unknown }[] | undefined,
  form?: FormDefinition,
) =>
  updateFields(form, inputValues, (values, field, index) => {
    const defaultEntry = list?.find(({ fieldName }) => fieldName === field.name);
    // An entry with an empty value is still entered and clears the field. If the list names a
    // field twice, the first entry counts.
    return defaultEntry ? insetDataToInputValue(field, defaultEntry.value, index, values, form) : values;
  });

export const getLangPath = (path: string, language?: string | null) =>
  `${path}${path.includes('?') ? '&' : '?'}lang=${language ?? 'en'}`;

/** The options of a field: those for its parent's value, or those that depend on none. */
export const getSelectArrayData = (
  sets: readonly FieldOptionSet[],
  fieldName: string,
  wantedName?: string | null,
): FieldOptionSet =>
  sets.find(
    (set) => set.fieldName === fieldName && (isNullString(wantedName) ? isNullString(set.key) : set.key === wantedName),
  ) ?? {
    option: [],
    fieldName,
    key: '',
  };

interface FieldError {
  /** The name of the field that a server's error is about. */
  subject?: string;
}
/**
 * Takes one error, a list or nothing; flat turns all three into a list, and the first match wins.
 */
export const getRelatedFieldApiError = (fieldName: string, error?: FieldError | readonly FieldError[] | null) =>
  [error].flat().find((one) => one?.subject === fieldName) ?? null;
