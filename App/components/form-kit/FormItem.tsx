import { useState, type ReactNode } from 'react';
import {
  StyleSheet,
  Text,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { IconSet } from '@/components/icons/IconSet';
import { Touchable } from '@/components/kit/Touchable';
import { palette, special, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { Bound, FieldOption, Form } from './FormKit';

interface InputProps extends Pick<TextInputProps, 'placeholder' | 'onChangeText' | 'onSubmitEditing'> {
  lightClearIcon?: boolean;
}

interface Props extends Pick<Form, 'getFieldDecorator' | 'errorList'> {
  label?: string;
  name: string;
  fieldOption?: FieldOption;
  inputProps?: InputProps;
  /** What is wrong stands in the label's place, not below the field. */
  errorBefore?: boolean;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
}

/** One row of a form: a label, a field, and what is wrong with it. */
export function FormItem({
  label = '',
  name,
  fieldOption,
  getFieldDecorator,
  errorList,
  inputProps,
  errorBefore = false,
  style,
  labelStyle,
}: Props) {
  const error = errorList.find((one) => one.name === name)?.message;
  const problem: ReactNode = !!error && (
    <Text role="alert" style={[styles.label, styles.error]}>
      {error}
    </Text>
  );
  return (
    <View style={style}>
      {(errorBefore && problem) || <Text style={[styles.label, labelStyle, !!error && styles.error]}>{label}</Text>}
      {getFieldDecorator(name, fieldOption)(<Field label={label} {...inputProps} />)}
      {!errorBefore && problem}
    </View>
  );
}

function Field({
  label,
  defaultValue = '',
  onChange,
  onChangeText,
  lightClearIcon = false,
  name: _,
  ...props
}: InputProps & Bound & { label: string }) {
  const [text, setText] = useState(defaultValue);
  const [isFocused, setFocused] = useState(false);
  const change = (next: string) => {
    setText(next);
    onChange?.(next);
    onChangeText?.(next);
  };
  return (
    <View style={[styles.line, isFocused && styles.focused]}>
      <TextInput
        {...props}
        aria-label={label}
        value={text}
        placeholderTextColor={palette.quietText}
        onChangeText={change}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={styles.input}
      />
      {!!text && (
        <Touchable accessibilityLabel={I18n.t('clear')} drawn={18} onPress={() => change('')}>
          <IconSet.IClose type="min" color={lightClearIcon ? palette.quietText : palette.text} />
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  label: { ...textStyles.caption, color: palette.active },
  error: { color: special.forms.error },
  line: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1, borderColor: palette.line },
  focused: { borderColor: palette.active },
  input: {
    ...textStyles.input,
    flex: 1,
    height: 44,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
