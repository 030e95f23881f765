export interface FieldOption {
  id: string;
  label: string;
  /** The option type, under which the list is kept. */
  type?: string;
  /** A district's area. */
  parentId?: string;
}

export interface FieldConstraint {
  /** Kinds that the app does not know always pass. */
  type?: string;
  msgCode?: string;
  code?: string;
  /** The server's text. */
  message?: string;
  /** The text of a constraint that the app has added. */
  errorMessage?: string;
  /** The outcome of the last check. */
  isSuccess?: boolean;
  parameters?: {
    regex?: string;
    flags?: readonly string[];
    /** Inclusive bounds of the length. */
    min?: number;
    max?: number;
    /** The name of another field. */
    fieldCompare?: string;
    /** A pattern for each value of the other field. */
    valuesCompare?: { entry?: readonly { key?: string; value?: string }[] };
  };
}

/** A field of a form. Values are texts; one that is on or off holds "true" or "false", and both are non-empty. */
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
  /** From the server, or from the record that the form was opened with. */
  defaultValue?: string;
  /** From the shopper. The field of a one-time code holds the body that proves it. */
  inputValue?: string | object;
  /** The shopper has changed the field: from then on `inputValue` counts, also when it is empty. */
  isEdited?: boolean;
  /** Where the value goes in a request: paths such as "address.mobile". */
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
  /** Drawn even if the field that it depends on says no; so its value is sent. */
  isAlwaysShown?: boolean;
  isMobile?: boolean;
  isEnableOTPBtn?: boolean;
  isLockRightBtn?: boolean;
}

export interface FormStep {
  id?: string;
  /** The path that checks the step. */
  submit?: string;
  fields?: FormField[];
}

export interface FormDefinition {
  id?: string;
  steps?: FormStep[];
  /** The path that takes the whole form. */
  submit?: string;
  /** "PATCH" sends the values as they are; anything else, or nothing, posts them. */
  requestMethod?: string;
}

export interface CaptchaChallenge {
  /** The address of the picture. */
  image: string;
  token: string;
}

/** What the app sends for one step. */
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
