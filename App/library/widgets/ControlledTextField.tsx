/*
 * Draws a text input inside the shared `Field` frame and reports typing, focus and blur to the
 * parent, which must pass the new value back for it to stay. Only the focus state lives here, and
 * it goes to `Field` to colour the frame. A tap on the frame and the clear button both act on the
 * input through one internal ref.
 */
import { useId, useImperativeHandle, useRef, useState, type ComponentRef, type ReactNode, type Ref } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { fieldAccessibilityProps } from '@/components/form-kit/fieldAccessibilityProps';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { runSafely } from '@/components/popup/runSafely';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { ComponentLibraryIcons } from './ComponentLibraryIcons';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';
import { Field, type FieldProps } from './Field';
import { renderPlaceholderRequiredLabel } from './FieldRenderers';
import { useTestIds, type TestIdParts } from './useTestIds';

type Input = ComponentRef<typeof TextInput>;
/**
 * Props that the component does not pick out itself are spread last onto the input, so a caller's
 * own `style` or `placeholderTextColor` replaces the one set here.
 */
export interface ControlledTextFieldProps extends FieldProps, Omit<TextInputProps, 'editable'> {
  ref?: Ref<Input>;
  isShowClearButton?: boolean;
  /**
   * It takes part only in showing the clear button and does not look at the actual focus. The
   * button also needs `isShowClearButton`, some text, a single line and an editable field.
   */
  onFocusCheck?: boolean;
  onInputFocus?: (text: string) => void;
  onInputBlur?: (text: string) => void;
  onInputChange?: (text: string) => void;
  testId?: TestIdParts;
}
interface Props extends ControlledTextFieldProps {
  value: string;
  /** Overlaps the left end of the field. */
  selector?: ReactNode;
}

const { Common, TextInput: styles, LeftSelectRightTextInput: leftSelectStyles } = ComponentLibraryStyles;

/** A text field whose value is held by the parent. */
export function ControlledTextField({
  ref,
  value,
  label = '',
  isRequired = false,
  errors,
  editable = true,
  showBottomPadding,
  multiline = false,
  isShowClearButton = true,
  onFocusCheck = true,
  onInputFocus,
  onInputBlur,
  onInputChange,
  testId,
  selector,
  ...props
}: Props) {
  const identifier = useTestIds(testId);
  const [isFocused, setFocused] = useState(false);
  const input = useRef<Input>(null);
  // The component needs its own ref for focusing and clearing, so the parent's ref is filled with
  // the same input from here.
  useImperativeHandle<Input | null, Input | null>(ref, () => input.current);
  // An error in the parent's callback must not interrupt the typing.
  const runCallback = (callback: ((text: string) => void) | undefined, text: string) =>
    runSafely(() => callback?.(text), 'field');
  // Given both to the input's accessibility props and to `Field`, which puts it on the list of
  // errors, so the two must stay the same id.
  const errorId = useId();
  // Screen readers need one string: ["Too short", "No digits"] becomes "Too short No digits".
  // Anything but an array counts as no error.
  const error = Array.isArray(errors) ? errors.join(' ') : '';
  return (
    <Field
      {...{ label, isRequired, errors, errorId, editable, showBottomPadding, isFocused }}
      testID={identifier('button-')}
      onPress={() => input.current?.focus()}
      style={multiline && styles.multilineField}
    >
      <TextInput
        testID={identifier('input-')}
        ref={input}
        accessibilityLabel={label || props.placeholder}
        {...fieldAccessibilityProps(isRequired, error, errorId)}
        editable={editable}
        value={value}
        onFocus={() => {
          // The frame's state is set before the parent is told, so the colour does not depend on
          // what the callback does.
          setFocused(true);
          runCallback(onInputFocus, value);
        }}
        onBlur={() => {
          setFocused(false);
          runCallback(onInputBlur, value);
        }}
        onChangeText={(text) => runCallback(onInputChange, text)}
        placeholderTextColor={palette.quietText}
        multiline={multiline}
        style={[selector ? leftSelectStyles.input : styles.input, multiline && styles.multiline]}
        {...props}
      />
      {!value && renderPlaceholderRequiredLabel(label, isRequired)}
      {selector}
      {isShowClearButton && onFocusCheck && !!value && !multiline && editable && (
        <Touchable
          testID={identifier('button-clear-')}
          accessibilityLabel={I18n.t('clear')}
          onPress={() => {
            // This empties the native input at once. The parent still holds the old value, so it
            // must be told as well, or the next render would bring the text back.
            input.current?.clear();
            runCallback(onInputChange, '');
            // A parent that acts on blur also hears of the clearing. The empty text is passed
            // literally, because `value` in this render is still the old text.
            runCallback(onInputBlur, '');
          }}
          style={Common.clear}
        >
          <Image source={ComponentLibraryIcons.icon_clear()} style={Common.icon} />
        </Touchable>
      )}
    </Field>
  );
}
