import { Notice } from '@/components/kit/Notice';
import { Awaited } from '@/components/orders/Awaited';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';

interface Props {
  /** An unknown order may be another member's. */
  problem?: 'failed' | 'unknown';
  retry: () => void;
}

/** Stands for an order that is on its way, did not come, or is not to be found. */
export const AwaitedOrder = ({ problem, retry }: Props) =>
  problem === 'unknown' ? (
    <Notice
      picture={Images.cartEmptyPlaceholder}
      title={I18n.t('order.unknown')}
      text={I18n.t('order.unknownText')}
      label={I18n.t('payment.goOnShopping')}
      onPress={NavigationService.popToHomeTab}
    />
  ) : (
    <Awaited hasFailed={problem === 'failed'} retry={retry} />
  );
