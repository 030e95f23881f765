/*
 * Runs a multi-step form: it loads the definition and the options, holds the values, checks them
 * and sends one step after another. A public state object is replaced on each change and announced
 * to the listeners, while a few private variables hold what must not be shown yet or need not be.
 * Starting a form leads to its setup, which fills in defaults, loads options and then opens the
 * form for values set by name. Submitting checks the current step, sends it, remembers its record
 * and moves on, or sends everything after the last step. Many steps wait for requests, so the
 * latest inputs are read again when they are needed.
 */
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

/**
 * Treated as immutable: a change produces a new object, so a listener can compare references.
 */
export interface StepFormState {
  /** The form with the screen's rules applied. Undefined until it has loaded. */
  form?: FormDefinition;
  /**
   * One entry per step of the form, at the same index as the step.
   */
  inputValues: InputValues;
  /**
   * Sets are added as parents get new values, and earlier ones stay, so going back to a former
   * value needs no new request.
   */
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
export function createStepForm(initialInputs: StepFormInputs) {
  let latest = initialInputs;
  // Passed on as a function, so that a request that starts later sees the props of that moment.
  const getInputs = () => latest;
  const requests = createFormRequests(getInputs);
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
  let savedValues: InputValues = [];
  // The form as it was loaded, before the screen's rules, so that setUp can run again from the
  // same source.
  let lastForm: FormDefinition | undefined;
  let isSending = false;
  // Changes by name that arrived before the form was ready, in their order of arrival.
  let pendingChanges: { name: string; value: unknown }[] = [];
  let focusList: { fieldIndex: number; action: () => void }[] = [];

  // Listeners run synchronously, so whatever they read must be up to date before this is called.
  function updateState(next: Partial<StepFormState>) {
    state = { ...state, ...next };
    for (const listener of listeners) listener();
  }
  function setInputValues(inputValues: InputValues) {
    // Set first, because a listener may call a method that reads savedValues.
    savedValues = inputValues;
    updateState({ inputValues });
  }
  const fieldsOf = (step: number) => state.form?.steps?.[step]?.fields ?? [];
  const valuesOf = (step: number) => savedValues[step]?.stepValues ?? [];
  const allValues = () => savedValues.flatMap(({ stepValues = [] }) => stepValues);
  const nextStep = (isSubmit: boolean) =>
    getNextStepNum(state.nowStep, state.form?.steps?.length ?? 0, getInputs().skipSteps, isSubmit);
  const recordOf = (step: number, extra?: ApiRecord) =>
    getApiParamsFromInputValue(valuesOf(step), getInputs().combineFieldInputValue, extra);
  // Object.values visits the step numbers in ascending order, so a later step wins over an earlier
  // one even if the earlier was resent last.
  const allApiValue = () => mergeDeep(...Object.values(state.sent));

  /** Requests the missing options. Returns whether all of them have loaded. */
  async function loadOptions() {
    const sets: FieldOptionSet[] = [];
    try {
      // The requests run one after another. If one fails, the sets that this call has already
      // fetched are dropped with it, and the next call asks for them again.
      for (const { type, ...set } of missingOptions(state.form ?? {}, state.selectArrayData, allValues()))
        sets.push({ ...set, option: await requests.callFieldOptionTypeAPI(type, set.key) });
    } catch {
      return false;
    }
    // A parallel call may have loaded some of them.
    const newSets = sets.filter(({ fieldName, key }) => !hasOptions(state.selectArrayData, fieldName, key));
    if (newSets.length) updateState({ selectArrayData: [...state.selectArrayData, ...newSets] });
    return true;
  }

  /** The errors that prevent the step from being sent. With `commit`, the fields show them, too. */
  function checkNowStepAllInputData(commit = true) {
    const { nowStep, form } = state;
    const stepValues = valuesOf(nowStep);
    const checked = checkFields(fieldsOf(nowStep), stepValues, getInputs().hiddenFieldFormNameList);
    if (commit && form) {
      // Required fields that nobody has touched have no entry yet. They are appended with their
      // error, or the screen would have nothing to show it on.
      const missingValues = checked.filter(({ field }) => !findInputValue(field.name, stepValues));
      // A value that was valid when it was entered, or that came from the server, may be invalid in combination with
      // other fields.
      const updatedValues = stepValues.map((entry) => {
        const error = checked.find(({ field }) => field.name === entry.field.name)?.error;
        // An entry that already shows an error keeps it; a new one is added just where there was
        // none.
        return entry.error?.length || !error?.length ? entry : { ...entry, error };
      });
      replaceStep(nowStep, [...updatedValues, ...missingValues]);
    }
    return checked.flatMap(({ error }) => error);
  }
  const replaceStep = (step: number, stepValues: readonly StepInputValue[]) => {
    // Gives each step of the form an entry, so the index fits even when no values have been stored
    // yet. A step number outside the form changes nothing.
    const steps = (state.form?.steps ?? []).map((_, index) => savedValues[index] ?? {});
    setInputValues(steps.map((values, index) => (index === step ? { ...values, stepValues } : values)));
  };
  // Without the callback the argument is not evaluated either, so the check costs nothing.
  const reportErrors = () => getInputs().getRealTimeErrorList?.(checkNowStepAllInputData(false));

  async function onValueUpdate(
    field: FormField,
    value: unknown,
    customData: unknown = null,
    step = state.nowStep,
    isOwn = false,
  ) {
    const { onFormViewItemEdit, backgroundMode } = getInputs();
    if (!state.form) return;
    // Values that the screen sets by name are not reported back to it.
    if (!isOwn) onFormViewItemEdit?.(step, field, value, customData);
    // Stored before the options are requested, so the field shows its new value without waiting.
    setInputValues(insetDataToInputValue(field, value, step, savedValues, state.form, customData));
    const hasChildren = state.form.steps?.some(({ fields }) =>
      fields?.some(({ fieldOptionParentField }) => fieldOptionParentField === field.name),
    );
    // Options are loaded only if some field takes them from this one. If that fails, the errors
    // are not reported for this change.
    if (backgroundMode || !hasChildren || (await loadOptions())) reportErrors();
  }

  async function setInputValueByName(name: string, value: unknown) {
    // Before the form has loaded, a change is dropped rather than queued.
    if (!state.form) return;
    if (!state.isReady) {
      pendingChanges.push({ name, value });
      return;
    }
    // The first step that has the field takes the value, and a name that no step has is ignored.
    for (const [step, { fields = [] }] of (state.form.steps ?? []).entries()) {
      const field = fields.find((candidate) => candidate.name === name);
      if (field) return onValueUpdate(field, value, null, step, true);
    }
  }

  async function markReady() {
    if (state.isReady) return;
    // Has to come before the queue is worked off, or setInputValueByName would put the changes
    // back into it.
    updateState({ isReady: true });
    const changes = pendingChanges;
    pendingChanges = [];
    // Waits for each change, so the options for a parent have been requested and answered before
    // its child is set.
    for (const { name, value } of changes) await setInputValueByName(name, value);
  }

  async function setUp() {
    const { specialHandleField, setDefaultValue, setValueInFieldOnInitSuccess, backgroundMode } = getInputs();
    if (!lastForm) return;
    const form = handleCustomField(lastForm, specialHandleField);
    // The helpers below read the form from the state, so it is stored before the next step is
    // worked out.
    updateState({ apiError: null, form });
    const next = nextStep(false);
    // From here to the end of loading, the new values stay in savedValues alone, and the state
    // keeps the former ones.
    savedValues = handleFieldDefaultData(form);
    // The record describes a consistent set of values, so a parent does not clear its dependents
    // here. The list in the next line is entered afterwards and wins over the record.
    if (setDefaultValue) savedValues = apiValueToFormViewInputValue(form, setDefaultValue, savedValues, true);
    savedValues = updateInputValueFromPropsDefaultValue(savedValues, setValueInFieldOnInitSuccess, form);
    // If options are missing, the setup ends without success callback, and changes by name keep
    // waiting if the form was not ready before.
    if (!backgroundMode && !(await loadOptions())) return;
    // When the form opens further on, the steps up to there count as sent, so that their data is
    // part of the final request. For a start at 2, these are the steps 0, 1 and 2; for a start at
    // 0 there are none.
    const completedSteps = next ? Array.from({ length: next + 1 }, (_, step) => [step, recordOf(step)] as const) : [];
    updateState({ inputValues: savedValues, sent: { ...state.sent, ...Object.fromEntries(completedSteps) } });
    reportErrors();
    updateState({ nowStep: next });
    // Runs before the queue is worked off, so on the first setup, values set inside this callback
    // come after the ones already waiting.
    getInputs().onFormViewInitSuccess?.();
    await markReady();
  }

  async function submitStep(options: StepSubmitOptions, step: number, next: number) {
    const { form } = state;
    const { onCallApiCallback: onResponse } = options;
    if (!form) return;
    const handleError = (apiError: unknown) => {
      updateState({ apiError });
      onResponse?.(undefined, apiError);
    };
    const record = recordOf(step, options.addOnApiValue);
    const answer = await toResult(
      requests.callStepAPI(form.steps?.[step]?.submit ?? '', record, options.replaceStepApi?.[step]),
    );
    if ('error' in answer) return handleError(answer.error);
    // Recorded after the server has accepted the step, so a refused one does not reach the final
    // data.
    updateState({ sent: { ...state.sent, [step]: record } });
    // An unchanged number means that no step follows, and the final request below is due.
    if (next !== step) {
      if (options.stopUpdateStep !== true) {
        getInputs().onStepUpdate?.(next, answer.value);
        // The actions belong to the fields of the step that is being left.
        focusList = [];
        updateState({ nowStep: next });
      }
      onResponse?.(undefined, null, allApiValue(), answer.value);
      return;
    }
    // The extra values are merged last and replace what the steps have sent under the same key.
    const finalValues = mergeDeep(allApiValue(), options.addOnFinalApiValue ?? {});
    const final = await toResult(requests.callFinalAPI(form, finalValues, options.replaceFinalApi));
    if ('error' in final) return handleError(final.error);
    onResponse?.(undefined, null, final.value.body);
    getInputs().onFormViewEnd?.(final.value.response);
    // Cleared after success only. If the final request fails, the records stay, and another try
    // resends the last step and replaces its record.
    updateState({ sent: {} });
  }

  return {
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    getState: () => state,
    /** Stores the latest props of the screen. */
    updateInputs: (next: StepFormInputs) => {
      latest = next;
    },
    allApiValue,
    getNowPageApiValue: () => recordOf(state.nowStep),
    setUp,

    /** Starts with a form, or loads it by its name. */
    start: async (formData?: string | FormDefinition) => {
      if (!formData) return;
      const loaded = typeof formData === 'string' ? await toResult(requests.getForm(formData)) : { value: formData };
      // The screen may have switched to another form in the meantime.
      if ('error' in loaded || getInputs().formData !== formData) return;
      lastForm = loaded.value;
      getInputs().getCurrentForm?.(lastForm);
      await setUp();
    },

    checkNowStepAllInputData,
    onValueUpdate,
    setInputValueByName,

    /** Sends the step, and after the last one the whole form. */
    onSubmitBtnClick: async (options: StepSubmitOptions = {}) => {
      // A double tap must not send anything twice.
      if (!state.form || isSending) return;
      updateState({ apiError: null });
      const errors = checkNowStepAllInputData();
      if (errors.length) options.onCallApiCallback?.(errors);
      // Set before submitStep runs, so that a second call made by a listener or a callback in
      // between is turned away.
      isSending = !errors.length;
      const sending = errors.length ? undefined : submitStep(options, state.nowStep, nextStep(true));
      try {
        // submitStep has built its record by the time markReady starts, so the changes still in
        // the queue are not part of this request. They are applied even if the step has errors.
        await Promise.all([sending, markReady()]);
      } finally {
        // A call that found errors may still be waiting here while a later one is sending, and
        // must not release the lock of that one.
        if (sending) isSending = false;
      }
    },

    specificFieldCheckError: (names: readonly string[]) => {
      const { nowStep } = state;
      const stepValues = valuesOf(nowStep);
      let updatedValues = stepValues;
      const errors = names.flatMap((name) => {
        const entry = findInputValue(name, stepValues);
        const field = entry?.field ?? fieldsOf(nowStep).find((candidate) => candidate.name === name);
        if (!field) return [];
        // A field without an entry is checked as empty text, so a required one reports its error.
        const error = checkConstraints(field, entry ? entry.value : '', stepValues);
        // The result replaces the former errors even if it is empty, which removes a message that
        // no longer applies.
        if (entry) updatedValues = updatedValues.map((other) => (other === entry ? { ...other, error } : other));
        else updatedValues = [...updatedValues, { field, value: '', error }];
        // The entry keeps all codes, but the caller gets the first one for each name.
        return error.slice(0, 1);
      });
      if (state.form) replaceStep(nowStep, updatedValues);
      return errors;
    },

    setHoldStepInputValue: (step: number, stepValues: readonly StepInputValue[]) => {
      if (state.form) replaceStep(step, stepValues);
    },
    setApiValueToFormView: (record: ApiRecord) => {
      const { form } = state;
      if (!form) return;
      const inputValues = savedValues.length ? savedValues : (form.steps ?? []).map(() => ({}));
      // Here a parent does clear its old dependents. Fields are entered in form order, so a
      // dependent that follows its parent is filled again if the record has it.
      setInputValues(apiValueToFormViewInputValue(form, record, inputValues, false));
    },
    getFieldInputValue: (name: string) => findInputValue(name, allValues()) ?? null,

    registerFocusList: (fieldIndex: number, action: () => void) => {
      // A field that registers again replaces its action and keeps its place in the list.
      const focusEntry = focusList.find((candidate) => candidate.fieldIndex === fieldIndex);
      if (focusEntry) focusEntry.action = action;
      else focusList.push({ fieldIndex, action });
    },
    onNextFocusHandle: (fieldIndex: number) =>
      focusList.find((candidate) => candidate.fieldIndex > fieldIndex)?.action(),

    /** Preselects the first option of the select fields at the top of each step, up to one that already has a value. */
    chooseFirstOptions: () => {
      const { form, selectArrayData, isReady } = state;
      if (!isReady || !selectArrayData.length) return;
      for (const [step, { fields = [] }] of (form?.steps ?? []).entries())
        for (const { name = '', type, autoSelectFirstOption } of fields) {
          // The first field that is neither a select nor marked for this, or that has a value,
          // ends the search in its step; the next step is still examined.
          if ((type !== 'SELECT' && autoSelectFirstOption !== true) || findInputValue(name, valuesOf(step))) break;
          const first = selectArrayData.find(({ fieldName }) => fieldName === name)?.option[0];
          // Not awaited, but the value is stored before the first wait, so the loop sees it at the
          // next field.
          if (first) void setInputValueByName(name, first.id);
        }
    },
  };
}

/** Returns a request's error as a value, so that no other error is mistaken for a failed request. */
const toResult = <T>(request: Promise<T>): Promise<{ value: T } | { error: unknown }> =>
  request.then(
    (value) => ({ value }),
    (error: unknown) => ({ error }),
  );
