/*
 * Draws a horizontal bar with one tab for each list and, when canCreateWishlist allows another
 * list, a button that asks for its name. The bar keeps no state of its own: the parent says which
 * code is shown, and a tap on another tab hands that tab's code back through show. The shadow
 * follows depth, so 0 makes it fully transparent and 0.5 gives it an opacity of 0.06.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { useColumnMargin } from '@/components/theme/windowLayout';
import { canCreateWishlist } from '@/components/wishlist/askForWishlistName';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { WishlistInfo } from '@/services/wishlist/records';
import { TestIds, testID } from '@/utils/testIds';
import { promptNewWishlist } from './changeLists';

/**
 * Exported so that a screen can reckon with the space the bar takes; the bar's own style uses the
 * same value.
 */
export const WISHLIST_TABS_HEIGHT = 48;

interface Props {
  lists: readonly WishlistInfo[];
  /**
   * Code of the selected list. While it is undefined, no tab is marked, since a list without a
   * code counts as an empty string here.
   */
  shown?: string;
  /** Strength of the shadow, from 0 to 1: how far products have scrolled below the bar. */
  depth: number;
  /**
   * Called only for a tab that is not shown yet, so a repeated tap on the current tab does
   * nothing.
   */
  show: (wishlistCode: string) => void;
  /** Test IDs, for screens that have their own. */
  barID?: string;
  /**
   * Given to every tab alike, so it finds the tabs as a group and not a single one.
   */
  listID?: string;
}

/** The tabs with which the member switches between their lists. */
export const WishlistTabs = ({ lists, shown, depth, show, barID, listID = TestIds.btnWishlistDetailList }: Props) => (
  <View
    {...testID(barID)}
    style={[styles.bar, { paddingHorizontal: useColumnMargin(), boxShadow: `0 2px 5px ${blackAlpha(0.12 * depth)}` }]}
  >
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      role="radiogroup"
      accessibilityLabel={I18n.t('wishlist.lists')}
      contentContainerStyle={styles.lists}
    >
      {lists.map(({ code = '', name, isDefault }) => (
        <Touchable
          key={code}
          {...testID(listID)}
          role="radio"
          aria-checked={code === shown}
          onPress={() => code !== shown && show(code)}
          style={[styles.list, code === shown && styles.shown]}
        >
          <Text numberOfLines={1} style={[styles.name, code === shown && styles.shownName]}>
            {isDefault ? I18n.t('wishlist.wishList') : name}
          </Text>
        </Touchable>
      ))}
    </ScrollView>
    {canCreateWishlist(lists) && (
      <Touchable
        {...testID(TestIds.btnNewWishlist)}
        accessibilityLabel={I18n.t('wishlist.newWishlist')}
        onPress={promptNewWishlist}
        style={styles.new}
      >
        <Image source={Images.numberPlusShadow} style={styles.plus} />
      </Touchable>
    )}
  </View>
);

/**
 * The zIndex lifts the bar above the content that follows it, which would otherwise cover the
 * shadow. Each tab has a transparent border of 3 from the start, so marking one changes only the
 * colour and does not shift the text.
 */
const styles = StyleSheet.create({
  bar: { zIndex: 1, height: WISHLIST_TABS_HEIGHT, flexDirection: 'row', backgroundColor: palette.card },
  lists: { gap: 20, paddingHorizontal: 16 },
  list: { maxWidth: 180, justifyContent: 'center', borderBottomWidth: 3, borderColor: 'transparent' },
  shown: { borderColor: palette.brand },
  name: { ...textStyles.label, color: palette.quietText },
  shownName: { color: palette.brand },
  new: { width: 52, alignItems: 'center', justifyContent: 'center' },
  plus: { width: 40, height: 40 },
});
