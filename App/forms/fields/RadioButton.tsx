import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { Image } from '@/components/kit/image';
import { Images } from '@/images';

interface Props {
  /** Any string other than "false" counts as on. */
  isSelected?: boolean | string | null;
  /** Called with the new value, "true" or "false". */
  onPress?: (value: string) => void;
  accessibilityLabel: string;
  /** "radio" if only one of several options can be chosen. */
  role?: 'checkbox' | 'radio';
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Shown beside the icon, as part of the touch target. */
  otherView?: ReactNode;
}

export function RadioButton({
  isSelected,
  onPress,
  accessibilityLabel,
  role = 'checkbox',
  disabled,
  style,
  otherView,
}: Props) {
  const isOn = typeof isSelected === 'string' ? isSelected !== 'false' : isSelected === true;
  return (
    <CustomTouchableOpacity
      role={role}
      aria-checked={isOn}
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      onPress={() => onPress?.(String(String(isSelected) !== 'true'))}
      style={[styles.row, style]}
    >
      <Image source={isOn ? Images.checkBoxOn : Images.checkBoxOff} style={styles.mark} />
      {otherView}
    </CustomTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12 },
  mark: { width: 20, height: 20 },
});
