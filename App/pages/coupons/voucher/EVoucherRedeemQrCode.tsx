import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import { QrCode } from '@/components/account/QrCode';
import { ExpiryDate } from '@/components/coupons/Ticket';
import { Amount } from '@/components/coupons/VoucherItem';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n, isEnglish } from '@/i18n';
import { Images } from '@/images';
import type { VoucherInfo } from '@/services/coupons/records';
import { TestIds, testID } from '@/utils/testIds';
import type { useRedemptionCode } from './useRedemptionCode';

/** Highlights the remaining seconds. Only the Chinese sentence continues after them. */
function CountDown({ seconds }: { seconds: number }) {
  const second = I18n.t('evoucher.qrcodeSecond');
  const [gap, placeholder] = isEnglish() ? [' ', '{R1}'] : ['', `{R1}${second}`];
  const [before, after = ''] = I18n.t('evoucher.qrcodeCountDown').split(placeholder);
  return (
    <Text style={styles.countDown}>
      {before}
      <Text style={styles.seconds}>{`${seconds}${gap}${second}`}</Text>
      {!isEnglish() && after}
    </Text>
  );
}

interface Props {
  bsTitle: string;
  item: VoucherInfo;
  code: ReturnType<typeof useRedemptionCode>;
}

/** An e-voucher's QR code for the till of a store. */
export function EVoucherRedeemQrCode({ bsTitle, item, code }: Props) {
  const { isOver, isLoading, hasFailed } = code;
  const isVeiled = isOver || !code.code;
  const tip = hasFailed
    ? 'evoucher.qrcodeFailed'
    : isVeiled && !isLoading
      ? 'evoucher.qrcodeRefreshMsg'
      : 'evoucher.qrcodeTipsMsg';
  return (
    <ScrollView style={styles.sheet} contentContainerStyle={styles.content}>
      <Text role="heading" style={styles.title}>
        {bsTitle}
      </Text>
      <View style={styles.card}>
        <View style={styles.code}>
          {!isVeiled && <QrCode value={code.code ?? ''} size={SIZE} label={I18n.t('evoucher.qrcodePhysicalStore')} />}
          {/* Scanners can read a code through an overlay, so an expired one is removed. */}
          {isVeiled && (
            <View style={styles.veil}>
              {isLoading ? (
                <ActivityIndicator color={palette.brand} />
              ) : (
                <Touchable
                  {...testID(TestIds.btnVipEvoucherredeemqrcodePressable1)}
                  accessibilityLabel={I18n.t('evoucher.qrcodeRefresh')}
                  onPress={code.refresh}
                  style={styles.refresh}
                >
                  <Image source={Images.qrCode_refreshBtn} style={styles.refreshIcon} />
                </Touchable>
              )}
            </View>
          )}
        </View>
        <View style={styles.line}>{!isVeiled && <CountDown seconds={code.secondsLeft} />}</View>
        <View style={styles.tip}>
          {tip === 'evoucher.qrcodeTipsMsg' && (
            <Image source={Images.qrCode2} color={palette.brand} style={styles.hint} />
          )}
          <Text aria-live="polite" style={styles.tipText}>
            {I18n.t(tip)}
          </Text>
        </View>
        <View style={styles.voucher}>
          <Image source={Images.larchmartIcon} resizeMode="contain" style={styles.icon} />
          <View style={styles.about}>
            <Text style={styles.name}>{item.name || I18n.t('myAccount.EVoucher')}</Text>
            <Amount voucher={item} style={styles.amount} />
          </View>
        </View>
        <ExpiryDate voucher={item} />
      </View>
      <Text style={styles.number}>{I18n.t('evoucher.qrcodeVoucherNo').replace('{R1}', item.voucherCode ?? '')}</Text>
    </ScrollView>
  );
}

const SIZE = 220;
const styles = StyleSheet.create({
  sheet: { flex: 1 },
  content: { gap: 16, paddingHorizontal: 16, paddingBottom: 40 },
  title: { ...textStyles.heading, marginTop: 4, textAlign: 'center' },
  card: { gap: 16, padding: 16, borderWidth: 1, borderRadius: 12, borderColor: palette.line },
  code: { alignSelf: 'center', width: SIZE, height: SIZE },
  veil: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 12, backgroundColor: palette.fill },
  refresh: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    backgroundColor: palette.brand,
  },
  refreshIcon: { width: 32, height: 32 },
  line: { minHeight: 16 },
  countDown: { ...textStyles.brightTag, textAlign: 'center', color: palette.quietText },
  seconds: { color: palette.brand },
  tip: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 12,
    backgroundColor: palette.brandTint,
  },
  hint: { width: 28, height: 28 },
  tipText: { ...textStyles.body, flexShrink: 1, textAlign: 'center' },
  voucher: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  icon: { width: 56, height: 56 },
  about: { flex: 1, gap: 4 },
  name: textStyles.subheading,
  amount: { color: palette.brand },
  number: { ...textStyles.caption, textAlign: 'center' },
});
