import { ThankYouPage } from '@/components/account/ThankYouPage';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';

/** Thank-you page after a membership renewal, which includes a new password. */
export default function AppRatingThankYou() {
  return (
    <ThankYouPage
      title={I18n.t('myAccount.thankyou')}
      image={Images.signUpMemberIcon}
      text={I18n.t('upgrade.upgradeThanks')}
      note={I18n.t('upgrade.useNewPwd')}
      buttonText={I18n.t('order.continueShopping')}
      onPress={() => NavigationService.popToHomeTab()}
    />
  );
}
