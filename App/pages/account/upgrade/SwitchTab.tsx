import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  title: readonly [string, string];
  activeTab?: number;
  onTabChange?: (index: number) => void;
}

/** Two pill-shaped tabs. */
export const SwitchTab = ({ title, activeTab = 0, onTabChange }: Props) => (
  <View role="tablist" style={styles.tabs}>
    {title.map((text, index) => (
      <Touchable
        {...testID(
          index
            ? TestIds.btnMyaccountComponentsSwitchtabTouchableOpacity2
            : TestIds.btnMyaccountComponentsSwitchtabTouchableOpacity1,
        )}
        key={text}
        role="tab"
        aria-selected={index === activeTab}
        onPress={() => index !== activeTab && onTabChange?.(index)}
        style={[styles.tab, index === activeTab && styles.active]}
      >
        <Text style={[styles.text, index === activeTab && styles.activeText]}>{text}</Text>
      </Touchable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', padding: 4, borderRadius: 28, backgroundColor: palette.card },
  tab: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center', padding: 8, borderRadius: 24 },
  active: { backgroundColor: palette.brand },
  text: { ...textStyles.label, textAlign: 'center' },
  activeText: { color: palette.onDark },
});
