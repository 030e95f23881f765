import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { RoundButton } from '@/components/kit/RoundButton';
import { font } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';

/** Stands where a product would that the shop does not have, or has no more. */
export const UnknownProduct = ({ leave }: { leave: () => void }) => (
  <View style={styles.notice}>
    <Image source={Images.unavailableProductImageEN} style={styles.picture} />
    <Text role="heading" style={styles.title}>
      {I18n.t('goodsDetail.offlineProductAlertTitle')}
    </Text>
    <Text style={styles.text}>{I18n.t('goodsDetail.offlineProductAlertMessage')}</Text>
    <RoundButton onPress={leave} style={styles.button}>
      <Text style={styles.label}>{I18n.t('goodsDetail.offlineProductGoBack')}</Text>
    </RoundButton>
  </View>
);

const styles = StyleSheet.create({
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, backgroundColor: 'white' },
  picture: { width: 120, height: 120 },
  title: {
    ...font('Roboto-Medium'),
    marginTop: 20,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
    color: '#3E3E3E',
  },
  text: {
    ...font('Roboto-Regular'),
    marginTop: 6,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: '#737373',
  },
  button: { marginTop: 20, paddingHorizontal: 32 },
  label: { ...font('Roboto-Medium'), fontSize: 16, color: 'white' },
});
