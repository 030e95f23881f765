import { useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, Text, View, type TextInput } from 'react-native';
import { TextField } from '@/components/form-kit/TextField';
import { palette, textStyles } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';
import { useNextField } from './FieldFocusOrder';
import { useFieldValidation, type ValidationProps } from './useFieldValidation';

interface Props extends ValidationProps {
  title: string;
  placeholder?: string;
  maxTextLength?: number;
  /** Only read on mount. */
  initialValue?: string;
  disabled?: boolean;
  onChange?: (text: string) => void;
  onFocus?: () => void;
}

/** A multi-line text field with a character counter. */
export function InputWithCounter({
  title,
  placeholder,
  maxTextLength = 0,
  initialValue = '',
  disabled = false,
  onChange,
  onFocus,
  ...checked
}: Props) {
  const [content, setContent] = useState(initialValue);
  const { shown, check, clearResult } = useFieldValidation(
    { value: content, name: title || (placeholder ?? '') },
    checked,
  );
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  useNextField(() => field.current?.focus());
  return (
    <View>
      <TextField
        {...testID(TestIds.commonK7InputWithCounterInputField)}
        ref={field}
        label={title}
        accessibilityLabel={title ? undefined : placeholder}
        placeholder={placeholder}
        value={content}
        error={shown}
        errorTestID={TestIds.commonK7InputWithCounterTextError}
        editable={!disabled}
        multiline
        maxLength={maxTextLength || undefined}
        onChangeText={(text) => {
          setContent(text);
          onChange?.(text);
          if (checked.isSubmitError) check(text);
        }}
        onFocus={() => {
          if (!checked.isSubmitError) clearResult();
          onFocus?.();
        }}
        onBlur={() => check()}
        style={styles.box}
      />
      {!!maxTextLength && (
        <Text style={styles.counter}>
          {content.length}/{maxTextLength}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    minHeight: 104,
    marginTop: 4,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: palette.fill,
    textAlignVertical: 'top',
  },
  counter: { ...textStyles.caption, marginTop: 4, textAlign: 'right' },
});
