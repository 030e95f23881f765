import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { showAppWheelPickerModal } from '@/components/wheel/AppWheelPicker';
import { nameOf } from '@/components/form-kit/FieldFrame';
import { ArrowDown } from '@/components/icons';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { focusFirst } from '@/platform/focus';
import type { FieldOption } from '@/services/forms/records';
import { TestIds, testID } from '@/utils/testIds';
import { ChoiceField } from './ChoiceField';
import { useNextField } from './FieldOrder';
import { useCheck, type Checked } from './useCheck';

interface Props extends Checked {
  data?: readonly FieldOption[];
  /** The id of what is chosen. */
  value?: string;
  onChangeText: (id: string) => void;
  label?: string;
  placeholder?: string;
  /** Of the sheet; the label, unless it is given. */
  pickerTitleText?: string;
  disabled?: boolean;
}

/** One of a list, chosen in a sheet. */
export function PickerInput({
  data = [],
  value = '',
  onChangeText,
  label = '',
  placeholder = '',
  pickerTitleText = nameOf(label) || placeholder,
  disabled = false,
  ...checked
}: Props) {
  const [chosen, setChosen] = useState(value);
  const [given, setGiven] = useState(value);
  if (given !== value) {
    setGiven(value);
    setChosen(value);
  }
  const { shown, check } = useCheck({ value: chosen, name: label || placeholder }, checked);
  const shownValue = data.find(({ id }) => id === chosen)?.label ?? chosen;

  const field = useRef<View>(null);
  useNextField(() => {
    Keyboard.dismiss();
    if (field.current) focusFirst(field.current);
  });
  const close = useRef<() => void>(undefined);
  useEffect(() => () => close.current?.(), []);
  const open = () => {
    if (!data.length) return;
    Keyboard.dismiss();
    close.current = showAppWheelPickerModal({
      title: pickerTitleText,
      data: data.map((option) => ({ value: option.id, label: option.label })),
      value: chosen,
      confirmButtonOnPress(id) {
        setChosen(id);
        onChangeText(id);
        check(id);
      },
      cancelButtonOnPress: () => check(),
    });
  };
  return (
    <View ref={field}>
      <ChoiceField
        {...testID(TestIds.commonK7PickerInputButtons)}
        label={label}
        value={shownValue}
        placeholder={placeholder || I18n.t('forms.choose')}
        error={shown}
        disabled={disabled}
        onPress={open}
      >
        <ArrowDown thin type="min" color={disabled ? palette.faded : palette.text} style={styles.arrow} />
      </ChoiceField>
    </View>
  );
}

const styles = StyleSheet.create({ arrow: { width: 20, height: 20 } });
