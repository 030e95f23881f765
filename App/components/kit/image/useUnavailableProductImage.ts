import { inLanguage } from '@/i18n';
import { Images } from '@/images';

/** Stands for a picture that the shop does not have; it has words in it. */
export const useUnavailableProductImage = () =>
  inLanguage({ en: Images.unavailableProductImageEN, zt: Images.unavailableProductImageZT });
