import { useEffect, useMemo } from 'react';
import { Platform } from 'react-native';
import { useSelector } from 'react-redux';
import { addressFor } from '@/components/kit/image/address';
import { useHeroBannerLayout } from '@/components/theme/DuoLayoutHooks';
import { inLanguage } from '@/i18n';
import { preloadImages } from '@/platform/images/preloadImages';
import type { RootState } from '@/store/reducers';
import { parseModules } from '@/utils/home/moduleConfig';
import { bannerPicture, isCurrent } from './heroBanners';

/**
 * Fetches the home page's first banner while the code that draws it is on its way, in the size that it will have. On a slow
 * line it would come seconds later otherwise. Phones have the code.
 */
export function FirstBanner() {
  const { cardWidth: width, cardHeight: height } = useHeroBannerLayout();
  const page = useSelector(({ customModuleStore }: RootState) => customModuleStore.homeConfig[0]?.configJson);
  const banner = useMemo(() => {
    const hero = parseModules(page)?.find(({ id }) => id === 'heroBannerModule');
    return hero?.config?.itemList?.find(isCurrent);
  }, [page]);
  const uri = banner && bannerPicture(banner, inLanguage({ en: 'en', zt: 'zt' }));
  useEffect(() => {
    if (uri && Platform.OS === 'web') preloadImages([{ uri: addressFor(uri, { width, height }) }]);
  }, [uri, width, height]);
  return null;
}
