import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { withoutAsterisk } from '@/components/form-kit/FieldFrame';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { PickerInput } from './PickerInput';
import type { ValidationProps } from './useFieldValidation';

interface Props extends ValidationProps {
  label: string;
  /** "2001-05-01" */
  selectedDate?: string;
  /** Called with the first day of the chosen month, in the same format. */
  onChangeText: (date: string) => void;
  startYear?: number;
  disabled?: boolean;
}

const numberOptions = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => String(from + index).padStart(2, '0')).map((id) => ({
    id,
    label: id,
  }));
const MONTHS = numberOptions(1, 12);

/** Picker for a month and a year. */
export function DateInput({
  label,
  selectedDate = '',
  onChangeText,
  startYear = 1900,
  disabled,
  customConstraint,
  ...checked
}: Props) {
  const [date, setDate] = useState(selectedDate);
  const [previousDate, setPreviousDate] = useState(selectedDate);
  if (previousDate !== selectedDate) {
    setPreviousDate(selectedDate);
    setDate(selectedDate);
  }
  const [years] = useState(() => numberOptions(startYear, new Date().getFullYear()).toReversed());
  const [year = '', month = ''] = date.split('-');
  const changeDate = (nextYear: string, nextMonth: string) => {
    const next = `${nextYear || '1970'}-${nextMonth || '01'}-01`;
    setDate(next);
    onChangeText(next);
  };
  const name = withoutAsterisk(label);
  // The field's rules apply to the whole date, so a part of it can only be missing.
  const checkPart = (chosen: string) => (chosen ? undefined : customConstraint?.(''));
  const pickerProps = { ...checked, disabled, customConstraint: checkPart, groupLabel: name };
  return (
    <View>
      {!!name && (
        <Text aria-hidden style={styles.label}>
          {name}
          {name !== label && <Text style={styles.star}> *</Text>}
        </Text>
      )}
      <View style={styles.row}>
        <View style={styles.half}>
          <PickerInput
            {...pickerProps}
            label={I18n.t('register.month')}
            data={MONTHS}
            value={month}
            onChangeText={(next) => changeDate(year, next)}
          />
        </View>
        <View style={styles.half}>
          <PickerInput
            {...pickerProps}
            label={I18n.t('register.year')}
            data={years}
            value={year}
            onChangeText={(next) => changeDate(next, month)}
          />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  label: { ...textStyles.label, marginBottom: 4, color: palette.text },
  star: { color: palette.alert },
  row: { flexDirection: 'row', gap: 16 },
  half: { flex: 1 },
});
