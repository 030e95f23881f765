/*
 * Turns the state of a store search into one scrolling list, with a footer that tells what is
 * going on below the last card. The parent owns the search: it passes in the stores and the state,
 * and this list only asks for more, through `loadMore` near the end or `onRetry` after a failure.
 * Before the first stores arrive, the footer is all there is to see.
 */
import type { ReactElement } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';
import { StoreListItem } from '@/components/delivery/StoreListItem';
import { closeOnDrag } from '@/components/keyboard/closeOnDrag';
import { Image } from '@/components/kit/image';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Store } from '@/services/delivery/records';
import { TestIds, testID } from '@/utils/testIds';
import type { useStoreSearch } from './useStoreSearch';

const Separator = () => <View style={styles.gap} />;

/**
 * Taken from the hook's return type, so a change to the hook's result shows up here as a type
 * error.
 */
interface Props extends Pick<ReturnType<typeof useStoreSearch>, 'items' | 'state' | 'loadMore'> {
  onClickItem: (store: Store) => void;
  onRetry: () => void;
  /** Bottom inset, below the last store. */
  bottom: number;
}

/** Search results as a list of store cards. */
export function StoreList({ items, state, loadMore, onClickItem, onRetry, bottom }: Props) {
  // Stays undefined when there are stores and the search is neither loading nor failed.
  let footer: ReactElement | undefined;
  // Without stores above it, it needs padding to clear the image behind the header.
  const footerStyle = [styles.rest, !items?.length && styles.alone];
  // The order matters: `items` can also be empty while loading or after a failure, so testing for
  // emptiness first would report no results too early.
  if (state === 'failed') footer = <NetErrorButton onPress={onRetry} style={footerStyle} />;
  else if (state === 'loading') footer = <ActivityIndicator color={palette.brand} style={footerStyle} />;
  else if (!items?.length)
    footer = (
      <View style={styles.notice}>
        <Image source={Images.CNCselectedNoResult} style={styles.picture} />
        <Text {...testID(TestIds.txtStoreEmpty)} style={textStyles.body}>
          {I18n.t('storeLocator.noResult')}
        </Text>
      </View>
    );
  // The index keeps keys unique when stores share a number or have none: two without one become
  // `_0` and `_1`. Scrolling loads only in the `loaded` state, so a failed page waits for the
  // retry button.
  return (
    <FlatList
      windowSize={7}
      maxToRenderPerBatch={5}
      data={items}
      keyExtractor={({ zuduStoreNumber = '' }, index) => `${zuduStoreNumber}_${index}`}
      keyboardShouldPersistTaps="handled"
      {...closeOnDrag}
      onEndReached={() => state === 'loaded' && loadMore()}
      onEndReachedThreshold={1}
      ItemSeparatorComponent={Separator}
      ListFooterComponent={footer}
      contentContainerStyle={[styles.list, { paddingBottom: bottom + 10 }]}
      renderItem={({ item }) => <StoreListItem dataSource={{ item }} first last onClick={() => onClickItem(item)} />}
    />
  );
}

/**
 * `alone` overrides just the top of `rest`: 140 above, 48 on the other sides.
 */
const styles = StyleSheet.create({
  list: { ...centeredColumn, paddingHorizontal: 16 },
  gap: { height: 10 },
  rest: { flex: 0, padding: 48 },
  alone: { paddingTop: 140 },
  notice: { alignItems: 'center', gap: 16, paddingTop: 100 },
  picture: { width: 147, height: 147 },
});
