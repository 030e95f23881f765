import { StyleSheet, View } from 'react-native';
import { IconSet } from '@/components/icons/IconSet';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { ShareHelpers } from '@/components/share/ShareHelpers';
import { palette } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { WishlistInfo } from '@/services/wishlist/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { TestIds, testID } from '@/utils/testIds';
import { promptRenameWishlist } from './changeLists';

async function share({ code = '' }: WishlistInfo) {
  if (!code) return;
  try {
    const { code: shareCode = '' } = await WishlistApi.createShareWishList(code);
    if (!shareCode) return;
    const link = `${EnvConfig.WEBSITE_K7_URL}/shareList/getWishList/${shareCode}`;
    // It also rejects when the shopper cancels. On iPhones, it may never settle, so it is not awaited.
    ShareHelpers.onShare(ShareHelpers.getWishListShareText(), 'share', link).catch(() => undefined);
  } catch {
    // A failure needs no message.
  }
}

/** The buttons that rename and share the current list. */
export function WishlistButtons({ list, lists }: { list: WishlistInfo; lists: readonly WishlistInfo[] }) {
  // Until the list has a link, nothing shows that it is being shared, and many tap again.
  const shareOnce = useSingleFlight(share);
  return (
    <View style={styles.buttons}>
      {!list.isDefault && (
        <Touchable
          {...testID(TestIds.btnEditWishlistName)}
          accessibilityLabel={I18n.t('wishlist.editWishlist')}
          onPress={() => promptRenameWishlist(list, lists)}
          style={styles.button}
        >
          <Image source={Images.editIconGray} color={palette.onDark} style={styles.icon} />
        </Touchable>
      )}
      <Touchable
        {...testID(TestIds.btnWishlistDetailShare)}
        accessibilityLabel={I18n.t('wishlist.share')}
        onPress={() => void shareOnce(list)}
        style={styles.button}
      >
        <IconSet.IShare color={palette.onDark} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row' },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 24, height: 24 },
});
