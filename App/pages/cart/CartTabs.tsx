/*
 * Draws the two tabs of the cart page, the first with the number of pieces and the second with an
 * icon. It holds no state: the page passes the selected index in and gets the tapped one back
 * through `onChoose`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';

/**
 * The position is the tab's index, which the page relies on: 0 is the cart and 1 is "Buy it
 * again". The icon and the count go by it too, so reordering the titles means changing those
 * places as well.
 */
const TABS = ['cart$.myCart', 'cart$.buyAgainTitle'] as const;

interface Props {
  /**
   * Position in TABS of the tab in front.
   */
  index: number;
  /** Total quantity in the cart. */
  count: number;
  /**
   * Also called for a tap on the tab that is already in front.
   */
  onChoose: (index: number) => void;
}

/** Tab bar for the cart and "Buy it again". */
export const CartTabs = ({ index, count, onChoose }: Props) => (
  <View role="tablist" style={styles.bar}>
    {TABS.map((title, tabIndex) => {
      const isFront = tabIndex === index;
      // Shared by the icon and the title, so the two can't differ.
      const color = isFront ? palette.accent : palette.onDark;
      return (
        <Touchable
          key={title}
          {...testID(TestIds.btnCartTabBar)}
          role="tab"
          aria-selected={isFront}
          pressedOpacity={1}
          onPress={() => onChoose(tabIndex)}
          style={[styles.tab, isFront && styles.front]}
        >
          {tabIndex === 1 && <Image source={Images.buyItAgain} color={color} style={styles.icon} />}
          <Text maxFontSizeMultiplier={1.4} style={[styles.title, { color }]}>
            {I18n.t(title)}
          </Text>
          {tabIndex === 0 && (
            <Text maxFontSizeMultiplier={1.4} style={[styles.count, isFront && styles.chosen]}>
              {count}
            </Text>
          )}
        </Touchable>
      );
    })}
  </View>
);

/**
 * Each tab has a border of the same width, transparent unless the tab is in front. Selecting one
 * changes a colour and doesn't move its content. The count's minimum width keeps a single digit
 * from making a narrow badge.
 */
const styles = StyleSheet.create({
  bar: { height: 42, flexDirection: 'row', backgroundColor: palette.brand },
  tab: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderBottomWidth: 4,
    borderColor: 'transparent',
  },
  front: { borderColor: palette.accent },
  icon: { width: 18, height: 18 },
  title: { ...textStyles.subheading, ...font('Roboto-Bold') },
  count: {
    ...textStyles.badge,
    ...font('Roboto-Medium'),
    minWidth: 20,
    paddingHorizontal: 5,
    borderRadius: 9,
    textAlign: 'center',
    color: palette.brand,
    backgroundColor: palette.onDark,
  },
  chosen: { color: palette.text, backgroundColor: palette.accent },
});
