import { useRef, useState, type ComponentRef, type ReactNode } from 'react';
import {
  StyleSheet,
  Text,
  View,
  type StyleProp,
  type TextInput,
  type TextInputProps,
  type ViewStyle,
} from 'react-native';
import { PasswordIcon } from '@/components/form-kit/PasswordIcon';
import { TextField } from '@/components/form-kit/TextField';
import { ClearIcon } from '@/components/kit/ClearIcon';
import { textStyles } from '@/components/theme';
import type { FieldConstraint } from '@/services/forms/records';
import { TestIds, testID } from '@/utils/testIds';
import { normalizeContact } from '@/utils/text';
import { useNextField } from './FieldFocusOrder';
import { InfoIcon } from './InfoIcon';
import { PasswordRules, ServerRules, type PasswordRequirements } from './PasswordRules';
import { useFieldValidation, type ValidationProps } from './useFieldValidation';

export interface InputProps extends ValidationProps, PasswordRequirements {
  /** The text above the field. An asterisk at its end marks a required field. */
  label?: string;
  placeholder?: string;
  /** A line below the field. */
  hint?: string;
  /** Key of the text in the tooltip. */
  toolTipsKey?: string;
  /** The initial value. Later changes from outside are shown too. */
  defaultValue?: string;
  /** 0 for any length. */
  maxLength?: number;
  /** Each change to a number other than 0 clears the field. */
  captchaRefresh?: number;
  disabled?: boolean;
  password?: boolean;
  /** A code, which contains no spaces. */
  isCode?: boolean;
  /** All constraints of the field, each with whether the text meets it, to list below the field. */
  rulesFor?: (value: string) => readonly FieldConstraint[];
  onChange?: (text: string) => void;
  onFocus?: () => void;
  showClearButton?: boolean;
  renderRightAccessory?: () => ReactNode;
  returnKeyType?: TextInputProps['returnKeyType'];
  multiline?: boolean;
  rows?: number;
  /** Overrides the props above. */
  inputProps?: TextInputProps;
  style?: StyleProp<ViewStyle>;
}

/** The text field of the server's forms. Typing re-renders only this field. */
export function Input({
  label = '',
  placeholder = '',
  hint,
  toolTipsKey,
  defaultValue = '',
  maxLength = 0,
  captchaRefresh = 0,
  disabled = false,
  password = false,
  isCode = false,
  rulesFor,
  isIncludeNumber,
  isIncludeCaptitalLetter,
  isIncludeSymbols,
  onChange,
  onFocus,
  showClearButton = false,
  renderRightAccessory,
  returnKeyType,
  multiline = false,
  rows = 1,
  inputProps,
  style,
  ...checked
}: InputProps) {
  const [value, setValue] = useState(defaultValue);
  // Only codes, numbers and e-mail addresses are normalized: no other fields set `inputMode`.
  const normalizeText = (typed: string) => (isCode || inputProps?.inputMode ? normalizeContact(typed) : typed);
  const [previousProps, setPreviousProps] = useState({ defaultValue, captchaRefresh });
  if (previousProps.defaultValue !== defaultValue || previousProps.captchaRefresh !== captchaRefresh) {
    setPreviousProps({ defaultValue, captchaRefresh });
    if (previousProps.defaultValue !== defaultValue) {
      // The form returns the normalized text. Showing it would interrupt a Chinese input method, which then enters its
      // letters twice.
      if (normalizeText(value) !== defaultValue) setValue(defaultValue);
    } else if (captchaRefresh) setValue('');
  }
  const [isHidden, setHidden] = useState(password);
  const [isTyping, setTyping] = useState(false);
  const { shown, check } = useFieldValidation({ value: normalizeText(value), name: label || placeholder }, checked);

  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const proceed = useNextField(() => field.current?.focus());
  const isNext = returnKeyType === 'next' && !multiline;

  const handleChange = (typed: string) => {
    setValue(typed);
    setTyping(true);
    const text = normalizeText(typed);
    onChange?.(text);
    if (password || checked.isSubmitError) check(text);
  };
  const clear = () => {
    handleChange('');
    field.current?.focus();
  };
  const accessory = password ? (
    <PasswordIcon isHidden={isHidden} toggle={() => setHidden(!isHidden)} />
  ) : showClearButton ? (
    <ClearIcon value={value} clearText={clear} error={!!shown} />
  ) : (
    renderRightAccessory?.()
  );
  return (
    <View style={style}>
      <TextField
        {...testID(TestIds.commonK7InputTextField)}
        ref={field}
        label={label}
        // A placeholder disappears while the shopper types, so screen readers need it as a label.
        accessibilityLabel={label ? undefined : placeholder}
        placeholder={placeholder}
        value={value}
        error={shown}
        editable={!disabled}
        secureTextEntry={isHidden}
        maxLength={maxLength || undefined}
        multiline={multiline}
        numberOfLines={multiline ? rows : undefined}
        // In a multi-line field, this key breaks the line.
        returnKeyType={multiline ? undefined : returnKeyType}
        submitBehavior={isNext ? 'submit' : undefined}
        onSubmitEditing={multiline ? undefined : proceed}
        onChangeText={handleChange}
        onFocus={() => {
          setTyping(false);
          onFocus?.();
        }}
        onBlur={() => {
          setTyping(false);
          setValue(normalizeText(value));
          check();
        }}
        accessory={
          <>
            {accessory}
            {!!toolTipsKey && <InfoIcon toolTipsKey={toolTipsKey} />}
          </>
        }
        {...inputProps}
      />
      {!!hint && (
        <Text {...testID(TestIds.commonK7TextHints)} style={styles.hint}>
          {hint}
        </Text>
      )}
      {rulesFor && <ServerRules rules={rulesFor(value)} />}
      {isTyping && <PasswordRules {...{ value, isIncludeNumber, isIncludeCaptitalLetter, isIncludeSymbols }} />}
    </View>
  );
}

const styles = StyleSheet.create({ hint: { ...textStyles.caption, marginTop: 4 } });
