/*
 * Connects the model of a step form to React. The model holds the state; the hook hands it the
 * latest props, renders again when it reports a change, and turns its state into the items of the
 * current step. Effects start the model for each new `formData` and set it up again when the
 * default values change in content.
 */
import { useEffect, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import { itemsOf, spacingOf } from './items';
import { createStepForm } from './model';
import type { FormViewItem, FormViewProps } from './props';
import type { ApiRecord } from './types';

/** Serializes a record, regardless of the order of its keys. */
const textOf = (record?: ApiRecord) =>
  JSON.stringify(record, (_, value: unknown) => {
    // Arrays keep their order. Objects become sorted pairs, whose values are visited in turn, so {
    // b: 1, a: 2 } and { a: 2, b: 1 } both give [["a",2],["b",1]].
    if (typeof value !== 'object' || value === null || Array.isArray(value)) return value;
    return Object.entries(value).toSorted(([one], [other]) => (one < other ? -1 : 1));
  });

/** Loads a multi-step form, keeps the entered values, and sends them. */
export function useFormViewController(props: FormViewProps) {
  const [model] = useState(() => createStepForm(props));
  // Runs after every render that is committed. As a layout effect it comes before the effects
  // below, so `start` and `setUp` find the current props in the model.
  useLayoutEffect(() => model.updateInputs(props));
  const state = useSyncExternalStore(model.subscribe, model.getState);
  const { formData, setDefaultValue, additionalTopPadding, additionalBottomPadding } = props;

  useEffect(() => void model.start(formData), [model, formData]);

  const defaultText = textOf(setDefaultValue);
  // Begins with the first text, so the initial defaults do not cause a `setUp` here. Comparing
  // text also ignores a new object with the same content.
  const lastDefaultText = useRef(defaultText);
  useEffect(() => {
    if (!defaultText || lastDefaultText.current === defaultText) return;
    lastDefaultText.current = defaultText;
    void model.setUp();
  }, [model, defaultText]);

  const { selectArrayData, isReady, inputValues, nowStep, apiError } = state;
  useEffect(() => model.chooseFirstOptions(), [model, selectArrayData, isReady]);

  // Kept in state so that the list gets the same object in each render. Padding props that change
  // later are not picked up.
  const [flatListProps] = useState({
    contentContainerStyle: { paddingTop: additionalTopPadding, paddingBottom: additionalBottomPadding },
  });
  const nowStepData = itemsOf(state, props, {
    onValueUpdate: model.onValueUpdate,
    setInputValueByName: model.setInputValueByName,
    registerFocusList: model.registerFocusList,
    onNextFocusHandle: model.onNextFocusHandle,
    stepValues: inputValues[nowStep]?.stepValues ?? [],
    selectArrayData,
    screenName: props.screenName,
    apiError,
  });
  // `getNowPageApiValue` and `allApiValue` are values computed during this render, whereas the
  // other members taken from `model` are functions to call.
  return {
    onSubmitBtnClick: model.onSubmitBtnClick,
    setApiValueToFormView: model.setApiValueToFormView,
    specificFieldCheckError: model.specificFieldCheckError,
    setHoldStepInputValue: model.setHoldStepInputValue,
    getFieldInputValue: model.getFieldInputValue,
    setInputValueByName: model.setInputValueByName,
    checkNowStepAllInputData: model.checkNowStepAllInputData,
    onValueUpdate: model.onValueUpdate,
    getItemStyle: (item: FormViewItem) => spacingOf(item, props),
    getNowPageApiValue: model.getNowPageApiValue(),
    allApiValue: model.allApiValue(),
    nowStepData,
    inputValues,
    nowStep,
    selectArrayData,
    flatListProps,
  };
}
export type FormViewController = ReturnType<typeof useFormViewController>;
