import { useEffect } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/kit/Touchable';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { WishlistInfo } from '@/services/wishlist/records';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import WishListActions from '@/store/wishlist/slice';
import { TestIds, testID } from '@/utils/testIds';
import { addSharedListToNewWishlist, addToWishList, type SharedSource } from './shareToWishlist';

interface Lists {
  onSelect: (code: string) => void;
  create: () => void;
}

const _renderHeader = () => (
  <Text role="heading" style={styles.title}>
    {I18n.t('wishlist.addToLabel')}
  </Text>
);
const innerCell = ({ code = '', name, isDefault }: WishlistInfo, choose: Lists['onSelect']) => (
  <Touchable
    key={code}
    {...testID(TestIds.btnCartlistCartsharebottomsheetTouchableOpacity1)}
    onPress={() => choose(code)}
    style={[styles.row, styles.below]}
  >
    <Text style={styles.name}>{isDefault ? I18n.t('wishlist.wishList') : name}</Text>
  </Touchable>
);
const _renderInner = (lists: readonly WishlistInfo[], { onSelect, create }: Lists) => (
  <ScrollView>
    <Touchable onPress={create} style={styles.row}>
      <Text style={[styles.name, styles.new]}>{`+ ${I18n.t('wishlist.newList')}`}</Text>
    </Touchable>
    {lists.map((list) => innerCell(list, onSelect))}
  </ScrollView>
);
function Lists(props: Lists) {
  const lists = useSelector(({ wishList }: RootState) => wishList.wishList);
  return (
    <View style={styles.content}>
      {_renderHeader()}
      {_renderInner(lists, props)}
    </View>
  );
}

interface Props extends SharedSource {
  show: boolean;
  onStopBottomSheet: () => void;
  /** Called for a tap outside the sheet, and for a swipe down. */
  onCancel: () => void;
  /** Replaces the sheet's default way to add the list. */
  onAddToWishlist?: (wishlistCode: string) => void;
  onFinish?: () => void;
  onOk?: () => void;
}

/** Asks which of the member's lists the shared one should be added to. */
export default function ShareCartBottomSheet(props: Props) {
  const { show, onStopBottomSheet: onConfirmClick, onCancel, onAddToWishlist, onFinish, onOk, ...source } = props;
  const { height } = useWindowDimensions();
  useEffect(() => {
    if (!show) return;
    // A new member's default list is created when it is first requested.
    const onSuccess = () =>
      AppStore.getState().wishList.wishList.length || AppStore.dispatch(WishListActions.getDefaultWishList());
    AppStore.dispatch(WishListActions.getWishList(undefined, undefined, undefined, onSuccess));
  }, [show]);

  const chooseList = (code: string) => {
    onConfirmClick();
    if (onAddToWishlist) onAddToWishlist(code);
    else void addToWishList(source, code);
  };
  const createList = () => {
    onConfirmClick();
    addSharedListToNewWishlist(source, { onOk, onFinish });
  };
  return (
    <ConfirmActionSheet
      show={show}
      setShow={onCancel}
      backgroundOnPress={onCancel}
      buttonType="none"
      customHeight={0.35 * height}
    >
      <Lists onSelect={chooseList} create={createList} />
    </ConfirmActionSheet>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, paddingHorizontal: 20 },
  title: { ...textStyles.heading, marginBottom: 8 },
  row: { minHeight: 48, justifyContent: 'center' },
  below: { borderTopWidth: 1, borderColor: palette.line },
  name: textStyles.bodyLarge,
  new: { color: palette.brand },
});
