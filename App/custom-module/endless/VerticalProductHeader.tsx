/*
 * Draws a scrolling bar of tabs from the config's items. It keeps no state: the selected index
 * comes in as a prop, and a press merely reports the new index, so the parent has to pass it back
 * before the highlight moves.
 */
import { ScrollView, StyleSheet, Text } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { getLocalized } from '@/utils/home/moduleConfig';
import { shortTabLabel } from '@/utils/text';
import type { CustomModuleProps } from '../props';

/** The tabs of the list at the end of the page. */
export default function VerticalProductHeader({ config, lang, activeIndex, onTabPress }: CustomModuleProps) {
  // Without items, not even the empty bar with its background and padding is left.
  if (config.itemList.length === 0) return null;
  // The index in the key keeps tabs with equal queries apart, and the query makes a tab mount anew
  // when its content changes. With no active index, no tab is highlighted. A title missing in this
  // language becomes an empty label.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      role="tablist"
      style={styles.bar}
      contentContainerStyle={styles.tabs}
    >
      {config.itemList.map(({ title, queryString = '' }, index) => (
        <Touchable
          key={`VerticalProductHeader-${index}${queryString}`}
          role="tab"
          aria-selected={index === activeIndex}
          visibleSize={32}
          onPress={() => onTabPress?.(index)}
          style={[styles.tab, index === activeIndex && styles.active]}
        >
          <Text style={textStyles.label}>{shortTabLabel(getLocalized(title, lang) ?? '')}</Text>
        </Touchable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  bar: { backgroundColor: palette.card },
  tabs: { gap: 8, padding: 8, paddingRight: 15 },
  tab: { height: 32, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 16, backgroundColor: palette.page },
  active: { backgroundColor: palette.accent },
});
