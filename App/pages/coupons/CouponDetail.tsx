import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { CouponDetailBackground, useTicketSize, VoucherDetailBackground } from '@/components/coupons/VoucherBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Image } from '@/components/kit/image';
import { DashLine } from '@/components/kit/Lines';
import { Touchable } from '@/components/kit/Touchable';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import type { VoucherInfo } from '@/services/coupons/records';
import { getRemainingUntil } from '@/utils/coupons/validity';
import { dateFormat } from '@/utils/dates/dateFormat';
import { TestIds, testID } from '@/utils/testIds';
import { useMemberGuard } from './useMemberGuard';
import useSetUXCamScreenTag from './useSetUXCamScreenTag';

const Rule = () => <DashLine len={40} backgroundColor={featureColors.lines.rule} warpStyles={styles.rule} />;

const Terms = ({ terms }: Pick<VoucherInfo, 'terms'>) => (
  <View style={styles.terms}>
    <Text role="heading" style={styles.termsTitle}>
      {I18n.t('coupon.termsCondition')}
    </Text>
    <ScrollView style={styles.termsBox}>
      <Text style={styles.termsText}>{terms}</Text>
    </ScrollView>
  </View>
);

const SHEET = 483;

/** Details of one of the member's coupons or e-vouchers. */
export default function CouponDetail() {
  const { data } = useRoute<RouteProp<RouteParams, 'CouponDetail'>>().params;
  const { type, onlineExclusive, value, name, endDate, description, terms } = data;
  const isVoucher = type === 'VOUCHER';
  const amount = isVoucher && value !== undefined ? `$${value}` : undefined;
  const [hasTerms, setHasTerms] = useState(false);
  useSetUXCamScreenTag(type, hasTerms);
  const size = useTicketSize(563);
  const kind = I18n.t(isVoucher ? 'vip.eVoucher' : 'vip.eCoupon');
  const expiryText = `${I18n.t('coupon.expiredDate')}: ${endDate ? dateFormat(endDate) : ''}`;
  const remainingTime = getRemainingUntil(endDate);
  const closeTerms = () => setHasTerms(false);
  if (!useMemberGuard()) return null;
  return (
    <View style={styles.page}>
      <PrimaryHeader theme="light" title={kind} />
      <ScrollView contentContainerStyle={styles.column}>
        <View style={{ width: size.width, minHeight: size.height }}>
          {isVoucher ? (
            <VoucherDetailBackground style={[styles.behind, size]} />
          ) : (
            <CouponDetailBackground style={styles.behind} />
          )}
          <View style={styles.top}>
            {onlineExclusive && (
              <Text style={[styles.online, isVoucher && styles.onlineVoucher]}>{I18n.t('vip.OnlineExclusive')}</Text>
            )}
            <Image
              source={isVoucher ? Images.larchmartStrokeLogo : Images.larchmartLogo}
              resizeMode="contain"
              style={styles.logo}
            />
          </View>
          <ScrollView nestedScrollEnabled style={styles.main}>
            <Text style={styles.kind}>{kind}</Text>
            <Text role="heading" aria-level={2} style={amount ? styles.amount : styles.name}>
              {amount ?? name}
            </Text>
            {isVoucher && <Text style={styles.voucherUntil}>{expiryText}</Text>}
          </ScrollView>
          {!isVoucher && (
            <View style={styles.ends}>
              <Text style={styles.text}>{expiryText}</Text>
              {!!remainingTime && <Text style={styles.left}>{remainingTime}</Text>}
            </View>
          )}
          <Rule />
          <ScrollView nestedScrollEnabled style={styles.description}>
            <Text style={styles.text}>{description}</Text>
          </ScrollView>
          <Rule />
          <Touchable
            {...testID(
              isVoucher ? TestIds.btnVipEcoupondetailTouchableOpacity1 : TestIds.btnVipEcoupondetailTouchableOpacity2,
            )}
            onPress={() => setHasTerms(true)}
            style={styles.termsRow}
          >
            <Text style={styles.text}>{I18n.t('coupon.termsCondition')}</Text>
            {!!terms && <Image source={Images.arrowRightWhite} style={styles.arrow} />}
          </Touchable>
        </View>
      </ScrollView>
      <ConfirmActionSheet
        show={hasTerms}
        buttonType="none"
        customHeight={SHEET}
        maskOpacity={0.55}
        backgroundOnPress={closeTerms}
        setShow={closeTerms}
      >
        <Terms terms={terms} />
      </ConfirmActionSheet>
    </View>
  );
}

const white = { color: palette.onDark };
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: featureColors.stepper.grey },
  column: { alignItems: 'center', paddingVertical: 10 },
  behind: { position: 'absolute' },
  top: { flexDirection: 'row', alignItems: 'center', marginTop: 20, marginBottom: 10 },
  online: {
    ...textStyles.badge,
    marginLeft: 10,
    paddingHorizontal: 10,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: palette.card,
    color: palette.offer,
  },
  onlineVoucher: { color: palette.brand },
  logo: { width: 145, height: 30, marginLeft: 'auto', marginRight: -20 },
  main: { height: 200, flexGrow: 0, paddingHorizontal: 20 },
  kind: { ...textStyles.bodyLarge, ...white },
  name: { ...textStyles.figure, ...white, marginTop: 20 },
  amount: { ...textStyles.rank, ...white, marginVertical: 20 },
  voucherUntil: { ...textStyles.body, color: palette.line },
  ends: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 5,
    paddingLeft: 20,
    paddingRight: 16,
  },
  text: { ...textStyles.body, ...white },
  left: {
    ...textStyles.tag,
    paddingHorizontal: 10,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: palette.card,
    color: palette.alert,
  },
  rule: { marginTop: 20, marginBottom: 10, marginHorizontal: 10 },
  description: { height: 100, flexGrow: 0, paddingHorizontal: 20 },
  termsRow: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44, paddingHorizontal: 20 },
  arrow: { width: 14, height: 14 },
  terms: { gap: 10, paddingTop: 8, paddingHorizontal: 16 },
  termsTitle: textStyles.heading,
  termsBox: { height: 220 },
  termsText: { ...textStyles.body, color: palette.quietText },
});
