import { ScrollView, Text, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { UXCam } from '@/platform/sdk/uxcam';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { useHandedOverSecrets } from '@/utils/account/handOverSecrets';
import { pageStyles } from '../pageStyles';
import { BaseMessage } from './BaseMessage';
import { Terms } from './Terms';

/** An older account, as the server returns it. */
interface Found {
  titleCode?: string;
  contactAddress?: { firstName?: string; lastName?: string; mobilePhone?: string; email?: string };
  languagePreference?: { code?: string };
  cashleafCard?: string;
  password?: string;
}

/** Shows whose card is about to be linked. */
export default function UpgradeLinkAccount() {
  const { profile = {} } = useHandedOverSecrets('UpgradeLinkAccount');
  const { titleCode, contactAddress = {}, languagePreference, cashleafCard = '', password = '' } = profile as Found;
  const { firstName, lastName, mobilePhone, email } = contactAddress;
  return (
    <View ref={(view) => UXCam.occludeSensitiveView(view)} style={pageStyles.page}>
      <PrimaryHeader title={I18n.t('login.linkAccount')} extraComponent={<HeaderBackground />} />
      <ScrollView contentContainerStyle={pageStyles.content}>
        <View style={pageStyles.card}>
          <Text role="heading" style={textStyles.heading}>
            {I18n.t('login.upgradeLinkAccount')}
          </Text>
          <Text style={textStyles.body}>{I18n.t('login.upgradeLinkOldAccountContent')}</Text>
          <BaseMessage
            data={[
              { title: I18n.t('login.title'), value: titleCode },
              { title: I18n.t('login.linkAcc_firstName'), value: firstName },
              { title: I18n.t('login.linkAcc_lastName'), value: lastName },
              { title: I18n.t('login.linkAcc_mobile'), value: mobilePhone },
              { title: I18n.t('login.linkAcc_email'), value: email },
              { title: I18n.t('login.linkAcc_preferredLanguage'), value: languagePreference?.code },
            ]}
          />
        </View>
        <Terms
          start={I18n.t('login.linkOldAccountTip')}
          and={I18n.t('login.at')}
          end={I18n.t('login.statement')}
          privacy="larchmartPrivacyPolicy"
        />
      </ScrollView>
      <HalfRoundButton
        title={I18n.t('login.confirm')}
        onPress={() => AppStore.dispatch(BaseActions.zoduderiLinkUpCfCard({ memberCardCode: cashleafCard, password }))}
      />
    </View>
  );
}
