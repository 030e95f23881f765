import { useEffect } from 'react';
import { Platform } from 'react-native';
import { useSelector } from 'react-redux';
import { addressFor } from '@/components/kit/image/address';
import { useHeroBannerLayout } from '@/components/theme/DuoLayoutHooks';
import { inLanguage } from '@/i18n';
import { preloadImages } from '@/platform/images/preloadImages';
import type { RootState } from '@/store/reducers';
import { parseModules } from '@/utils/home/moduleConfig';
import { bannerPicture, isCurrent } from './heroBanners';

/** On a line that is quicker (ms), the page itself is there to ask for its banner. */
const SLOW = 100;

/**
 * Fetches the home page's first banner while the code that draws it is still on its way, in the size that it will have.
 * Phones have the code.
 */
export function FirstBanner() {
  const { cardWidth: width, cardHeight: height } = useHeroBannerLayout();
  const page = useSelector(({ customModuleStore }: RootState) => customModuleStore.homeConfig[0]?.configJson);
  useEffect(() => {
    if (Platform.OS !== 'web' || !page) return undefined;
    const timer = setTimeout(() => {
      const hero = parseModules(page)?.find(({ id }) => id === 'heroBannerModule');
      const banner = hero?.config?.itemList?.find(isCurrent);
      const uri = banner && bannerPicture(banner, inLanguage({ en: 'en', zt: 'zt' }));
      if (uri) preloadImages([{ uri: addressFor(uri, { width, height }) }]);
    }, SLOW);
    return () => clearTimeout(timer);
  }, [page, width, height]);
  return null;
}
