export interface FieldOption {
  id: string;
  label: string;
  /** The option type that the list is cached under. */
  type?: string;
  /** For a district: its area. */
  parentId?: string;
}

export interface FieldConstraint {
  /** Constraints of an unknown type always pass. */
  type?: string;
  msgCode?: string;
  code?: string;
  /** The server's error message. */
  message?: string;
  /** Error message of a constraint that the app has added. */
  errorMessage?: string;
  /** The result of the last validation. */
  isSuccess?: boolean;
  parameters?: {
    regex?: string;
    flags?: readonly string[];
    /** Minimum and maximum length, inclusive. */
    min?: number;
    max?: number;
    /** The name of another field. */
    fieldCompare?: string;
    /** A pattern for each value of that field. */
    valuesCompare?: { entry?: readonly { key?: string; value?: string }[] };
  };
}

/**
 * A form field. All values are strings; a checkbox or toggle holds "true" or "false", so both of its values are
 * non-empty.
 */
export interface FormField {
  name?: string;
  type?: string;
  specialType?: string;
  label?: string;
  placeholder?: string;
  tooltip?: string;
  description?: string;
  displayType?: readonly string[];
  readOnly?: boolean;
  style?: readonly string[];
  /** From the server, or from the record that is being edited. */
  defaultValue?: string;
  /** The shopper's input. For a one-time code, it is the request body that proves the code. */
  inputValue?: string | object;
  /** The shopper has changed the field, so `inputValue` is used even if it is empty. */
  isEdited?: boolean;
  /** Paths of the value in the request body, such as "address.mobile". */
  dtoFields?: readonly string[];
  dtoFieldsForDataRead?: readonly string[];
  constraints?: readonly FieldConstraint[];
  dependsOnField?: string;
  dependsOnFieldValueIsIn?: readonly string[];
  dependsOnFieldValueIsNotIn?: readonly string[];
  fieldOptionType?: string;
  fieldOptionParentField?: string;
  autoSelectFirstOption?: boolean;

  // Added by the app.
  optionList?: readonly FieldOption[];
  /** Shown, and therefore submitted, even if the field that it depends on would hide it. */
  isAlwaysShown?: boolean;
  isMobile?: boolean;
  isEnableOTPBtn?: boolean;
  isLockRightBtn?: boolean;
}

export interface FormStep {
  id?: string;
  /** Path of the request that validates the step. */
  submit?: string;
  fields?: FormField[];
}

export interface FormDefinition {
  id?: string;
  steps?: FormStep[];
  /** Path of the request that submits the whole form. */
  submit?: string;
  /** The HTTP method for `submit`. The default is "POST". */
  requestMethod?: string;
}

export interface CaptchaChallenge {
  /** The image's URL. */
  image: string;
  token: string;
}

/** The request that submits one step. */
export interface StepRequest {
  api: string;
  params: object;
  requestMethod?: string;
}

export interface StepAnswer {
  data?: { nextFormStepId?: string };
}

export interface ContentSlot {
  slotId?: string;
  components?: { component?: readonly { uid?: string; content?: string }[] };
}
export interface ContentPage {
  contentSlots?: { contentSlot?: readonly ContentSlot[] };
}
