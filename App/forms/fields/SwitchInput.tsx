import { StyleSheet, Text, View } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { RadioButton } from './RadioButton';

interface Props {
  label: string;
  leftLabel: string;
  rightLabel: string;
  error?: boolean;
  value?: 1 | 2;
  /** Shown while there is no `value`. */
  initalValue?: 1 | 2;
  onChange?: (value: 1 | 2) => void;
}

/** A choice between two options. The parent component keeps the chosen one. */
export function SwitchInput({
  label,
  leftLabel,
  rightLabel,
  error = false,
  initalValue,
  value = initalValue,
  onChange,
}: Props) {
  const renderOption = (number: 1 | 2, text: string) => (
    <RadioButton
      role="radio"
      accessibilityLabel={`${label} ${text}`}
      isSelected={value === number}
      onPress={() => onChange?.(number)}
      otherView={<Text style={[textStyles.body, error && styles.wrong]}>{text}</Text>}
    />
  );
  return (
    <View role="radiogroup" aria-label={label} style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      {renderOption(1, leftLabel)}
      {renderOption(2, rightLabel)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16 },
  label: { ...textStyles.body, flexGrow: 1, flexShrink: 1 },
  wrong: { color: palette.alert },
});
