/*
 * Shows the member's wishlists in a sheet and moves a product to the one that is tapped. The lists
 * come from the store, which is refreshed on mount, after a move and by the form for a new list.
 * Two refs carry the state of a move: one blocks overlapping moves, the other follows the product
 * from list to list. They matter because the sheet can stay open after a move, so another may
 * start from a different list than the first.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n, isEnglish, quoted } from '@/i18n';
import { Images } from '@/images';
import type { ApiError } from '@/services/http/options';
import type { WishlistInfo } from '@/services/wishlist/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import WishListActions from '@/store/wishlist/slice';
import { TestIds, testID } from '@/utils/testIds';
import { showWishlistError } from './addToWishlist';
import { CreateWishlist } from './CreateWishlist';
import { ScreenOverlay } from './ScreenOverlay';

interface Props {
  /**
   * Passed to the API unchanged, including a prefix such as "BP_".
   */
  productCode: string;
  /** The list that the product is on. */
  wishlistCode: string;
  /** Called with the name of the list that the product was moved to, or without one if nothing was moved. */
  close: (name?: string) => void;
  /** Called with the number of products left on the list, if lists cannot be filtered. */
  totalNoOfitems?: (count: number) => void;
}

/**
 * The default list is shown under a translated name, whatever name is stored for it.
 */
const nameOf = ({ isDefault, name = '' }: WishlistInfo) => (isDefault ? I18n.t('wishlist.wishList') : name);

/** Moves a product from one of the member's lists to another. */
export function MoveToWishlist({ productCode, wishlistCode, close, totalNoOfitems }: Props) {
  const lists = useSelector(({ wishList }: RootState) => wishList.wishList);
  // A missing config counts as false, so the old list is then reloaded and its products are
  // counted.
  const isEnableFilterSotring = useSelector(
    ({ base }: RootState) => base.buConfig?.WISHLIST?.ENABLE_FILTER_SORTING === true,
  );
  const { bottom } = useSafeAreaInsets();
  const [isCreating, setCreating] = useState(false);
  // A ref changes at once, while state would change only with the next render, too late for the
  // second tap of a double tap.
  const isMoving = useRef(false);
  /** The list that the product is on now. */
  const currentCode = useRef(wishlistCode);
  // Runs once, on mount. Lists that are already in the store can be tapped meanwhile, and if the
  // reload fails, they stay and no error is shown.
  useEffect(() => {
    // An empty sheet would suggest that the member has no lists.
    const onFailure = () => AppStore.getState().wishList.wishList.length || showWishlistError({ message: '' });
    AppStore.dispatch(WishListActions.getWishList(undefined, undefined, undefined, undefined, onFailure));
  }, []);
  const closeForm = useCallback(() => setCreating(false), []);

  // Moves the product, records its new place and then informs the member and the caller.
  // Everything after the `try` block runs only if the move succeeded.
  const moveToList = async (list: WishlistInfo) => {
    const { code = '' } = list;
    if (isMoving.current) return;
    // Compares with the ref, not the prop: after a move from A to B, tapping A has to move the
    // product back instead of just closing the sheet.
    if (code === currentCode.current) return close();
    isMoving.current = true;
    try {
      await WishlistApi.moveToWishlist(currentCode.current, code, productCode, true);
    } catch (error) {
      return showWishlistError(error as ApiError);
    } finally {
      // This also runs before the `return` in `catch` completes, so the member can try again after
      // a failure.
      isMoving.current = false;
    }
    // Set only after success. After a failure, the next try must still start from the list that
    // the product is really on.
    currentCode.current = code;
    AppStore.dispatch(WishListActions.getWishList());
    const name = nameOf(list);
    // With filtering, the caller gets the name at once and no toast is shown here. Otherwise the
    // toast comes first, and closing waits for the old list.
    if (isEnableFilterSotring) close(name);
    else {
      // The product has been moved, even if its old list fails to reload.
      const text = [I18n.t('wishlist.addedTo'), quoted(name)].join(isEnglish() ? ' ' : '');
      Toast.show(text, { duration: 1000, position: Toast.positions.BOTTOM });
      // Reloads the list from the prop, since the ref already points to the new one. With one
      // product left, `totalNoOfitems` gets 1 before `close` gets the name.
      AppStore.dispatch(
        WishListActions.getSelectedWishListItems(wishlistCode, 0, 50, false, true, (entries) => {
          // Without entries there is no count to report, so the sheet stays open and the toast
          // alone confirms the move.
          if (!entries) return;
          totalNoOfitems?.(entries.length);
          close(name);
        }),
      );
    }
    // Does not wait for the reloads, so a move is counted even if they fail.
    UxcamEvents.moveWishlistEvent();
  };

  // The form replaces the sheet, but this component stays mounted, so its refs survive and the
  // effect above does not run again. The return has to follow all hooks, as React needs the same
  // hooks in each render.
  if (isCreating) return <CreateWishlist close={closeForm} />;
  return (
    <ScreenOverlay align="flex-end" groundId={TestIds.btnMoveToWishlistClose} onClose={() => close()}>
      <View {...testID(TestIds.viewMoveToWishlist)} style={[styles.sheet, { paddingBottom: bottom }]}>
        <Text {...testID(TestIds.txtMoveToWishlistHeading)} role="heading" style={styles.title}>
          {I18n.t('wishlist.moveToWishList')}
        </Text>
        <Touchable
          {...testID(TestIds.btnMoveToWishlistCreateNewList)}
          onPress={() => setCreating(true)}
          style={styles.row}
        >
          <Image source={Images.numberPlusShadow} style={styles.plus} />
          <Text style={styles.name}>{I18n.t('wishlist.newList')}</Text>
        </Touchable>
        <ScrollView style={styles.lists}>
          {lists.map((list) => (
            <Touchable
              key={list.code}
              {...testID(TestIds.btnMoveToWishlistSelection)}
              onPress={() => void moveToList(list)}
              style={styles.row}
            >
              <Text numberOfLines={1} style={styles.name}>
                {nameOf(list)}
              </Text>
            </Touchable>
          ))}
        </ScrollView>
      </View>
    </ScreenOverlay>
  );
}

/**
 * `flexGrow: 0` keeps the sheet as short as its rows when there are few lists. With many,
 * `maxHeight` stops it at 70% and the rows scroll.
 */
const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    maxHeight: '70%',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: palette.card,
  },
  title: { ...textStyles.heading, padding: 16, textAlign: 'center' },
  lists: { flexGrow: 0 },
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 20,
    borderBottomWidth: 1,
    borderColor: palette.line,
  },
  plus: { width: 32, height: 32 },
  name: { ...textStyles.bodyLarge, flexShrink: 1, color: palette.brand },
});
