import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { HomeLoadingImage } from '@/components/kit/HomeLoadingImage';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { bankPageStyles } from './bankPageStyles';
import { CardLinkingPage } from './card-offer/CardLinkingPage';
import { requestCardLinkingCode } from './card-offer/requestCardLinkingCode';

/** Loading screen until the verification code has been sent. */
export default function VOPLinkCardLoading() {
  const navigation = useAppNavigation();
  const proceed = useEffectEvent(() => navigation.replace('VOPSMSVerification'));
  useEffect(() => requestCardLinkingCode({ page: 'VOPLinkCardLoading', onSent: () => proceed() }), []);
  return (
    <CardLinkingPage title={I18n.t('vop.loadingPageTitle')} onBack={() => NavigationService.popTo('VOPEnrolCard')}>
      <View role="progressbar" aria-label={I18n.t('vop.linkCardLoading')} style={styles.wait}>
        <HomeLoadingImage />
        <Text style={bankPageStyles.text}>{I18n.t('vop.linkCardLoading')}</Text>
      </View>
    </CardLinkingPage>
  );
}

const styles = StyleSheet.create({
  wait: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32 },
});
