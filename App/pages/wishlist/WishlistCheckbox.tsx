/*
 * Draws a checkbox with an optional label. A tap changes the local state first and then reports
 * the new value, so the tick doesn't wait for the parent to render.
 */
import { useState } from 'react';
import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';
import { IconSet } from '@/components/icons/IconSet';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  checked?: boolean;
  label?: string;
  /** Needed if there is no visible label. */
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  onChange: (checked: boolean) => void;
}

/** A checkbox that changes immediately when tapped, and follows `checked` whenever that changes. */
export function WishlistCheckbox({ checked = false, label = '', accessibilityLabel = label, style, onChange }: Props) {
  // `told` is the last value received from the parent, and `isChecked` is what is shown.
  const [{ told, isChecked }, set] = useState({ told: checked, isChecked: checked });
  // Setting state while rendering makes React render again at once, before the old tick is shown.
  // It ends there, since `told` then equals `checked`.
  if (told !== checked) set({ told: checked, isChecked: checked });
  const Icon = isChecked ? IconSet.IChecked : IconSet.IUnchecked;
  return (
    <Touchable
      {...testID(TestIds.btnWishlistCheckboxTouchableOpacity1)}
      role="checkbox"
      aria-checked={isChecked}
      accessibilityLabel={accessibilityLabel}
      onPress={() => {
        // `told` stays as it was. Otherwise the still unchanged `checked` would differ from it,
        // and the next render would undo the tap.
        set({ told, isChecked: !isChecked });
        onChange(!isChecked);
      }}
      style={[styles.row, style]}
    >
      <Icon />
      {!!label && <Text style={styles.label}>{label}</Text>}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  label: { ...textStyles.caption, marginLeft: 7, color: palette.brand },
});
