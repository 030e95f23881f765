import { useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { ButtonGroup } from '@/components/kit/ButtonGroup';
import { Image } from '@/components/kit/image';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import { bankPageStyles } from './bankPageStyles';
import { BrandBar } from './points/BrandBar';
import { CitiVoucher, hasVoucherRewards, VoucherArray } from './points/CitiVoucher';
import { returnToThankYouPage } from './points/leaving';
import { useLeaveFlowOnBack } from './useLeaveFlowOnBack';

type Params = RouteParams['RedeemSuccess'];

/** Minimum amount for the smaller e-voucher. */
const SMALL_VOUCHER_AMOUNT = 100;
/** Minimum amount for the larger e-voucher. */
const LARGE_VOUCHER_AMOUNT = 300;

/** The points used, the amount paid with them, and the card that it is refunded to. */
function RedemptionResult({ redeemedPoint, transactionAmount, maskedCardNumber = '****1234' }: Params) {
  const values = new Map([
    ['{R1}', { text: redeemedPoint ?? 'xxxx', style: styles.figure }],
    ['{R2}', { text: transactionAmount ?? 'xxx', style: styles.figure }],
    ['{R3}', { text: maskedCardNumber, style: styles.card }],
  ]);
  return (
    <Text style={styles.sentence}>
      {I18n.t('citiPoint.redeemSuccess_subTitle')
        .split(/(\{R\d\}|HK\$|積分|Points)/)
        .map((part, index) => {
          // `split` puts the captured separators at odd indexes.
          const { text, style } = values.get(part) ?? { text: part, style: index % 2 ? styles.figure : undefined };
          return (
            <Text key={index} style={style}>
              {text}
            </Text>
          );
        })}
    </Text>
  );
}

/** Confirms how much was paid with points. */
export default function RedeemSuccess() {
  const { params } = useRoute<RouteProp<RouteParams, 'RedeemSuccess'>>();
  const { isExpressDelivery, pwpFulfilled, personalQuota = 0, allQuota, transactionAmount = 0 } = params;
  const wereVouchersLeft = personalQuota > 0 && allQuota;
  const voucher = VoucherArray[transactionAmount >= LARGE_VOUCHER_AMOUNT ? 1 : 0];
  const proceed = () =>
    returnToThankYouPage({
      cameFrom: 'redeemSuccess',
      citiEVoucher: pwpFulfilled && wereVouchersLeft,
      isExpressDelivery,
    });
  useLeaveFlowOnBack(proceed);
  return (
    <View style={bankPageStyles.page}>
      <PrimaryHeader theme="light" hideStatusBar hiddenBackIcon hiddenRightIcon />
      <ScrollView contentContainerStyle={bankPageStyles.content}>
        <BrandBar />
        <Image source={Images.redeemSuccess} style={bankPageStyles.picture} />
        <Text role="heading" style={bankPageStyles.title}>
          {I18n.t('citiPoint.redeemSuccess_title')}
        </Text>
        <RedemptionResult {...params} />
        {hasVoucherRewards() && wereVouchersLeft && transactionAmount >= SMALL_VOUCHER_AMOUNT && (
          <CitiVoucher voucher={voucher} redeemSuccess />
        )}
      </ScrollView>
      <ButtonGroup confirmTitle={I18n.t('citiPoint.common_continueShoppingBtn')} clickConfirm={proceed} />
    </View>
  );
}

const styles = StyleSheet.create({
  sentence: { ...textStyles.bodyLarge, textAlign: 'center' },
  figure: { color: palette.brand },
  card: font('Roboto-Bold'),
});
