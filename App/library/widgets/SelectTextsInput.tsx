/*
 * Puts a small select button in front of a text field and opens a radio `PullUpMenu` from it. The
 * text goes through `ControlledTextField` and the choice through `onApplySelect`; the parent holds
 * both values. Only the open state is kept here.
 */
import { useState } from 'react';
import { Text } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { ComponentLibraryIcons } from './ComponentLibraryIcons';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';
import { ControlledTextField, type ControlledTextFieldProps } from './ControlledTextField';
import { PullUpMenu, type MenuProps } from './PullUpMenu';
import { useTestIds } from './useTestIds';

/**
 * The menu's type is not among these, so `PullUpMenu` uses its default, "radio", and needs only an
 * index.
 */
type FromMenu = Pick<MenuProps, 'selectIndex' | 'optionTitle' | 'optionButtonLabel' | 'onApplySelect'>;
interface Props extends Omit<ControlledTextFieldProps, 'ref' | 'value' | 'multiline'>, FromMenu {
  inputValue: string;
  /** The options before the text, such as the country codes of a phone number. */
  selectOption?: readonly string[];
}

const { Common, LeftSelectRightTextInput: styles } = ComponentLibraryStyles;

/** A text field with a select menu before it. */
export function SelectTextsInput({
  inputValue,
  selectOption,
  selectIndex = -1,
  optionTitle = '',
  optionButtonLabel,
  onApplySelect,
  editable = true,
  ...field
}: Props) {
  const identifier = useTestIds(field.testId);
  const [isOpen, setOpen] = useState(false);
  // Anything but an array gives a menu without rows.
  const options = Array.isArray(selectOption) ? (selectOption as readonly string[]) : [];
  // An index past the end becomes -1: with three options, 2 is kept and 3 turns into -1. No row
  // matches -1 and `options[-1]` is undefined, so the button shows no text and the menu marks
  // nothing.
  const chosen = selectIndex < options.length ? selectIndex : -1;
  // A field that is not editable cannot open the menu. If it stops being editable while the menu
  // is open, the next call still closes it, since the result is then false.
  const toggle = () => setOpen(editable && !isOpen);
  // The menu, the text field and the button all build their test ids from the same `testId`. The
  // button is named by the title and the chosen option, such as "Country, +1", and leaves out
  // whichever is missing.
  return (
    <>
      <PullUpMenu
        {...{ optionTitle, optionButtonLabel }}
        testId={field.testId}
        visible={isOpen}
        option={options}
        selectIndex={chosen}
        onDismiss={toggle}
        onApplySelect={(selection) => {
          // The sheet is open at this point, so toggling closes it, and this happens before the
          // parent is told.
          toggle();
          onApplySelect?.(selection);
        }}
      />
      <ControlledTextField
        {...field}
        editable={editable}
        value={inputValue}
        selector={
          <Touchable
            testID={identifier('button-toggle-')}
            accessibilityLabel={[optionTitle, options[chosen]].filter(Boolean).join(', ')}
            aria-haspopup="dialog"
            disabled={!editable}
            onPress={toggle}
            style={styles.selector}
          >
            <Text testID={identifier('text-', 'ButtonText')} numberOfLines={1} style={styles.selected}>
              {options[chosen]}
            </Text>
            <Image source={ComponentLibraryIcons.icon_arrow_down()} style={Common.icon} />
            <Text aria-hidden testID={identifier('text-divider-', 'ButtonText')} style={styles.divider}>
              |
            </Text>
          </Touchable>
        }
      />
    </>
  );
}
