import { ThankYouPage } from '@/components/account/ThankYouPage';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { I18n } from '@/i18n';
import { Images } from '@/images';

/** Thank-you page after a message to the shop. Its button leads back to where the form was opened. */
export default function ContactUsThankyou() {
  const { goBack } = useAppNavigation();
  return (
    <ThankYouPage
      title={I18n.t('myAccount.thankyouTitle')}
      image={Images.thankYouReviewIcon}
      text={I18n.t('myAccount.thankyouDesc')}
      buttonText={I18n.t('myAccount.thankyouButton')}
      onPress={() => goBack()}
    />
  );
}
