import { FormViewConstants } from '@/services/forms/FormViewConstants';
import type { FieldConstraint, FormField } from '@/services/forms/records';
import { isNull, isNullArray } from '@/utils/NullCheckUtils';
import type { StepInputValue } from './types';
import { letter, mark, number, punctuation, separator } from './unicode.json';

export { letter, mark, number, punctuation, separator };

export const {
  CONSTRAINT_TYPE_REQUIRED,
  CONSTRAINT_TYPE_LENGTH,
  CONSTRAINT_TYPE_PATTERN,
  CONSTRAINT_TYPE_EQUALSTO,
  CONSTRAINT_TYPE_DYNAMIC_PATTERN: CONSTRAINT_TYPE_DYNAMIC,
} = FormViewConstants;

type StepValues = readonly StepInputValue[];

export const findInputValue = (fieldName: string | undefined, stepValues?: StepValues) =>
  stepValues?.find(({ field }) => field.name === fieldName);

function lengthChecking(value: string, { parameters }: FieldConstraint) {
  if (!value) return true;
  const { min, max } = parameters ?? {};
  if (isNull(min) || isNull(max)) return false;
  return Number(min) <= value.length && value.length <= Number(max);
}

/**
 * For engines that read surrogate pairs as two characters: anything that shares its first half with a character in the
 * table matches.
 */
function toSurrogates(table: string) {
  const highSurrogate = (code: string) =>
    `\\u${String.fromCodePoint(Number.parseInt(code, 16)).charCodeAt(0).toString(16)}`;
  const halves = table.replace(
    /\\u\{(\w+)\}(?:-\\u\{(\w+)\})?/g,
    (_, first: string, last = first) => `${highSurrogate(first)}-${highSurrogate(last)}`,
  );
  return halves === table ? table : `${halves}\\uDC00-\\uDFFF`;
}

const TABLES: Partial<Record<string, string>> = { L: letter, M: mark, N: number, P: punctuation, Z: separator };
const CLASS = /\\p\{([LMNPZ])\}/g;
const tableOf = (_: string, name: string) => toSurrogates(TABLES[name] ?? '');

/** For engines without Unicode character classes, and for patterns that are only valid without the `u` flag. */
function unicodeChecking(value: string, pattern: string) {
  // Within brackets a table is added to the existing class; elsewhere it needs its own brackets.
  const jsPattern = pattern.replace(/\[(?:\\.|[^\\\]])*\]|\\p\{[LMNPZ]\}/g, (part) =>
    part.startsWith('[') ? part.replace(CLASS, tableOf) : `[${part.replace(CLASS, tableOf)}]`,
  );
  try {
    return !value || new RegExp(jsPattern).test(value);
  } catch {
    return true;
  }
}

/** The server's name for the Chinese characters, which JavaScript does not support. */
const CHINESE = '\\p{InCJKUnifiedIdeographs}';
const toJsPattern = (pattern: string) =>
  pattern.includes(CHINESE)
    ? pattern.replaceAll(CHINESE, '\\u4E00-\\u9FFF').replace(/\\x\{([\da-f]+)\}/gi, '\\u$1')
    : pattern;

function patternChecking(value: string, serverPattern?: string) {
  if (!value || isNull(serverPattern)) return !value;
  const pattern = toJsPattern(serverPattern);
  try {
    return new RegExp(pattern, 'u').test(value);
  } catch {
    return unicodeChecking(value, pattern);
  }
}

/** The pattern depends on the value of another field, such as the country code of a phone number. */
function dynamicChecking(value: string, { parameters }: FieldConstraint, stepValues?: StepValues) {
  const comparedValue = findInputValue(parameters?.fieldCompare, stepValues);
  const matchingEntry =
    comparedValue && parameters?.valuesCompare?.entry?.find(({ key }) => key === comparedValue.value);
  return !value || (matchingEntry !== undefined && patternChecking(value, matchingEntry.value));
}

/** A field that another one has switched off is always valid. */
function isSwitchedOff(field: FormField, stepValues?: StepValues) {
  const { dependsOnField, dependsOnFieldValueIsIn: shownValues, dependsOnFieldValueIsNotIn: hiddenValues } = field;
  const parentValue = dependsOnField ? findInputValue(dependsOnField, stepValues) : undefined;
  const includesValue = (list: readonly unknown[] = []) => list.includes(parentValue?.value);
  return (
    parentValue !== undefined &&
    ((!isNullArray(shownValues) && !includesValue(shownValues)) || includesValue(hiddenValues ?? []))
  );
}

/** Whether a value meets one rule of its field. */
export function checkConstraint(
  field: FormField,
  value: unknown,
  constraint: FieldConstraint,
  stepValues?: StepValues,
): boolean {
  const { type, parameters } = constraint;
  if (isSwitchedOff(field, stepValues)) return true;
  if (typeof value !== 'string')
    return type !== CONSTRAINT_TYPE_REQUIRED || (Array.isArray(value) ? value.length > 0 : !isNull(value));
  switch (type ?? '') {
    case CONSTRAINT_TYPE_REQUIRED:
      return value !== '';
    case CONSTRAINT_TYPE_LENGTH:
      return lengthChecking(value, constraint);
    case CONSTRAINT_TYPE_PATTERN:
      return patternChecking(value, parameters?.regex);
    case CONSTRAINT_TYPE_EQUALSTO:
      return !value || findInputValue(parameters?.fieldCompare, stepValues)?.value === value;
    case CONSTRAINT_TYPE_DYNAMIC:
      return dynamicChecking(value, constraint, stepValues);
    default:
      return true;
  }
}

/** The codes of all rules that a value breaks. */
export const checkConstraints = (field: FormField, value: unknown, stepValues?: StepValues) =>
  (field.constraints ?? [])
    .filter((constraint) => !checkConstraint(field, value, constraint, stepValues))
    .map(({ msgCode = '' }) => msgCode);
