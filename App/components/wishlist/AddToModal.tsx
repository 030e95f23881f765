/*
 * Shows a header with a back arrow, a row for creating a list and one row for each wishlist. It
 * keeps no state and does no work of its own: taps go straight to the callbacks, and the parent
 * decides what opens, closes or is saved.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { ArrowBack } from '@/components/icons/arrows';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { WishlistInfo } from '@/services/wishlist/records';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /**
   * Called only with false here, by the back arrow. Choosing a list does not close the sheet from
   * this component.
   */
  setShowModal: (show: boolean) => void;
  addNewList: () => void;
  /** The lists to choose from. */
  tagList: readonly WishlistInfo[];
  /**
   * Gets the whole record, not just its code.
   */
  addToWishlist: (list: WishlistInfo) => void;
}

/** The content of the wishlist sheet: the member's lists, with the default list first. */
export function AddToModal({ setShowModal, addNewList, tagList, addToWishlist }: Props) {
  // Filtering twice builds a new array, so the prop is left as it is, and the order within both
  // groups is kept: [A, default, B] becomes [default, A, B].
  const lists = [...tagList.filter(({ isDefault }) => isDefault), ...tagList.filter(({ isDefault }) => !isDefault)];
  return (
    <View {...testID(TestIds.viewAddToWishlist)} style={styles.content}>
      <View style={styles.header}>
        <ArrowBack
          press={() => setShowModal(false)}
          accessibilityLabel={I18n.t('accessibility_go_back_button')}
          type="mid"
        />
        <Text role="heading" style={styles.title}>
          {I18n.t('wishlist.wishlist')}
        </Text>
        <View style={styles.balance} />
      </View>
      <ScrollView style={styles.lists}>
        <Touchable {...testID(TestIds.btnCreateNewList)} onPress={addNewList} style={styles.row}>
          <Image source={Images.numberPlusShadow} style={styles.plus} />
          <Text style={[styles.name, styles.new]}>{I18n.t('wishlist.newWishlist')}</Text>
        </Touchable>
        {lists.map((list) => (
          <Touchable
            key={list.code}
            {...testID(TestIds.btnShowWishlist)}
            onPress={() => addToWishlist(list)}
            style={[styles.row, styles.below]}
          >
            <Text numberOfLines={1} style={styles.name}>
              {list.isDefault ? I18n.t('wishlist.wishList') : list.name}
            </Text>
          </Touchable>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * `balance` is an empty box opposite the arrow: with `space-between`, the title would otherwise
 * move to the right edge. `lists` has a fixed height, so four rows of 48 fit into its 200 and
 * further ones scroll, together with the row for a new list.
 */
const styles = StyleSheet.create({
  content: { flex: 1, paddingHorizontal: 20 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginBottom: 8 },
  title: textStyles.heading,
  balance: { width: 18 },
  lists: { height: 200 },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48 },
  below: { borderTopWidth: 1, borderColor: palette.line },
  plus: { width: 40, height: 40, marginLeft: -4, marginRight: 8 },
  name: { ...textStyles.bodyLarge, flexShrink: 1 },
  new: { color: palette.brand },
});
