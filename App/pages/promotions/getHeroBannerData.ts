import { isCurrent } from '@/custom-module/home/heroBanners';
import { parseModules } from '@/utils/home/moduleConfig';

/** The large banners of a home page that are currently valid. */
export const getHeroBannerData = (configJson?: string) =>
  (parseModules(configJson) ?? [])
    .filter(({ id }) => id === 'heroBannerModule')
    .flatMap(({ config }) => (Array.isArray(config?.itemList) ? config.itemList.filter(isCurrent) : []));
