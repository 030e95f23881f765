import { useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { UXCam } from '@/platform/sdk/uxcam';
import { pageStyles } from '../pageStyles';

const TEXTS = {
  'cf1.0': ['upgrade.upgradeExperience', 'upgrade.enjoyOffer'],
  password: ['upgrade.checkSetPassword', 'upgrade.sendingEmail'],
} as const;

/** Shows which e-mail address a link has been sent to. */
export default function CheckEmail() {
  const { params: { email = '', type = 'cf1.0' } = {} } = useRoute<RouteProp<RouteParams, 'CheckEmail'>>();
  const [title, text] = TEXTS[type === 'cf1.0' ? type : 'password'];
  return (
    <View style={pageStyles.page}>
      <PrimaryHeader title={I18n.t('upgrade.checkEmail')} extraComponent={<HeaderBackground type="lmtLightBlue" />} />
      <ScrollView contentContainerStyle={pageStyles.content}>
        <View ref={(view) => UXCam.occludeSensitiveView(view)} style={[pageStyles.card, styles.card]}>
          <Text role="heading" style={textStyles.heading}>
            {I18n.t(title, { email })}
          </Text>
          <Text style={textStyles.bodyLarge}>{I18n.t(text, { email })}</Text>
        </View>
      </ScrollView>
      <HalfRoundButton title={I18n.t('myAccount.goBacktoHome')} onPress={() => NavigationService.popToHomeTab()} />
    </View>
  );
}

const styles = StyleSheet.create({ card: { gap: 12 } });
