/*
 * Draws a row of tabs that scrolls sideways and reports the index of a pressed one. It holds no
 * state: the parent passes the active index and learns of a press through the callback. Indexes
 * count the hidden tabs too, so they fit the parent's own list in the same order. Only an empty
 * text hides a tab; an undefined one still gets a tab.
 */
import { ScrollView, StyleSheet, Text } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';
import { shortTabLabel } from '@/utils/text';

interface Props {
  /**
   * Gives the row the card colour and the inactive tabs the page colour, so that they still stand
   * out.
   */
  scrolling: boolean;
  /** One text per tab. Tabs with an empty text are hidden. */
  headerList: readonly (string | undefined)[];
  /**
   * With ['', 'A', 'B'], tab A has the index 1.
   */
  activeIndex: number;
  onTabPress: (index: number) => void;
}

/** The tabs above the products. */
export const FlashSaleVerticalProductHeader = ({ scrolling, headerList, activeIndex, onTabPress }: Props) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    role="tablist"
    style={scrolling && styles.scrolled}
    contentContainerStyle={styles.tabs}
  >
    {headerList.map(
      (label = '', index) =>
        headerList[index] !== '' && (
          <Touchable
            {...testID(TestIds.btnFlashsaleComponentsFlashsaleverticalproductheaderPressable1)}
            key={index}
            role="tab"
            aria-selected={index === activeIndex}
            visibleSize={36}
            onPress={() => onTabPress(index)}
            style={[styles.tab, scrolling && styles.grey, index === activeIndex && styles.active]}
          >
            <Text style={styles.label}>{shortTabLabel(label)}</Text>
          </Touchable>
        ),
    )}
  </ScrollView>
);

const styles = StyleSheet.create({
  scrolled: { backgroundColor: palette.card },
  tabs: { gap: 8, paddingHorizontal: 10, paddingVertical: 10 },
  tab: { height: 36, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 18, backgroundColor: palette.card },
  grey: { backgroundColor: palette.page },
  active: { backgroundColor: palette.accent },
  label: textStyles.label,
});
