import { useRoute, type RouteProp } from '@react-navigation/native';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { CardLinkingFailure } from './card-offer/CardLinkingFailure';
import { errorTextsOf } from './card-offer/errors';
import { isFromCheckout } from './card-offer/wayBack';

/** Shown when the card could not be linked, or no code could be sent. */
export default function VOPFailUnfilled() {
  const { title, content, buttonText, errorCode } = useRoute<RouteProp<RouteParams, 'VOPFailUnfilled'>>().params;
  const general = errorTextsOf('VOP_GENERAL_FAIL_MESSAGE');
  return (
    <CardLinkingFailure
      header={I18n.t('vop.failUnfilledTitle')}
      image={Images.noNetwork}
      title={title || general.title}
      text={content || general.content}
      label={buttonText || errorCode}
      onBack={() => NavigationService.popTo(isFromCheckout() ? 'VOPEnrolCard' : 'VOPPromotionDetail')}
    />
  );
}
