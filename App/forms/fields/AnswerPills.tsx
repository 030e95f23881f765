import { StyleSheet, Text, View } from 'react-native';
import { textStyles } from '@/components/theme';
import type { FieldOption } from '@/services/forms/records';
import { MultiSelectionComponent } from './MultiSelectionComponent';

interface Props {
  label: string;
  options: readonly FieldOption[];
  /** The ids of the chosen options, joined by commas. */
  value: string;
  onChange: (value: string) => void;
}

/** A multiple-choice question. */
export function AnswerPills({ label, options, value, onChange }: Props) {
  const chosen = value.split(',').filter(Boolean);
  const toggle = (id: string) =>
    onChange((chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id]).join());
  return (
    <>
      {!!label && <Text style={textStyles.label}>{label}</Text>}
      <View style={styles.pills}>
        {options.map((item) => (
          <MultiSelectionComponent key={item.id} item={item} selectedIds={chosen} onToggle={toggle} />
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({ pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 8 } });
