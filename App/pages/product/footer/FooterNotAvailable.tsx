import { useSelector } from 'react-redux';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useToastAlarm } from '@/components/wishlist/alarmToasts';
import { I18n } from '@/i18n';
import type { RootState } from '@/store/reducers';
import type { FooterProps } from './FooterBar';
import { FooterGreyWording } from './FooterGreyWording';

/** Footer of a product that is not available for pick-up. */
export function FooterNotAvailable(props: FooterProps) {
  useToastAlarm(
    useSelector(({ vip }: RootState) => vip.showToastTime),
    useAppNavigation(),
  );
  return <FooterGreyWording {...props} text={I18n.t('goodsDetail.notAvailable')} />;
}
