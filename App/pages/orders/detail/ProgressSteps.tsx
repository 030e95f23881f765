import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';

interface Props {
  steps: readonly { title?: string; date?: string; isDimmed: boolean }[];
  /** How many of them have been reached. */
  reachedCount: number;
}

/** A horizontal progress bar with labelled steps. */
export const ProgressSteps = ({ steps, reachedCount }: Props) => (
  <View style={styles.stations}>
    {steps.map(({ title, date, isDimmed }, index) => {
      const isReached = index < reachedCount;
      const isLast = index === steps.length - 1;
      return (
        <View key={index} style={styles.station}>
          <View style={styles.line}>
            <View style={[styles.bar, index > 0 && styles.open, index > 0 && isReached && styles.reached]} />
            <View style={[styles.dot, isReached && styles.done]}>
              {isReached && <Image source={Images.achievedIconWhite} style={styles.tick} />}
            </View>
            <View style={[styles.bar, !isLast && styles.open, !isLast && index + 1 < reachedCount && styles.reached]} />
          </View>
          <Text
            aria-current={index === reachedCount - 1 ? 'step' : undefined}
            style={[styles.title, isDimmed && styles.quiet]}
          >
            {title}
          </Text>
          {!!date && <Text style={styles.date}>{date}</Text>}
        </View>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  stations: { flexDirection: 'row' },
  station: { flex: 1, alignItems: 'center', gap: 2 },
  line: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', height: 25, marginBottom: 4 },
  bar: { flex: 1, height: 3 },
  open: { backgroundColor: palette.disabled },
  reached: { backgroundColor: palette.active },
  dot: {
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: palette.disabled,
  },
  done: { width: 25, height: 25, borderRadius: 13, backgroundColor: palette.active },
  tick: { width: 16, height: 16 },
  title: { ...textStyles.label, textAlign: 'center' },
  quiet: { color: palette.quietText },
  date: textStyles.caption,
});
