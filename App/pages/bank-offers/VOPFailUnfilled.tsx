import { useRoute, type RouteProp } from '@react-navigation/native';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import { Failure } from './card-offer/Failure';
import { textsOf } from './card-offer/errors';
import { isFromCheckout } from './card-offer/wayBack';

/** The card could not be linked, or no code could be sent. */
export default function VOPFailUnfilled() {
  const { title, content, buttonText, errorCode } = useRoute<RouteProp<RouteParams, 'VOPFailUnfilled'>>().params;
  const general = textsOf('VOP_GENERAL_FAIL_MESSAGE');
  return (
    <Failure
      header={I18n.t('vop.failUnfilledTitle')}
      picture={Images.noNetwork}
      title={title || general.title}
      text={content || general.content}
      label={buttonText || errorCode}
      leave={() => NavigationService.popTo(isFromCheckout() ? 'VOPEnrolCard' : 'VOPPromotionDetail')}
    />
  );
}
