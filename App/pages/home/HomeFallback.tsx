import { useEffect } from 'react';
import { ActivityIndicator, Platform, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { imageUrlFor } from '@/components/kit/image/url';
import { palette } from '@/components/theme';
import { useHeroBannerLayout } from '@/components/theme/DuoLayoutHooks';
import { bannerImage, isCurrent } from '@/custom-module/home/heroBanners';
import { inLanguage } from '@/i18n';
import { preloadImages } from '@/platform/images/preloadImages';
import type { RootState } from '@/store/reducers';
import { parseModules } from '@/utils/home/moduleConfig';
import { TALL_HEADER_HEIGHT } from './headerHeights';

/** Delay (ms) in which, on a fast connection, the page itself loads and requests its banner. */
const BANNER_DELAY = 100;

/**
 * Preloads the first banner in its final size while the code that renders it is still loading. Phones already have the
 * code.
 */
function useFirstBanner() {
  const { cardWidth: width, cardHeight: height } = useHeroBannerLayout();
  const page = useSelector(({ customModuleStore }: RootState) => customModuleStore.homeConfig[0]?.configJson);
  useEffect(() => {
    if (Platform.OS !== 'web' || !page) return undefined;
    const timer = setTimeout(() => {
      const hero = parseModules(page)?.find(({ id }) => id === 'heroBannerModule');
      const banner = hero?.config?.itemList?.find(isCurrent);
      const uri = banner && bannerImage(banner, inLanguage({ en: 'en', zt: 'zt' }));
      if (uri) preloadImages([{ uri: imageUrlFor(uri, { width, height }) }]);
    }, BANNER_DELAY);
    return () => clearTimeout(timer);
  }, [page, width, height]);
}

/** Shown until the code of the home page has loaded. Its header avoids a white flash after the start-up screen. */
export function HomeFallback() {
  const { top } = useSafeAreaInsets();
  useFirstBanner();
  return (
    <View style={styles.page}>
      <View style={[styles.header, { height: top + TALL_HEADER_HEIGHT }]} />
      <ActivityIndicator color={palette.brand} style={styles.sign} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  header: { backgroundColor: palette.brand },
  sign: { flex: 1 },
});
