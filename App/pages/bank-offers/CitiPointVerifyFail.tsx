import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { ButtonGroup } from '@/components/kit/ButtonGroup';
import { Image } from '@/components/kit/image';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { bankPageStyles, smallPrintStyle } from './bankPageStyles';
import { BrandBar } from './points/BrandBar';

/** Shown when the bank accepts no more verification codes for this order. */
export default function CitiPointVerifyFail() {
  const proceed = () => {
    AppStore.dispatch(CartActions.payDoneAndLeave('Explore'));
    NavigationService.popToHomeTab();
  };
  return (
    <View style={bankPageStyles.page}>
      <PrimaryHeader theme="light" title={I18n.t('citiPoint.common_checkoutTitle')} />
      <ScrollView contentContainerStyle={bankPageStyles.content}>
        <BrandBar />
        <Image source={Images.onetimepwfailed} style={bankPageStyles.picture} />
        <Text role="heading" style={bankPageStyles.title}>
          {I18n.t('citiPoint.verifyFail_title')}
        </Text>
        <Text style={styles.text}>{I18n.t('citiPoint.verifyFail_content')}</Text>
        <View style={styles.room} />
        <Text style={smallPrintStyle}>{I18n.t('citiPoint.common_supplement2')}</Text>
      </ScrollView>
      <ButtonGroup confirmTitle={I18n.t('citiPoint.common_continueShoppingBtn')} clickConfirm={proceed} />
    </View>
  );
}

const styles = StyleSheet.create({ text: { ...textStyles.caption, textAlign: 'center' }, room: { flexGrow: 1 } });
