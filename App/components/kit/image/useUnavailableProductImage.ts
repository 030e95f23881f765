import { inLanguage } from '@/i18n';
import { Images } from '@/images';

/** The placeholder for a missing product image. It contains text, so there is one for each language. */
export const useUnavailableProductImage = () =>
  inLanguage({ en: Images.unavailableProductImageEN, zt: Images.unavailableProductImageZT });
