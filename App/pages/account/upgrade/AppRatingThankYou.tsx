import { ThankYouPage } from '@/components/account/ThankYouPage';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';

/** Thanks a member who has renewed their membership, and has a new password with it. */
export default function AppRatingThankYou() {
  return (
    <ThankYouPage
      title={I18n.t('myAccount.thankyou')}
      picture={Images.signUpMemberIcon}
      text={I18n.t('upgrade.upgradeThanks')}
      note={I18n.t('upgrade.useNewPwd')}
      buttonText={I18n.t('order.continueShopping')}
      onPress={() => NavigationService.popToHomeTab()}
    />
  );
}
