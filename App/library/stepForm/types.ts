import type { FieldOption, FormField } from '@/services/forms/records';

/** What somebody has entered into a field. Copies are made of it, so it holds nothing but plain data. */
export interface StepInputValue {
  field: FormField;
  value?: unknown;
  /** Whatever the field's own look passes along. */
  customData?: unknown;
  /** The codes of the rules that the value breaks. */
  error?: readonly string[];
}
export interface StepValues {
  stepValues?: readonly StepInputValue[];
}
/** A record for each step. */
export type InputValues = readonly StepValues[];

export interface FieldOptionSet {
  /** The value of the parent field that the options belong to; empty without a parent. */
  key?: string;
  fieldName?: string;
  option: readonly FieldOption[];
}

/** What a server takes and gives: records within records. */
export type ApiRecord = Readonly<Record<string, unknown>>;

/** Several fields that the server knows as one. */
export interface CombineValueRule {
  /** The first one begins the value. */
  targetFieldName: readonly string[];
  /** The fields along whose paths the value is written. */
  dtoFieldName: readonly string[];
}
