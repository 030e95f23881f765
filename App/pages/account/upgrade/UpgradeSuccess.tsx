import { ThankYouPage } from '@/components/account/ThankYouPage';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import { TestIds } from '@/utils/testIds';

/** Thank-you page after a membership upgrade, or after a member card has been linked. */
export default function UpgradeSuccess() {
  return (
    <ThankYouPage
      testID={TestIds.btnUpgradesuccessIndexTouchableOpacity1}
      title={I18n.t('upgrade.upgradeSuccess')}
      image={Images.thankYouMemberIcon}
      text={I18n.t('upgrade.upgradeThanks')}
      note={I18n.t('upgrade.useNewPwd')}
      buttonText={I18n.t('order.continueShopping')}
      onPress={() => NavigationService.popToHomeTab()}
    />
  );
}
