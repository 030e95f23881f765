import { useSelector } from 'react-redux';
import { LANG } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';

/** Stands for a picture that the shop does not have; it has words in it. */
export const useUnavailableProductImage = () =>
  useSelector(({ base }: RootState) => base.session?.lang) === LANG.zt
    ? Images.unavailableProductImageZT
    : Images.unavailableProductImageEN;
