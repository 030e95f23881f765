import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { HowToImage } from '@/components/coupons/HowToImage';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { TestIds, testID } from '@/utils/testIds';

function AtTheTill() {
  const button = I18n.t('evoucher.qrcodePhysicalStore');
  const [before, after] = I18n.t('evoucher.qrcodeHowToUseDesc').split('{{R1}}');
  return (
    <View>
      <Text style={styles.place}>{I18n.t('evoucher.physicalStoreTitle')}</Text>
      <Text style={styles.text}>
        {before}
        <Text style={styles.button}>{button}</Text>
        {after}
      </Text>
    </View>
  );
}

/** Explains how to use a coupon or e-voucher, online and in a store. */
export function HowToUse({ isVoucher, isForStores }: { isVoucher: boolean; isForStores: boolean }) {
  const coupon = MessageCatalog.getMessage('ECOUPON_HOW_TO_USE_IMAGE');
  const voucher = MessageCatalog.getMessage('EVOUCHER_HOW_TO_USE_IMAGE');
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <Text {...testID(TestIds.ecouponEvoucherTextHowToUse)} role="heading" style={styles.title}>
        {I18n.t('ecouponevoucher.howToUse')}
      </Text>
      {!!coupon && !!voucher && (
        <>
          {isForStores && <Text style={styles.place}>{I18n.t('evoucher.qrcodeOnlineStore')}</Text>}
          <HowToImage address={isVoucher ? voucher : coupon} />
          {isForStores && <AtTheTill />}
        </>
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { gap: 16, paddingHorizontal: 16, paddingBottom: 40 },
  title: { ...textStyles.heading, marginTop: 4, textAlign: 'center' },
  place: { ...textStyles.subheading, marginBottom: 4, color: palette.brand },
  text: textStyles.body,
  button: font('Roboto-Bold'),
});
