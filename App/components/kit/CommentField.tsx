import { useRef, type ComponentRef } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { useBlurOnRemoval } from '@/components/keyboard/useBlurOnRemoval';
import { palette, textStyles } from '@/components/theme';
import { testID } from '@/utils/testIds';

interface Props extends Pick<TextInputProps, 'value' | 'onChangeText' | 'maxLength' | 'style'> {
  /** Placeholder and accessibility label. */
  label: string;
  id?: string;
}

/** A multi-line text field for comments on a product or a delivery. */
export function CommentField({ label, id, style, ...input }: Props) {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  useBlurOnRemoval(() => field.current?.isFocused());
  return (
    <TextInput
      ref={field}
      {...testID(id)}
      {...input}
      accessibilityLabel={label}
      placeholder={label}
      placeholderTextColor={palette.quietText}
      multiline
      style={[styles.input, style]}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    ...textStyles.input,
    minHeight: 132,
    padding: 12,
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 12,
    textAlignVertical: 'top',
    backgroundColor: palette.card,
  },
});
