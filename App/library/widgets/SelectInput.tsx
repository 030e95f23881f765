/*
 * Shows a selected text in a `Field` and opens a `PullUpMenu` when the field is pressed. The only
 * state is whether the menu is open, which also serves as the field's focus. An applied selection
 * goes to the parent, which must pass a new `select` to change the text.
 */
import { useState } from 'react';
import { Text } from 'react-native';
import { Image } from '@/components/kit/image';
import { ComponentLibraryStyles } from './ComponentLibraryStyles';
import { Field, type FieldProps } from './Field';
import { getIcon, renderPlaceholderRequiredLabel, type Hint } from './FieldRenderers';
import { PullUpMenu, type MenuProps } from './PullUpMenu';
import { useTestIds } from './useTestIds';

/**
 * The menu is a "dropdown" unless `menuType` says otherwise, so `options` and `selectIndices` are
 * the usual pair to pass.
 */
interface Props extends FieldProps, MenuProps {
  /** The text shown for the selection. */
  select?: string;
  placeholder?: string;
  /**
   * A name for `getIcon`, so an unknown one shows the empty icon.
   */
  rightIcon?: string;
  bottomInfo?: readonly Hint[];
}

const { Common, Select: styles } = ComponentLibraryStyles;

/** A field whose value is selected from a menu. */
export function SelectInput({
  select = '',
  placeholder = '',
  label = '',
  isRequired,
  editable,
  errors,
  showBottomPadding,
  rightIcon = 'arrow-down',
  bottomInfo,
  menuType = 'dropdown',
  onApplySelect,
  ...menu
}: Props) {
  const identifier = useTestIds(menu.testId);
  const [isOpen, setOpen] = useState(false);
  // The field's `name` joins what is there: "Size" and "Large" give "Size, Large", and without a
  // label it is just "Large". It is passed even when empty, so `Field` always draws one button
  // here and disables it when not editable.
  return (
    <>
      <PullUpMenu
        {...menu}
        menuType={menuType}
        visible={isOpen}
        onDismiss={() => setOpen(false)}
        onApplySelect={(selection) => {
          // Closing comes first, so the menu is set to close even if the parent's callback fails.
          setOpen(false);
          onApplySelect?.(selection);
        }}
      />
      <Field
        {...{ label, isRequired, editable, errors, showBottomPadding }}
        name={[label, select || placeholder].filter(Boolean).join(', ')}
        isFocused={isOpen}
        hints={bottomInfo}
        testID={identifier('button-')}
        onPress={() => setOpen(!isOpen)}
      >
        {select ? (
          <Text testID={identifier('text-', 'ButtonText')} style={styles.selected}>
            {select}
          </Text>
        ) : (
          <Text testID={identifier('text-placeholder-', 'ButtonText')} style={styles.placeholder}>
            {placeholder}
            {renderPlaceholderRequiredLabel(label, isRequired)}
          </Text>
        )}
        <Image source={getIcon(rightIcon)} style={Common.rightIcon} />
      </Field>
    </>
  );
}
