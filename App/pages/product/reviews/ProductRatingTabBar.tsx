/*
 * Draws the two tabs above the rating lists and reports which one is pressed. It keeps no state:
 * the parent owns the chosen index and passes it back. A count of 0 is shown, while an undefined
 * one leaves out its badge.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

/**
 * The position is the tab's index, so this order must match the counts and the indexes of
 * ProductRating, where 0 stands for unrated.
 */
const titles = ['myAccount.unrated', 'myAccount.rated'] as const;

interface Props {
  /** The number of products in each tab, once it is known. */
  counts: readonly (number | undefined)[];
  index: number;
  /**
   * Also called when the chosen tab is pressed again.
   */
  onSelect: (index: number) => void;
}

/** Tabs for unrated and rated products. */
export const ProductRatingTabBar = ({ counts, index, onSelect }: Props) => (
  <View role="tablist" style={styles.bar}>
    {titles.map((title, tabIndex) => {
      const isChosen = tabIndex === index;
      return (
        <Touchable
          key={title}
          role="tab"
          aria-selected={isChosen}
          onPress={() => onSelect(tabIndex)}
          style={[styles.tab, isChosen && styles.chosen]}
        >
          <Text style={[styles.title, isChosen && styles.chosenTitle]}>{I18n.t(title)}</Text>
          {counts[tabIndex] !== undefined && (
            <Text style={[styles.count, isChosen && styles.chosenCount]}>{counts[tabIndex]}</Text>
          )}
        </Touchable>
      );
    })}
  </View>
);

/**
 * Unchosen tabs have a border too, in the colour of the bar. Without it the title would shift when
 * a tab is chosen.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', backgroundColor: palette.card },
  tab: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    height: 48,
    borderBottomWidth: 3,
    borderBottomColor: palette.card,
  },
  chosen: { borderBottomColor: palette.brand },
  title: { ...textStyles.subheading, color: palette.quietText },
  chosenTitle: { color: palette.brand },
  count: {
    ...textStyles.badge,
    minWidth: 20,
    paddingVertical: 2,
    paddingHorizontal: 6,
    borderRadius: 10,
    textAlign: 'center',
    overflow: 'hidden',
    backgroundColor: palette.fill,
  },
  chosenCount: { color: palette.onDark, backgroundColor: palette.brand },
});
