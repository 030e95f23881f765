import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { Loading } from '@/components/loading/Loading';
import { AutoOpenSheet } from '@/components/sheet/AutoOpenSheet';
import { dismissSheets } from '@/components/sheet/SheetHost';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { SHORT_WINDOW_HEIGHT } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import WishListActions from '@/store/wishlist/slice';
import { TestIds, testID } from '@/utils/testIds';
import { showWishlistError, createWishlistWithPrompt } from './addToWishlist';

/**
 * Reloads the lists each time the sheet opens. If none can be shown, it closes: an empty sheet would suggest that the
 * member has no lists.
 */
function useLists(onClosed: () => void) {
  const lists = useSelector(({ wishList }: RootState) => wishList.wishList);
  const [isLoaded, setIsLoaded] = useState(false);
  const load = useEffectEvent(() => {
    Loading.show(true, true);
    const show = () => {
      setIsLoaded(true);
      if (!AppStore.getState().wishList.wishList.length) AppStore.dispatch(WishListActions.getDefaultWishList());
    };
    const onFailure = () => {
      if (AppStore.getState().wishList.wishList.length) return show();
      onClosed();
      showWishlistError({ message: '' });
    };
    AppStore.dispatch(WishListActions.getWishList(undefined, undefined, undefined, show, onFailure));
  });
  useEffect(() => load(), []);
  const shopperLists = lists.filter(({ name }) => name !== I18n.t('wishlist.notifyMeListName')).toReversed();
  return {
    isLoaded,
    lists: [
      ...shopperLists.filter(({ isDefault }) => !isDefault),
      ...shopperLists.filter(({ isDefault }) => isDefault),
    ],
  };
}

/**
 * Half of the screen, and more for members with many lists. Half of a short window would leave no room for any list.
 */
function heightFor(lists: number, window: number) {
  if (window < SHORT_WINDOW_HEIGHT) return '90%';
  return lists >= 10 ? window - 100 : `${Math.max(5, lists - 1) * 10}%`;
}

interface ChooserProps {
  /** The sheet stays open until the caller closes it. */
  onChoose: (wishlistCode: string, isNew: boolean) => unknown;
  onClosed: () => void;
}

/** A bottom sheet to pick one of the member's wishlists, or to create one. */
export function WishlistPicker({ onChoose, onClosed }: ChooserProps) {
  const { isLoaded, lists } = useLists(onClosed);
  const { height } = useWindowDimensions();
  if (!isLoaded) return null;
  const listCount = lists.filter(({ isDefault }) => !isDefault).length;
  return (
    <AutoOpenSheet snapPoints={[heightFor(listCount, height)]} onClosed={onClosed}>
      <Text role="heading" style={styles.title}>
        {I18n.t('cart$.moveToWishlist')}
      </Text>
      <ScrollView style={styles.lists}>
        {lists.map(({ code = '', name, isDefault }) => (
          <Touchable
            key={code}
            {...testID(TestIds.btnShowWishlist)}
            onPress={() => void onChoose(code, false)}
            style={styles.list}
          >
            <Text numberOfLines={1} style={styles.name}>
              {isDefault ? I18n.t('wishlist.wishList') : name}
            </Text>
            {isDefault && <Text style={styles.tag}>{I18n.t('wishlist.default')}</Text>}
          </Touchable>
        ))}
      </ScrollView>
      <View style={styles.foot}>
        <Touchable
          {...testID(TestIds.btnCartitemCartwishlistbsfooterTouchableOpacity1)}
          onPress={() => createWishlistWithPrompt(dismissSheets, (code) => onChoose(code, true))}
          style={styles.new}
        >
          <Image source={Images.numberPlusShadow} style={styles.plus} />
          <Text style={styles.create}>{I18n.t('wishlist.newWishlist')}</Text>
        </Touchable>
      </View>
    </AutoOpenSheet>
  );
}

const styles = StyleSheet.create({
  title: {
    ...textStyles.heading,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderColor: palette.line,
    textAlign: 'center',
  },
  lists: { flex: 1, paddingHorizontal: 20 },
  list: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderBottomWidth: 1,
    borderColor: palette.line,
  },
  name: { ...textStyles.bodyLarge, flex: 1 },
  tag: { ...textStyles.tag, paddingVertical: 2, paddingHorizontal: 8, borderRadius: 10, backgroundColor: palette.fill },
  foot: { padding: 16, borderTopWidth: 1, borderColor: palette.line },
  new: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderRadius: 12,
    backgroundColor: palette.card,
    boxShadow: `0 1px 6px ${blackAlpha(0.15)}`,
  },
  plus: { width: 36, height: 36 },
  create: { ...textStyles.subheading, color: palette.brand },
});
