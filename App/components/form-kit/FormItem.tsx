import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Colors, font } from '@/components/theme';
import type { FieldOption, Form } from './FormKit';
import { Input, type InputProps } from './Input';

interface Props extends Pick<Form, 'getFieldDecorator' | 'errorList'> {
  name: string;
  label: string;
  fieldOption?: FieldOption;
  inputProps?: InputProps;
  /** An error stands in the place of the label, else below the input. */
  errorBefore?: boolean;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
}

/** A row of a form: a label, its input, and what is wrong with it. */
export function FormItem({
  name,
  label,
  fieldOption,
  inputProps,
  errorBefore = false,
  style,
  labelStyle,
  getFieldDecorator,
  errorList,
}: Props) {
  const message = errorList.find((error) => error.name === name)?.message;
  const error = !!message && (
    <Text role="alert" style={[styles.label, labelStyle, styles.error]}>
      {message}
    </Text>
  );
  return (
    <View style={style}>
      {(errorBefore && error) || <Text style={[styles.label, labelStyle]}>{label}</Text>}
      {getFieldDecorator(name, fieldOption)(<Input aria-label={label} {...inputProps} />)}
      {!errorBefore && error}
    </View>
  );
}

const styles = StyleSheet.create({
  label: { ...font('Roboto-Regular'), fontSize: 12, lineHeight: 16, color: Colors.lightBlue },
  error: { color: '#F85A5A' },
});
