import { useRoute, type RouteProp } from '@react-navigation/native';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { TestIds } from '@/utils/testIds';
import { CardLinkingFailure } from './card-offer/CardLinkingFailure';

/** Shown when the card network has rejected the card. Another one may work. */
export default function VOPEnrolFailed() {
  const { title, content, buttonText } = useRoute<RouteProp<RouteParams, 'VOPEnrolFailed'>>().params;
  return (
    <CardLinkingFailure
      header={I18n.t('vop.enrolFailedTitle')}
      image={Images.illustrationFailciti}
      title={title}
      text={content}
      label={buttonText}
      ids={{ button: TestIds.btnVoppromotionVopenrolfailedTouchableOpacity1 }}
      onBack={() => NavigationService.popTo('VOPEnrolCard')}
    />
  );
}
