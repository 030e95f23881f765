import type { FormDefinition, FormField } from '@/services/forms/records';
import {
  apiValueToFormViewInputValue,
  getApiParamsFromInputValue,
  insetDataToInputValue,
  mergeDeep,
  updateInputValueFromPropsDefaultValue,
} from './apiValues';
import { checkConstraints, findInputValue } from './constraints';
import type { StepFormInputs, StepSubmitOptions } from './props';
import { createFormRequests } from './requests';
import {
  checkFields,
  getNextStepNum,
  handleCustomField,
  handleFieldDefaultData,
  hasOptions,
  missingOptions,
} from './rules';
import type { ApiRecord, FieldOptionSet, InputValues, StepInputValue } from './types';

export interface StepFormState {
  /** The form with the screen's rules applied. Undefined until it has loaded. */
  form?: FormDefinition;
  inputValues: InputValues;
  selectArrayData: readonly FieldOptionSet[];
  nowStep: number;
  /** Why the server has refused the last step, or null. */
  apiError: unknown;
  /** Whether screens can set values. Those set while the form's options are loading are queued. */
  isReady: boolean;
  /** The data sent so far, by step, so that a step that is resent counts once. */
  sent: Readonly<Record<number, ApiRecord>>;
}

/** The state and the requests of a multi-step form, without its rendering. */
export function createStepForm(given: StepFormInputs) {
  let latest = given;
  const inputs = () => latest;
  const requests = createFormRequests(inputs);
  const listeners = new Set<() => void>();
  let state: StepFormState = {
    inputValues: [],
    selectArrayData: [],
    nowStep: 0,
    apiError: null,
    isReady: false,
    sent: {},
  };
  /** May be ahead of `state.inputValues` while the options of a new form are loading. */
  let held: InputValues = [];
  let received: FormDefinition | undefined;
  let isSending = false;
  let waiting: { name: string; value: unknown }[] = [];
  let focusList: { fieldIndex: number; action: () => void }[] = [];

  function change(next: Partial<StepFormState>) {
    state = { ...state, ...next };
    for (const listener of listeners) listener();
  }
  function show(inputValues: InputValues) {
    held = inputValues;
    change({ inputValues });
  }
  const fieldsOf = (step: number) => state.form?.steps?.[step]?.fields ?? [];
  const valuesOf = (step: number) => held[step]?.stepValues ?? [];
  const allValues = () => held.flatMap(({ stepValues = [] }) => stepValues);
  const nextStep = (isSubmit: boolean) =>
    getNextStepNum(state.nowStep, state.form?.steps?.length ?? 0, inputs().skipSteps, isSubmit);
  const recordOf = (step: number, extra?: ApiRecord) =>
    getApiParamsFromInputValue(valuesOf(step), inputs().combineFieldInputValue, extra);
  const allApiValue = () => mergeDeep(...Object.values(state.sent));

  /** Requests the missing options. Returns whether all of them have loaded. */
  async function loadOptions() {
    const sets: FieldOptionSet[] = [];
    try {
      for (const { type, ...set } of missingOptions(state.form ?? {}, state.selectArrayData, allValues()))
        sets.push({ ...set, option: await requests.callFieldOptionTypeAPI(type, set.key) });
    } catch {
      return false;
    }
    // A parallel call may have loaded some of them.
    const added = sets.filter(({ fieldName, key }) => !hasOptions(state.selectArrayData, fieldName, key));
    if (added.length) change({ selectArrayData: [...state.selectArrayData, ...added] });
    return true;
  }

  /** The errors that prevent the step from being sent. With `commit`, the fields show them, too. */
  function checkNowStepAllInputData(commit = true) {
    const { nowStep, form } = state;
    const before = valuesOf(nowStep);
    const checked = checkFields(fieldsOf(nowStep), before, inputs().hiddenFieldFormNameList);
    if (commit && form) {
      const untouched = checked.filter(({ field }) => !findInputValue(field.name, before));
      // A value that was valid when it was entered, or that came from the server, may be invalid in combination with
      // other fields.
      const entered = before.map((entry) => {
        const error = checked.find(({ field }) => field.name === entry.field.name)?.error;
        return entry.error?.length || !error?.length ? entry : { ...entry, error };
      });
      replaceStep(nowStep, [...entered, ...untouched]);
    }
    return checked.flatMap(({ error }) => error);
  }
  const replaceStep = (step: number, stepValues: readonly StepInputValue[]) => {
    const steps = (state.form?.steps ?? []).map((_, at) => held[at] ?? {});
    show(steps.map((values, at) => (at === step ? { ...values, stepValues } : values)));
  };
  const tellErrors = () => inputs().getRealTimeErrorList?.(checkNowStepAllInputData(false));

  async function onValueUpdate(
    field: FormField,
    value: unknown,
    customData: unknown = null,
    step = state.nowStep,
    isOwn = false,
  ) {
    const { onFormViewItemEdit, backgroundMode } = inputs();
    if (!state.form) return;
    if (!isOwn) onFormViewItemEdit?.(step, field, value, customData);
    show(insetDataToInputValue(field, value, step, held, state.form, customData));
    const hasChildren = state.form.steps?.some(({ fields }) =>
      fields?.some(({ fieldOptionParentField }) => fieldOptionParentField === field.name),
    );
    if (backgroundMode || !hasChildren || (await loadOptions())) tellErrors();
  }

  async function setInputValueByName(name: string, value: unknown) {
    if (!state.form) return;
    if (!state.isReady) {
      waiting.push({ name, value });
      return;
    }
    for (const [step, { fields = [] }] of (state.form.steps ?? []).entries()) {
      const field = fields.find((one) => one.name === name);
      if (field) return onValueUpdate(field, value, null, step, true);
    }
  }

  async function beReady() {
    if (state.isReady) return;
    change({ isReady: true });
    const changes = waiting;
    waiting = [];
    for (const { name, value } of changes) await setInputValueByName(name, value);
  }

  async function setUp() {
    const { specialHandleField, setDefaultValue, setValueInFieldOnInitSuccess, backgroundMode } = inputs();
    if (!received) return;
    const form = handleCustomField(received, specialHandleField);
    change({ apiError: null, form });
    const next = nextStep(false);
    held = handleFieldDefaultData(form);
    if (setDefaultValue) held = apiValueToFormViewInputValue(form, setDefaultValue, held, true);
    held = updateInputValueFromPropsDefaultValue(held, setValueInFieldOnInitSuccess, form);
    if (!backgroundMode && !(await loadOptions())) return;
    const passed = next ? Array.from({ length: next + 1 }, (_, step) => [step, recordOf(step)] as const) : [];
    change({ inputValues: held, sent: { ...state.sent, ...Object.fromEntries(passed) } });
    tellErrors();
    change({ nowStep: next });
    inputs().onFormViewInitSuccess?.();
    await beReady();
  }

  async function send(options: StepSubmitOptions, step: number, next: number) {
    const { form } = state;
    const { onCallApiCallback: tell } = options;
    if (!form) return;
    const refused = (apiError: unknown) => {
      change({ apiError });
      tell?.(undefined, apiError);
    };
    const record = recordOf(step, options.addOnApiValue);
    const answer = await settled(
      requests.callStepAPI(form.steps?.[step]?.submit ?? '', record, options.replaceStepApi?.[step]),
    );
    if ('error' in answer) return refused(answer.error);
    change({ sent: { ...state.sent, [step]: record } });
    if (next !== step) {
      if (options.stopUpdateStep !== true) {
        inputs().onStepUpdate?.(next, answer.value);
        focusList = [];
        change({ nowStep: next });
      }
      tell?.(undefined, null, allApiValue(), answer.value);
      return;
    }
    const whole = mergeDeep(allApiValue(), options.addOnFinalApiValue ?? {});
    const final = await settled(requests.callFinalAPI(form, whole, options.replaceFinalApi));
    if ('error' in final) return refused(final.error);
    tell?.(undefined, null, final.value.body);
    inputs().onFormViewEnd?.(final.value.response);
    change({ sent: {} });
  }

  return {
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    getState: () => state,
    /** Stores the latest props of the screen. */
    take: (next: StepFormInputs) => {
      latest = next;
    },
    allApiValue,
    getNowPageApiValue: () => recordOf(state.nowStep),
    setUp,

    /** Starts with a form, or loads it by its name. */
    start: async (formData?: string | FormDefinition) => {
      if (!formData) return;
      const loaded = typeof formData === 'string' ? await settled(requests.getForm(formData)) : { value: formData };
      // The screen may have switched to another form in the meantime.
      if ('error' in loaded || inputs().formData !== formData) return;
      received = loaded.value;
      inputs().getCurrentForm?.(received);
      await setUp();
    },

    checkNowStepAllInputData,
    onValueUpdate,
    setInputValueByName,

    /** Sends the step, and after the last one the whole form. */
    onSubmitBtnClick: async (options: StepSubmitOptions = {}) => {
      // A double tap must not send anything twice.
      if (!state.form || isSending) return;
      change({ apiError: null });
      const errors = checkNowStepAllInputData();
      if (errors.length) options.onCallApiCallback?.(errors);
      isSending = !errors.length;
      const sending = errors.length ? undefined : send(options, state.nowStep, nextStep(true));
      try {
        await Promise.all([sending, beReady()]);
      } finally {
        if (sending) isSending = false;
      }
    },

    specificFieldCheckError: (names: readonly string[]) => {
      const { nowStep } = state;
      const before = valuesOf(nowStep);
      let after = before;
      const errors = names.flatMap((name) => {
        const entry = findInputValue(name, before);
        const field = entry?.field ?? fieldsOf(nowStep).find((one) => one.name === name);
        if (!field) return [];
        const error = checkConstraints(field, entry ? entry.value : '', before);
        if (entry) after = after.map((one) => (one === entry ? { ...one, error } : one));
        else after = [...after, { field, value: '', error }];
        return error.slice(0, 1);
      });
      if (state.form) replaceStep(nowStep, after);
      return errors;
    },

    setHoldStepInputValue: (step: number, stepValues: readonly StepInputValue[]) => {
      if (state.form) replaceStep(step, stepValues);
    },
    setApiValueToFormView: (record: ApiRecord) => {
      const { form } = state;
      if (!form) return;
      const before = held.length ? held : (form.steps ?? []).map(() => ({}));
      show(apiValueToFormViewInputValue(form, record, before, false));
    },
    getFieldInputValue: (name: string) => findInputValue(name, allValues()) ?? null,

    registerFocusList: (fieldIndex: number, action: () => void) => {
      const known = focusList.find((one) => one.fieldIndex === fieldIndex);
      if (known) known.action = action;
      else focusList.push({ fieldIndex, action });
    },
    onNextFocusHandle: (fieldIndex: number) => focusList.find((one) => one.fieldIndex > fieldIndex)?.action(),

    /** Preselects the first option of the select fields at the top of each step, up to one that already has a value. */
    chooseFirstOptions: () => {
      const { form, selectArrayData, isReady } = state;
      if (!isReady || !selectArrayData.length) return;
      for (const [step, { fields = [] }] of (form?.steps ?? []).entries())
        for (const { name = '', type, autoSelectFirstOption } of fields) {
          if ((type !== 'SELECT' && autoSelectFirstOption !== true) || findInputValue(name, valuesOf(step))) break;
          const first = selectArrayData.find(({ fieldName }) => fieldName === name)?.option[0];
          if (first) void setInputValueByName(name, first.id);
        }
    },
  };
}

/** Returns a request's error as a value, so that no other error is mistaken for a failed request. */
const settled = <T>(request: Promise<T>): Promise<{ value: T } | { error: unknown }> =>
  request.then(
    (value) => ({ value }),
    (error: unknown) => ({ error }),
  );
