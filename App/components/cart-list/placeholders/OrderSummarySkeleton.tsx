import { StyleSheet, View, type ViewProps } from 'react-native';
import { palette } from '@/components/theme';
import { Bar, Bars, BlankCard } from './BlankCard';

/** A placeholder for the order summary. */
export default function OrderSummarySkeleton(props: ViewProps) {
  return (
    <BlankCard {...props}>
      <Bar width={76} />
      <View style={styles.sums}>
        <Bars widths={['60%', '15%']} />
        <Bars widths={['45%', '15%']} />
        <Bars widths={['60%', '15%']} />
        <Bars widths={['45%', '15%']} />
      </View>
      <Bars widths={[82, 79]} />
      <View style={styles.last}>
        <Bar width={55} />
      </View>
    </BlankCard>
  );
}

const styles = StyleSheet.create({
  sums: { gap: 6, paddingVertical: 10, borderTopWidth: 1, borderBottomWidth: 1, borderColor: palette.line },
  last: { alignItems: 'flex-end' },
});
