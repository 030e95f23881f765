import { StyleSheet } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import { Thanks } from './Thanks';

/** Thanks a member whose account and loyalty card now belong together. */
export default function AppRatingThankYou() {
  return (
    <Thanks
      header={<PrimaryHeader title={I18n.t('myAccount.thankyou')} hiddenBackIcon hiddenRightIcon />}
      picture={Images.signUpMemberIcon}
      pictureStyle={styles.picture}
      title={I18n.t('upgrade.upgradeThanks')}
      text={I18n.t('upgrade.useNewPwd')}
      label={I18n.t('order.continueShopping')}
      onPress={() => NavigationService.popToHomeTab()}
    />
  );
}

const styles = StyleSheet.create({ picture: { width: 167, height: 107 } });
