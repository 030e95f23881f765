import { StyleSheet, Text, View } from 'react-native';
import { Touchable, type TouchableProps } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';

interface Props extends Pick<TouchableProps, 'testID'> {
  /** The tabs, each with its number of offers once they have loaded. */
  tabs: readonly (readonly [name: string, count?: number])[];
  page: number;
  onPress: (page: number) => void;
}

export const OfferTabs = ({ tabs, page, onPress, ...test }: Props) => (
  <View role="tablist" style={styles.tabs}>
    {tabs.map(([name, count], index) => (
      <Touchable
        {...test}
        key={name}
        role="tab"
        aria-selected={page === index}
        onPress={() => onPress(index)}
        style={[styles.tab, page === index && styles.focused]}
      >
        <Text style={[styles.text, page === index && styles.focusedText]}>
          {count === undefined ? name : `${name} (${count})`}
        </Text>
      </Touchable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', borderBottomWidth: 1, borderColor: palette.line, backgroundColor: palette.card },
  tab: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  focused: { borderBottomWidth: 2, borderColor: palette.brand },
  text: { ...textStyles.tab, color: palette.quietText },
  focusedText: { color: palette.brand },
});
