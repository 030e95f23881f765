import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { UXCam } from '@/platform/sdk/uxcam';
import type { FormDefinition } from '@/services/forms/records';
import { dispatchAsync } from '@/store/dispatchAsync';
import FormActions from '@/store/forms/slice';
import { submitFormStep } from '@/store/forms/submitFormStep';
import { handOverSecrets, useHandedOverSecrets } from '@/utils/account/handOverSecrets';
import { getCashleafFormIdByLoginResultType, LoginResultCodes } from '@/utils/account/LoginResultCodes';
import { alertFailure } from '../alertFailure';
import { pageStyles } from '../pageStyles';
import { useTemporaryCustomer } from './useTemporaryCustomer';

const { CF1_FORCE_UPGRADE_MEMBER_CARD: NEXT, CF1_FORCE_UPGRADE_VERIFY_EMAIL: ROUTE } = LoginResultCodes;

/** Asks the server whether a link from an e-mail is still valid. */
async function verify(token: string) {
  const form = await dispatchAsync<FormDefinition>((...done) =>
    FormActions.getForm(getCashleafFormIdByLoginResultType(ROUTE), ...done),
  );
  const { id = '', submit = '', requestMethod } = form;
  await submitFormStep(
    requestMethod,
    `${submit}?formId=${encodeURIComponent(id)}&token=${encodeURIComponent(token)}`,
    {},
  );
}

/** Tells a long-standing member that their membership has to be renewed, and handles the link for it. */
export default function CashleafUpgradeMemberEmailForm() {
  const { params } = useRoute<RouteProp<RouteParams, typeof ROUTE>>();
  const navigation = useAppNavigation();
  const handedOver = useHandedOverSecrets(ROUTE);
  const { profile } = useTemporaryCustomer(ROUTE);
  const upgradeToken = params?.upgradeToken;

  const handleToken = useEffectEvent((token: string) => {
    // Removed from the parameters, so that the token is verified only once.
    navigation.setParams({ upgradeToken: undefined });
    verify(token).then(() => {
      if (!navigation.isFocused()) return;
      handOverSecrets(NEXT, handedOver);
      navigation.navigate(NEXT, { ...params, upgradeToken: token });
    }, alertFailure);
  });
  useEffect(() => {
    if (upgradeToken) handleToken(upgradeToken);
  }, [upgradeToken]);

  return (
    <View style={pageStyles.page}>
      <PrimaryHeader
        title={I18n.t('upgradeCF.upgradeTitle')}
        backIconType="close"
        extraComponent={<HeaderBackground type="lmtLightBlue" />}
      />
      <ScrollView contentContainerStyle={pageStyles.content}>
        <View style={[pageStyles.card, styles.card]}>
          <Text style={textStyles.bodyLarge}>{I18n.t('upgradeCF.desc1')}</Text>
          <Text ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.email}>
            {/* The e-mail address is known after a login, but not after "Forgot password". */}
            {profile.defaultAddress?.email || I18n.t('upgradeCF.yourEmail')}
          </Text>
          <Text style={textStyles.bodyLarge}>{I18n.t('upgradeCF.desc2')}</Text>
          <Text style={textStyles.body}>{I18n.t('upgradeCF.benefit1')}</Text>
          <Text style={textStyles.body}>{I18n.t('upgradeCF.benefit2')}</Text>
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  email: { ...textStyles.subheading, color: palette.brand },
});
