import type { FieldOption, FormField } from '@/services/forms/records';

/** A value that was entered into a field. */
export interface StepInputValue {
  field: FormField;
  value?: unknown;
  /** Data that the field's component passes along with the value. */
  customData?: unknown;
  /** The codes of the rules that the value breaks. */
  error?: readonly string[];
}
export interface StepValues {
  stepValues?: readonly StepInputValue[];
}
/** One entry per step. */
export type InputValues = readonly StepValues[];

export interface FieldOptionSet {
  /** The value of the parent field that the options belong to; empty without a parent. */
  key?: string;
  fieldName?: string;
  option: readonly FieldOption[];
}

/** The data of requests and responses: nested records. */
export type ApiRecord = Readonly<Record<string, unknown>>;

/** Several fields that are sent as one value. */
export interface CombineValueRule {
  /** The fields to join. The value of the first one comes first. */
  targetFieldName: readonly string[];
  /** The fields whose `dtoFields` the value is written to. */
  dtoFieldName: readonly string[];
}
