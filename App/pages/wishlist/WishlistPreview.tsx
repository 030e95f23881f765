import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAnswer } from '@/components/kit/useAnswer';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Shimmer } from '@/components/loading/Shimmer';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { WishlistEntry, WishlistInfo } from '@/services/wishlist/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { confirmDeleteWishlist, promptRenameWishlist } from './changeLists';
import { ListPreview } from './ListPreview';

const ALL = { page: 0, pageSize: 999 };

/** Without `localeCompare`, which takes too long on phones if a list has hundreds of products. */
const newestFirst = (entries: readonly WishlistEntry[] = []) =>
  entries.toSorted(({ addedDate: one = '' }, { addedDate: other = '' }) => Number(one < other) - Number(one > other));

/**
 * The products of the list, reloaded whenever `shouldUpdate` changes. The previous answer is shown until the next
 * arrives.
 */
function useContent(wishlistCode: string, shouldUpdate: number) {
  const { answer } = useAnswer({
    key: shouldUpdate ? wishlistCode : undefined,
    refreshKey: shouldUpdate,
    async request() {
      const { data } = await WishlistApi.getSelectedWishListItems({ wishlistCode, ...ALL });
      const entries = newestFirst(data?.entries);
      // The shop's total includes products that are no longer sold, and therefore not shown.
      const { hasNext, totalCount } = data?.pagination ?? {};
      return { entries, total: (hasNext && totalCount) || entries.length };
    },
  });
  return answer;
}

interface Props {
  entry: WishlistInfo;
  /** The member's lists. A new name must differ from theirs. */
  allWishList: readonly WishlistInfo[];
  /** When the lists were last opened or changed; 0 before that. */
  shouldUpdate: number;
}

/** Preview of one of the member's wishlists. Lists that they have created can be renamed and deleted. */
export function WishlistPreview({ entry: wishlist, allWishList, shouldUpdate }: Props) {
  const { code = '', isDefault } = wishlist;
  const name = isDefault ? I18n.t('wishlist.wishList') : (wishlist.name ?? '');
  const navigation = useAppNavigation();
  const isFetching = useSelector(({ wishList }: RootState) => wishList.fetching);
  const { entries = [], total } = useContent(code, shouldUpdate) ?? {};
  if (isFetching)
    return (
      <View style={styles.loading}>
        <Shimmer width="100%" height="100%" />
      </View>
    );
  return (
    <ListPreview
      id={TestIds.viewWishlistPreviewBig}
      title={name}
      total={total}
      products={entries.map(({ product }) => product)}
      onPress={() => navigation.singlePush('WishlistDetail', { listCode: code, wishlist, entry: entries })}
    >
      {!isDefault && (
        <View>
          <Touchable
            {...testID(TestIds.btnEditWishlistName)}
            accessibilityLabel={`${I18n.t('wishlist.editWishlist')}, ${name}`}
            onPress={() => promptRenameWishlist(wishlist, allWishList, true)}
            style={styles.button}
          >
            <Image source={Images.editIconGray} style={styles.icon} />
          </Touchable>
          <Touchable
            {...testID(TestIds.btnRemoveWishlist)}
            accessibilityLabel={`${I18n.t('remove')}, ${name}`}
            onPress={() => confirmDeleteWishlist(code)}
            style={styles.button}
          >
            <Image source={Images.addressDelete} style={styles.icon} />
          </Touchable>
        </View>
      )}
    </ListPreview>
  );
}

const styles = StyleSheet.create({
  loading: { height: 88, padding: 12, borderRadius: 15, backgroundColor: palette.card },
  button: { width: 36, height: 44, marginRight: -8, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 22, height: 22 },
});
