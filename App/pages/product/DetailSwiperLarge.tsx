import { useIsFocused, useRoute, type RouteProp } from '@react-navigation/native';
import { StatusBar, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconSet } from '@/components/icons/IconSet';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { DetailVideoModule } from '@/components/product-page/pictures/DetailVideoModule';
import { ZoomPager } from '@/components/product-page/pictures/ZoomPager';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';

/** Full-screen view of a product's images and videos, or of the posters of a store's offers. */
export default function DetailSwiperLarge() {
  const { params } = useRoute<RouteProp<RouteParams, 'GoodsDetailSwiperLarge'>>();
  const { images = [], index = 0, isDelivery_tracking: isDelivery = false } = params ?? {};
  const navigation = useAppNavigation();
  // A push message can open another page above this one, and the video must not play below it.
  const isFocused = useIsFocused();
  const { top, bottom } = useSafeAreaInsets();
  const pages = images.map((image) => (typeof image === 'string' ? { url: image } : image));
  return (
    <View style={styles.page}>
      <StatusBar barStyle="dark-content" />
      {pages.length > 0 && (
        <ZoomPager
          pages={pages}
          first={Math.min(Math.max(0, index), pages.length - 1)}
          dotsAbove={bottom + 16}
          isVideo={({ videoUrl }) => Boolean(videoUrl)}
          renderPage={({ url, videoUrl }, isInView) =>
            videoUrl ? (
              // Below the status bar, whose dark text could not be read on a video's black background.
              <View style={[styles.picture, { paddingTop: top }]}>
                <DetailVideoModule image={url} videoUrl={videoUrl} isCurrentIndex={isInView && isFocused} />
              </View>
            ) : (
              <Image
                {...testID(TestIds.enlargeImageView)}
                source={{ uri: url }}
                resizeMode={isDelivery ? 'cover' : 'contain'}
                accessibilityIgnoresInvertColors
                style={styles.picture}
              />
            )
          }
        />
      )}
      <Touchable
        {...testID(TestIds.enlargeImageButtonClose)}
        {...accessibleSettings(I18n.t('close'))}
        visibleSize={32}
        onPress={navigation.goBack}
        style={[styles.close, { top: top + 8 }]}
      >
        <IconSet.IClose type="min" color={palette.text} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  picture: { width: '100%', height: '100%' },
  // The background keeps the icon visible on videos, which are on black.
  close: {
    position: 'absolute',
    left: 12,
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: palette.card,
  },
});
