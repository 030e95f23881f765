import { alertError } from '@/components/popup/alerts';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { FormViewConstants } from '@/services/forms/FormViewConstants';
import type { FieldOption, FormDefinition, FormField } from '@/services/forms/records';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import AppStore from '@/store/AppStore';
import FormActions, { type OptionsList } from '@/store/forms/slice';
import {
  checkField,
  getAllFieldErrorMessage,
  firstErrorWithName,
  getAllFieldIsFulFillConstraint,
  isTNCSelected,
} from './constraints';
import type { FormDraft } from './drafts';
import type { FormDefaults } from './fields/displayValue';
import { adaptLoginField } from './login';
import { updatedField, prefillForm } from './prefillForm';
import { prepareFields, isChoiceField } from './prepareFields';
import { _shouldShowField, asText, isEmpty, isLanguageIsocodeCase, fieldValue } from './values';

const { FORM_FIELD_OPTIONS_TYPE_DISTRICT, FORM_VIEW_NAME_EMAIL, FORM_VIEW_NAME_INPUT_EMAIL, FORM_VIEW_TYPE_SELECT } =
  FormViewConstants;

export interface FormInputs {
  formId: string;
  /**
   * A form that the screen already holds; otherwise it is loaded. Options and default values are written into this
   * object.
   */
  formData?: FormDefinition;
  /** The index of the step that is shown. */
  nowStep?: number;
  /** Known data about the shopper, from which fields read their default values. */
  defaultValues?: FormDefaults | null;
  /** Loads the form without the loading overlay, and without saving it in the store. */
  isDynamicFieldOptions?: boolean;
  /** Deletes dependent options that another form has left in the store. */
  shouldFlushOptions?: boolean;
  /** When it changes, `formData` replaces the form that is shown. */
  renderTimestamp?: unknown;

  onFormInitSuccess?: (form: FormDefinition) => void;
  onFormInitFailure?: (error: unknown) => void;
  /**
   * Called with the current form, and the changed field or fields. The change of a single field is only reported if
   * `isSuccess` is given, too.
   */
  onChange?: (form: FormDefinition, changed: FormField | readonly FormField[]) => void;
  /** Called with whether the step can be sent. */
  isSuccess?: (isSuccess: boolean) => void;
  validErrorMsg?: (error?: string) => void;
  validateErrorMessages?: (errors: readonly string[]) => void;
  isEnableTNC?: (isAccepted: boolean) => void;
}

type Fields = readonly FormField[];
const { dispatch } = AppStore;

/** The key of a list in the store is its type; districts are kept separately for each field that they depend on. */
const postfixOf = (parent: FormField, { fieldOptionType, fieldOptionParentField }: FormField) =>
  parent.name && fieldOptionParentField === parent.name && fieldOptionType === FORM_FIELD_OPTIONS_TYPE_DISTRICT
    ? `_${parent.name.toUpperCase()}`
    : '';

const isChildOf = (parent: FormField, { fieldOptionParentField, fieldOptionType }: FormField) =>
  Boolean(parent.name && fieldOptionType) && fieldOptionParentField?.toUpperCase() === parent.name?.toUpperCase();

/** Copies the typed e-mail address to the field that is sent. */
function withEmail(fields: Fields): FormField[] {
  const emailInput = fields.find(({ name }) => name === FORM_VIEW_NAME_INPUT_EMAIL);
  return fields.map((field) =>
    field.name === FORM_VIEW_NAME_EMAIL && emailInput?.inputValue !== undefined
      ? updatedField(field, { inputValue: emailInput.inputValue, isEdited: emailInput.isEdited })
      : field,
  );
}

/** A field whose options were reloaded keeps its value only if it is among them. */
function withOptions(field: FormField, optionList: readonly FieldOption[]): FormField {
  const currentValue = fieldValue(field);
  if (optionList.some(({ id }) => id === currentValue)) return { ...field, optionList };
  const first = field.autoSelectFirstOption ? optionList[0]?.id : undefined;
  if (first) return { ...field, optionList, defaultValue: first, inputValue: first, isEdited: true };
  return { ...field, optionList, inputValue: '', isEdited: field.isEdited || !isEmpty(currentValue) };
}

const clearField = (field: FormField): FormField => ({
  ...field,
  optionList: [],
  inputValue: '',
  isEdited: field.isEdited || !isEmpty(fieldValue(field)),
});

/** The state of a form on the screen. Changed fields are replaced, so that only those re-render. */
export function createFormModel(first: FormInputs, draft?: FormDraft) {
  let inputs = first;
  let lists: OptionsList | undefined;
  let form: FormDefinition | undefined;
  let fields: Fields = [];
  const listeners = new Set<() => void>();

  const currentStep = () => inputs.nowStep ?? 0;
  const fieldsOf = (step: number): Fields => form?.steps?.[step]?.fields ?? [];

  function reportValidity() {
    inputs.validErrorMsg?.(firstErrorWithName(fields));
    inputs.validateErrorMessages?.(getAllFieldErrorMessage(fields));
    inputs.isEnableTNC?.(isTNCSelected(fields));
  }

  /** Arranges the current step in the form object that the screen holds, without reporting a change. */
  function prepareStep() {
    const step = form?.steps?.[currentStep()];
    if (step?.fields) step.fields = prepareFields(step.fields, lists);
    return step?.fields ?? [];
  }
  function refreshFields() {
    fields = prepareStep();
    for (const listener of listeners) listener();
    if (inputs.defaultValues) inputs.isSuccess?.(getAllFieldIsFulFillConstraint(fields));
    reportValidity();
  }

  function refill() {
    // Sets the options first, because default values are matched with them.
    prepareStep();
    if (form) prefillForm(form, inputs.defaultValues);
    refreshFields();
  }

  /** Creates a new form with the shopper's changes. */
  function updateFields(step: number, next: Fields, changed: FormField | Fields) {
    form = {
      ...form,
      steps: form?.steps?.map((formStep, i) => (i === step ? { ...formStep, fields: withEmail(next) } : formStep)),
    };
    draft?.save(form);
    fields = fieldsOf(currentStep());
    for (const listener of listeners) listener();
    if (inputs.onChange && (inputs.isSuccess || Array.isArray(changed))) inputs.onChange(form, changed);
    inputs.isSuccess?.(getAllFieldIsFulFillConstraint(fields));
    reportValidity();
  }

  const findParent = (step: number, { fieldOptionParentField }: FormField) =>
    fieldsOf(step).find(({ name }) => name === fieldOptionParentField);

  /** Requests the options for a parent's value. The answer is dropped if that value has changed since. */
  function loadChildren(
    step: number,
    parent: FormField,
    type: string,
    onLoaded: (options: readonly FieldOption[]) => void,
    onFailure?: () => void,
  ) {
    const parentValue = asText(fieldValue(parent));
    const isCurrent = () =>
      fieldsOf(step).some((field) => field.name === parent.name && asText(fieldValue(field)) === parentValue);
    dispatch(
      FormActions.getFieldOptionByParentValue(
        { fieldName: type, parentValue },
        (options) => {
          if (!isCurrent()) return;
          onLoaded(options);
          const child = fieldsOf(step).findLast((field) => field.fieldOptionType === type && isChildOf(parent, field));
          const postfix = child && postfixOf(parent, child);
          dispatch(FormActions.getFieldOptionSuccess({ fieldOptions: options, postfix }));
        },
        () => isCurrent() && onFailure?.(),
      ),
    );
  }

  /**
   * Loads the lists one after another, because each may depend on the one before. `previousChildren` holds the children
   * as they were under the parent's old value.
   */
  function reloadChildren(
    step: number,
    parent: FormField,
    previousChildren: Fields,
    [type, ...more]: readonly string[],
  ) {
    if (!type) return;
    const isAffected = (field: FormField) => field.fieldOptionType === type && isChildOf(parent, field);
    const previousField = ({ name }: FormField) => previousChildren.find((candidate) => candidate.name === name);
    const replaceFields = (replaced: (field: FormField) => FormField) => {
      const next = fieldsOf(step).map((field) => (isAffected(field) ? replaced(field) : field));
      updateFields(step, next, next.filter(isAffected));
    };
    /** A choice made under the old value stays valid if the new list has it too. */
    const withPreviousValue = (field: FormField, options: readonly FieldOption[]) => {
      const { isEdited, ...old } = previousField(field) ?? field;
      const isOpen = isEmpty(fieldValue(field));
      return withOptions(
        isOpen ? { ...field, isEdited, inputValue: asText(fieldValue({ isEdited, ...old })) } : field,
        options,
      );
    };
    const receiveOptions = (options: readonly FieldOption[]) => {
      replaceFields((field) => withPreviousValue(field, options));
      reloadChildren(step, parent, previousChildren, more);
    };
    // If the request fails, only a choice that clearly belongs to the parent's old value is cleared.
    const belongsToParent = ({ parentId }: FieldOption) => !parentId || parentId === fieldValue(parent);
    const keepValidOptions = (field: FormField) => {
      const validOptions = (previousField(field) ?? field).optionList?.filter(belongsToParent) ?? [];
      return isEmpty(fieldValue(field))
        ? withPreviousValue(field, validOptions)
        : { ...field, optionList: validOptions };
    };
    loadChildren(step, parent, type, receiveOptions, () => replaceFields(keepValidOptions));
  }

  function loadDependentLists() {
    for (const [step, { fields: all }] of (form?.steps ?? []).entries())
      for (const field of all ?? []) {
        const parent = findParent(step, field);
        const type = field.fieldOptionType;
        if (!parent || !type || !isChoiceField(field) || isEmpty(fieldValue(parent))) continue;
        loadChildren(step, parent, type, (optionList) => {
          const target = form?.steps?.[step];
          if (target?.fields)
            target.fields = target.fields.map((other) =>
              other.name === field.name ? { ...other, optionList } : other,
            );
          refill();
        });
      }
  }

  /** Loads the step's independent lists. */
  function loadLists() {
    const optionTypes = fields.flatMap(({ specialType, fieldOptionType: type, fieldOptionParentField, optionList }) => {
      if (isLanguageIsocodeCase(specialType)) return ['LANGUAGE'];
      // After a form with an area, the store may only hold the districts of that area.
      const isKnown = !!optionList?.length && type !== FORM_FIELD_OPTIONS_TYPE_DISTRICT;
      return type && !fieldOptionParentField && !isKnown ? [type] : [];
    });
    const types = [...new Set(optionTypes)];
    if (!types.length) return;
    dispatch(FormActions.getOptionList(types));
  }

  function flushOptions() {
    if (!inputs.shouldFlushOptions) return;
    const dependent = fieldsOf(currentStep()).filter(
      ({ type, dtoFieldsForDataRead, fieldOptionParentField, fieldOptionType }) =>
        type === FORM_VIEW_TYPE_SELECT && dtoFieldsForDataRead && fieldOptionParentField && fieldOptionType,
    );
    if (dependent.length)
      dispatch(
        FormActions.deleteOptionList(
          Object.fromEntries(dependent.map(({ fieldOptionType = '' }) => [fieldOptionType, []])),
        ),
      );
  }

  function initForm(newForm: FormDefinition) {
    form = newForm;
    const isRestored = draft?.restore(form);
    flushOptions();
    refill();
    if (isRestored) inputs.isSuccess?.(getAllFieldIsFulFillConstraint(fields));
    loadLists();
    loadDependentLists();
  }

  function handleFailure(error: unknown) {
    alertError({ content: MessageCatalog.getMessage(getHybrisErrorCode(error ?? {})) });
    inputs.onFormInitFailure?.(error);
  }

  return {
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    getFields: () => fields,

    start() {
      if (inputs.formData) {
        initForm(inputs.formData);
        return;
      }
      const load = inputs.isDynamicFieldOptions ? FormActions.getFormWithoutOption : FormActions.getForm;
      const receiveForm = (loaded: FormDefinition) => {
        if (!loaded?.steps?.length) {
          handleFailure(loaded);
          return;
        }
        initForm(loaded);
        inputs.onFormInitSuccess?.(loaded);
      };
      dispatch(load(inputs.formId, receiveForm, handleFailure));
    },

    /** Applies the screen's latest props and the store's latest option lists. */
    updateInputs(next: FormInputs, nextLists?: OptionsList) {
      const previousInputs = inputs;
      const areListsNew = lists !== nextLists;
      inputs = next;
      lists = nextLists;
      const { formData, renderTimestamp } = next;
      const isReplaced =
        formData && (formData.id !== previousInputs.formData?.id || renderTimestamp !== previousInputs.renderTimestamp);
      if (isReplaced) form = formData;
      if (!form) return;
      if (areListsNew && nextLists) refill();
      else if (isReplaced || next.nowStep !== previousInputs.nowStep) refreshFields();
      if (next.nowStep !== previousInputs.nowStep) loadLists();
    },

    change: (value: string, index: number) => {
      const step = currentStep();
      const field = fields[index];
      if (!field) return;
      // Checkboxes also report their initial value on mount, which is "false" if none was known.
      const currentValue = asText(fieldValue(field));
      const isEdited = field.isEdited || (value !== currentValue && (currentValue !== '' || value !== 'false'));
      const next: FormField = { ...adaptLoginField(field, value), inputValue: value, isEdited };
      const all = fields.map((other, i) => (i === index ? next : other));
      const dependsOnNext = (child: FormField) =>
        isChoiceField(child) && isChildOf(next, child) && _shouldShowField({ fields: all, field: child });
      const children = next.fieldOptionType && value ? all.filter(dependsOnNext) : [];
      // A district of the old area must not be sent while those of the new one are loading.
      const withEmptyChildren = all.map((other) => (children.includes(other) ? clearField(other) : other));
      updateFields(step, value === currentValue ? all : withEmptyChildren, next);
      const childTypes = new Set(children.map(({ fieldOptionType = '' }) => fieldOptionType));
      reloadChildren(step, next, children, [...childTypes]);
    },

    changeMany: (names: readonly string[], values: readonly string[]) => {
      const hasField = (name: string) => fields.some((field) => field.name === name);
      const next = fields.map((field) => {
        const { name: fieldName } = field;
        if (!fieldName) return field;
        const index = names.findIndex((name) => name === fieldName || (name.includes(fieldName) && !hasField(name)));
        return index < 0 ? field : { ...field, inputValue: values[index] ?? '', isEdited: true };
      });
      updateFields(
        currentStep(),
        next,
        next.filter((field, i) => field !== fields[i]),
      );
    },

    /** The error for a value of the field, given the current values of the others. */
    check: (value: string, field: FormField) => checkField(fields, field, value),
  };
}
