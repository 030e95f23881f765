import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { palette, featureColors, textStyles } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';

export const Division = () => <View style={styles.division} />;

/** A small heading with a rule on either side. */
export const LineTitleLine = ({ title = '', style }: { title?: string; style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.titleRow, style]}>
    <View style={styles.rule} />
    <Text {...testID(TestIds.txtYMAL)} style={styles.title}>
      {title}
    </Text>
    <View style={styles.rule} />
  </View>
);

interface DashLineProps {
  len: number;
  width?: ViewStyle['width'];
  backgroundColor?: string;
  warpStyles?: StyleProp<ViewStyle>;
}

export const DashLine = ({ len, width, backgroundColor, warpStyles }: DashLineProps) => (
  <View style={[styles.dashes, { width }, warpStyles]}>
    {Array.from({ length: Math.max(0, len) }, (_, index) => (
      <View key={index} style={[styles.dash, { backgroundColor }]} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  division: { width: '100%', height: 2, backgroundColor: palette.page },
  titleRow: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '68%',
    marginHorizontal: '16%',
    marginVertical: 15,
  },
  rule: { flex: 1, height: 1, backgroundColor: featureColors.lines.rule },
  title: { ...textStyles.caption, marginHorizontal: 10 },
  dashes: { flexDirection: 'row' },
  dash: { flex: 1, height: 1, marginRight: 2 },
});
