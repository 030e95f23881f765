import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { FieldFrame, withoutAsterisk } from '@/components/form-kit/FieldFrame';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { palette, textStyles } from '@/components/theme';
import { testID } from '@/utils/testIds';

interface Props {
  id?: string;
  /** Test ID of the value. */
  valueID?: string;
  label: string;
  /** Label of the group that the field belongs to, for screen readers. */
  groupLabel?: string;
  value: string;
  placeholder: string;
  error?: string;
  disabled?: boolean;
  onPress: () => void;
  /** Shown at the right end. */
  children?: ReactNode;
}

/** Looks like a text field, but opens a picker or a search. */
export const ChoiceField = ({
  id,
  valueID,
  label,
  groupLabel,
  value,
  placeholder,
  error,
  disabled,
  onPress,
  children,
}: Props) => (
  <FieldFrame label={label} error={error}>
    <CustomTouchableOpacity
      {...testID(id)}
      accessibilityLabel={[groupLabel, withoutAsterisk(label), value || placeholder, error].filter(Boolean).join(', ')}
      aria-haspopup="dialog"
      disabled={disabled}
      onPress={onPress}
      style={styles.field}
    >
      <Text {...testID(valueID)} style={[styles.text, (disabled || !value) && styles.quiet]}>
        {value || placeholder}
      </Text>
      {children}
    </CustomTouchableOpacity>
  </FieldFrame>
);

const styles = StyleSheet.create({
  // With a gap, "Hong Kong Island" would not fit into half a row.
  field: { flex: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', paddingVertical: 8 },
  text: { ...textStyles.bodyLarge, flex: 1 },
  quiet: { color: palette.quietText },
});
