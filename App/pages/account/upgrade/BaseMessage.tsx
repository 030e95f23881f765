import { StyleSheet, Text, View } from 'react-native';
import { textStyles } from '@/components/theme';

interface Props {
  data?: readonly { title: string; value?: string }[];
}

/** Personal details, row by row. */
export const BaseMessage = ({ data = [] }: Props) =>
  data.map(({ title, value = '' }) => (
    <View key={title} accessible accessibilityLabel={`${title} ${value}`} style={styles.row}>
      <Text style={textStyles.caption}>{title}</Text>
      <Text style={styles.value}>{value}</Text>
    </View>
  ));

const styles = StyleSheet.create({
  row: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 16 },
  value: { ...textStyles.body, flex: 1, textAlign: 'right' },
});
