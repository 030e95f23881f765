/*
 * Draws the current step of a form and gives the screen a handle to control it. State and requests
 * belong to `useFormViewController`; the rows it returns pass through `renderItem`, which leaves
 * fields to the screen's `componentList`. Commands go the other way, from the screen through
 * `ref`.
 */
import { useImperativeHandle, type ReactElement, type Ref } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { FormType, type FormViewItem, type FormViewProps } from './props';
import { useFormViewController, type FormViewController } from './useFormViewController';

/**
 * These rows hold finished elements, so they bypass `componentList`.
 */
const isContent = ({ type }: FormViewItem) => type === FormType.CONTENT_TOP || type === FormType.CONTENT_BOTTOM;
const isSpaced = ({ type }: FormViewItem) => type === FormType.NORMAL_FIELD || type === FormType.COMBINE_FIELD;

/** What screens get through `ref`: functions, and the values as of the last render. */
const handleOf = (form: FormViewController) => ({
  onSubmitBtnClick: form.onSubmitBtnClick,
  setHoldStepInputValue: form.setHoldStepInputValue,
  setInputValueByName: form.setInputValueByName,
  nowAllInputValue: form.inputValues,
  nowAllApiValue: form.allApiValue,
  getNowPageApiValue: form.getNowPageApiValue,
  getFieldInputValue: form.getFieldInputValue,
  getNowStep: form.nowStep,
  specificFieldCheckError: form.specificFieldCheckError,
  checkNowStepAllInputData: form.checkNowStepAllInputData,
  setApiValueToFormView: form.setApiValueToFormView,
});
export type FormViewHandle = ReturnType<typeof handleOf>;

/**
 * One step of a form that a server defines. The screen renders its fields (`componentList`), and submits it through
 * `ref`.
 */
export function FormView({ ref, ...props }: FormViewProps & { ref?: Ref<FormViewHandle> }) {
  const { componentList, returnComponentArray, backgroundMode, header, footer } = props;
  const form = useFormViewController(props);
  // Without a dependency list the handle is rebuilt at each render, which keeps its values
  // current. It must stay above the early return, so that a form in background mode can still be
  // filled and submitted.
  useImperativeHandle(ref, () => handleOf(form));
  if (backgroundMode || !componentList) return null;

  const renderItem = (item: FormViewItem) => {
    if (isContent(item)) return item.component as ReactElement;
    return isSpaced(item) ? <View style={form.getItemStyle(item)}>{componentList(item)}</View> : componentList(item);
  };
  // Plain views without a list around them, so `header`, `footer` and `flatListProps` have no
  // effect here. `index` is the key and must be unique within the step.
  if (returnComponentArray) return form.nowStepData.map((item) => <View key={item.index}>{renderItem(item)}</View>);
  return (
    <FlatList
      {...form.flatListProps}
      data={form.nowStepData}
      keyExtractor={({ index }) => String(index)}
      renderItem={({ item }) => <>{renderItem(item)}</>}
      ListHeaderComponent={header?.[form.nowStep]}
      ListFooterComponent={footer?.[form.nowStep]}
      windowSize={30}
      initialNumToRender={18}
      removeClippedSubviews={false}
      keyboardShouldPersistTaps="handled"
      style={styles.list}
    />
  );
}

const styles = StyleSheet.create({ list: { width: '100%' } });
