import type { ReactElement, ReactNode } from 'react';
import type { FormDefinition, FormField } from '@/services/forms/records';
import type { createStepForm } from './model';
import type { ApiRecord, CombineValueRule, FieldOptionSet, StepInputValue } from './types';

/** How the last step sends the whole form. */
export const SubmitType = { JSON: 0, FORM: 1, 0: 'JSON', 1: 'FORM' } as const;

/** The kinds of items in a step. */
export const FormType = {
  NORMAL_FIELD: 0,
  /** Several fields that are rendered as one. */
  COMBINE_FIELD: 1,
  /** A field that the screen renders in its own way. */
  SPECIAL_FIELD: 2,
  CUSTOM_COMPONENT: 3,
  CONTENT_TOP: 4,
  CONTENT_BOTTOM: 5,
  0: 'NORMAL_FIELD',
  1: 'COMBINE_FIELD',
  2: 'SPECIAL_FIELD',
  3: 'CUSTOM_COMPONENT',
  4: 'CONTENT_TOP',
  5: 'CONTENT_BOTTOM',
} as const;

/** The screen's own data, passed back to it when it renders the item. */
interface OwnData {
  key?: string;
  customCallback?: unknown;
  customConfig?: unknown;
}
export interface SpecialFieldRule extends OwnData {
  targetFieldName: string;
  removeField?: boolean;
  replaceField?: FormField;
  skipCheckConstraints?: boolean;
  replaceDtoField?: readonly string[];
  replaceDtoFieldsForDataRead?: readonly string[];
  addDtoField?: readonly string[];
  addDtoFieldsForDataRead?: readonly string[];
  removeDtoField?: readonly string[];
  removeDtoFieldsForDataRead?: readonly string[];
}
export interface HiddenFieldRule {
  targetFieldNames: readonly string[];
  missingCheckConstraints?: boolean;
  missingRender?: boolean;
}
export interface CombineFieldRule extends OwnData {
  targetFieldNames: readonly string[];
}
export interface CustomComponentRule extends OwnData {
  targetFieldNames: readonly string[];
  component: ReactElement;
  isUnderTheTarget?: boolean;
}
export interface FieldSpacingRule {
  /** Names of fields, or keys of combined ones. */
  targetNames: readonly string[];
  fieldLeftRightPadding?: number;
  fieldTopBottomPadding?: number;
}

interface Settings {
  headers?: Readonly<Record<string, string>>;
  params?: ApiRecord;
}
type Send = (path: string, body: unknown, settings?: Settings) => Promise<unknown>;
interface RequestClient {
  get: (path: string, settings?: Settings) => Promise<unknown>;
  post: Send;
  put: Send;
  patch: Send;
}

/** The settings of a form, except those for its rendering. */
export interface StepFormInputs {
  /** A form, or its name on the server. */
  formData?: string | FormDefinition;
  requestClient: RequestClient;
  /** Wraps each request, and resolves to the response body. */
  network: (start: () => Promise<unknown>) => Promise<unknown>;
  centerApiPath: string;
  stepCenterApiPath?: string;
  fieldOptionCenterApiPath?: string;
  submitCenterApiPath?: string;
  acceptLanguage?: string;
  getRequestAddOnHeader?: Readonly<Record<string, string>>;
  getCurrentForm?: (form: FormDefinition) => void;
  setDefaultValue?: ApiRecord;
  setValueInFieldOnInitSuccess?: readonly { fieldName: string; value: unknown }[];
  /** Renders nothing and loads no options. Values can still be set, checked and sent. */
  backgroundMode?: boolean;
  skipSteps?: readonly number[];
  specialHandleField?: readonly SpecialFieldRule[];
  combineFieldInputValue?: readonly CombineValueRule[];
  hiddenFieldFormNameList?: readonly HiddenFieldRule[];
  submitType?: 0 | 1;
  onFormViewInitSuccess?: () => void;
  onFormViewItemEdit?: (step: number, field: FormField, value: unknown, customData?: unknown) => void;
  getRealTimeErrorList?: (errors: readonly string[]) => void;
  onStepUpdate?: (nextStep: number, response: unknown) => void;
  onFormViewEnd?: (response: unknown) => void;
}

export interface StepSubmitOptions {
  /** Paths to use instead of those of the steps, by step index. */
  replaceStepApi?: readonly (string | undefined)[];
  addOnApiValue?: ApiRecord;
  stopUpdateStep?: boolean;
  onCallApiCallback?: (errors?: readonly string[], requestError?: unknown, sent?: unknown, response?: unknown) => void;
  replaceFinalApi?: string;
  addOnFinalApiValue?: ApiRecord;
}

type StepForm = ReturnType<typeof createStepForm>;
type ForItems = Pick<StepForm, 'onValueUpdate' | 'setInputValueByName' | 'registerFocusList' | 'onNextFocusHandle'>;

interface ItemBase extends OwnData, ForItems {
  /** Unique within the step. */
  index: number;
  key: string;
  stepValues: readonly StepInputValue[];
  selectArrayData: readonly FieldOptionSet[];
  screenName?: string;
  /** Why the server has refused the step, or null. */
  apiError: unknown;
}
export type FormViewItem = ItemBase &
  (
    | { type: 0 | 2; component: FormField }
    | { type: 1; component: readonly FormField[] }
    | { type: 3 | 4 | 5; component: ReactElement }
  );

/** An element for each step. */
type ByStep = Readonly<Record<number, ReactElement | undefined>>;

export interface FormViewProps extends StepFormInputs {
  /** Renders an item. Without it the form is empty. */
  componentList?: (item: FormViewItem) => ReactNode;
  /** Returns the items without a list around them, for pages that already scroll. */
  returnComponentArray?: boolean;
  header?: ByStep;
  footer?: ByStep;
  contentHeader?: ByStep;
  contentFooter?: ByStep;
  combineField?: readonly CombineFieldRule[];
  addCustomComponentInField?: readonly CustomComponentRule[];
  screenName?: string;
  specialHandlePadding?: readonly FieldSpacingRule[];
  fieldLeftRightPadding?: number;
  fieldTopBottomPadding?: number;
  additionalTopPadding?: number;
  additionalBottomPadding?: number;
}
