import { StatusBar, StyleSheet, Text, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HomeLoadingImage } from '@/components/kit/HomeLoadingImage';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';

/** Shown instead of the payment page while the shopper pays in another app. Its header has no buttons. */
export function PayLoading({ paymentName = '' }: { paymentName?: string }) {
  const isLight = useIsExpress();
  return (
    <View style={styles.page}>
      <HeaderBackground type={isLight ? 'express' : 'lmtBlue'} />
      <PrimaryHeader
        title={I18n.t('checkout$.payLoadingTitle')}
        theme={isLight ? 'light' : 'dark'}
        hiddenBackIcon
        hiddenRightIcon
      />
      <StatusBar translucent barStyle="dark-content" />
      <View style={styles.card}>
        {!!paymentName && (
          <Text style={styles.text}>{I18n.t('payment.checkoutLoading').replaceAll('{R1}', () => paymentName)}</Text>
        )}
        <HomeLoadingImage />
        <Text style={styles.text}>{I18n.t('loading')}...</Text>
        <Text style={styles.hint}>{I18n.t('payment.noResponse')}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  card: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 20,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: palette.card,
  },
  text: { ...textStyles.bodyLarge, textAlign: 'center' },
  hint: { ...textStyles.caption, textAlign: 'center' },
});
