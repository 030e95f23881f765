import { useEffect, useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextInputProps, type ViewStyle } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { ClearIcon } from './ClearIcon';
import type { Bound, FieldOption, Form } from './FormKit';
import { PasswordIcon } from './PasswordIcon';
import { PwValid } from './PwValid';
import { TextField } from './TextField';

interface InputProps extends Pick<
  TextInputProps,
  | 'autoComplete'
  | 'inputMode'
  | 'maxLength'
  | 'onChangeText'
  | 'onSubmitEditing'
  | 'placeholder'
  | 'returnKeyType'
  | 'secureTextEntry'
  | 'textContentType'
> {
  lightClearIcon?: boolean;
}

interface Props extends Pick<Form, 'getFieldDecorator' | 'errorList'> {
  label?: string;
  name: string;
  fieldOption?: FieldOption;
  /** A password of `textContentType` "newPassword" comes with a list of what it still lacks. */
  inputProps?: InputProps;
  /** What is wrong stands in the label's place, not below the field. */
  errorBefore?: boolean;
  style?: StyleProp<ViewStyle>;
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
}: Props) {
  const error = errorList.find((one) => one.name === name)?.message;
  const isAbove = errorBefore && !!error;
  return (
    <View style={style}>
      {isAbove && (
        <Text role="alert" style={styles.error}>
          {error}
        </Text>
      )}
      {getFieldDecorator(
        name,
        fieldOption,
      )(
        <Field
          accessibilityLabel={label}
          label={isAbove ? '' : label}
          error={isAbove ? undefined : error}
          {...inputProps}
        />,
      )}
    </View>
  );
}

interface FieldProps extends InputProps, Bound {
  accessibilityLabel: string;
  label: string;
  error?: string;
}
function Field({
  name = '',
  defaultValue = '',
  onChange,
  onComponentWillUnmount,
  onChangeText,
  lightClearIcon = false,
  secureTextEntry = false,
  ...props
}: FieldProps) {
  const [text, setText] = useState(defaultValue);
  const [isHidden, setHidden] = useState(secureTextEntry);
  useEffect(() => () => onComponentWillUnmount?.(name), [onComponentWillUnmount, name]);
  const change = (next: string) => {
    setText(next);
    onChange?.(next);
    onChangeText?.(next);
  };
  return (
    <>
      <TextField
        {...props}
        value={text}
        secureTextEntry={isHidden}
        onChangeText={change}
        accessory={
          secureTextEntry ? (
            <PasswordIcon isHidden={isHidden} toggle={() => setHidden(!isHidden)} />
          ) : (
            <ClearIcon
              value={text}
              clearText={() => change('')}
              error={!!props.error}
              lightClearIcon={lightClearIcon}
            />
          )
        }
      />
      {props.textContentType === 'newPassword' && <PwValid value={text} />}
    </>
  );
}

const styles = StyleSheet.create({ error: { ...textStyles.caption, color: palette.alert } });
