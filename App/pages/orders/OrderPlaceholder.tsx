import { Notice } from '@/components/kit/Notice';
import { OrderLoadStatus } from '@/components/orders/OrderLoadStatus';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';

interface Props {
  /** `unknown`: there is no such order, or it is another member's. */
  problem?: 'failed' | 'unknown' | 'unratable';
  retry: () => void;
}

/** Shown while an order is loading, could not be loaded, was not found, or has nothing to rate. */
export const OrderPlaceholder = ({ problem, retry }: Props) =>
  problem === 'unknown' || problem === 'unratable' ? (
    <Notice
      image={Images.cartEmptyPlaceholder}
      title={I18n.t(`order.${problem}`)}
      text={I18n.t(`order.${problem}Text`)}
      label={I18n.t('payment.goOnShopping')}
      onPress={NavigationService.popToHomeTab}
    />
  ) : (
    <OrderLoadStatus hasFailed={problem === 'failed'} retry={retry} />
  );
