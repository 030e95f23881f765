import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ButtonGroup } from '@/components/kit/ButtonGroup';
import { formatMoney } from '@/components/kit/Money';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { RedemptionInfo } from '@/services/bank-offers/CitiPointApi';
import AppStore from '@/store/AppStore';
import CitiPointActions from '@/store/bank-offers/pointsSlice';
import type { RootState } from '@/store/reducers';
import { bankPageStyles } from './bankPageStyles';
import { TermsSentence } from './points/CitiTerms';
import { CitiVoucher, hasVoucherRewards, VoucherArray } from './points/CitiVoucher';
import { leavePointsPage } from './points/leaving';
import { PointSlider } from './points/PointSlider';
import { PointsPage } from './points/PointsPage';
import { loadRedeemablePoints, redeemBankPoints } from './points/redeemBankPoints';

const LabelledValue = ({ name, value }: { name: string; value: string | number }) => (
  <View style={styles.fact}>
    <Text style={styles.name}>{name}</Text>
    <Text style={textStyles.label}>{value}</Text>
  </View>
);

/** Lets the shopper choose how much of the order to pay with points. */
export default function PointRedeem() {
  const { params } = useRoute<RouteProp<RouteParams, 'PointRedeem'>>();
  const navigation = useAppNavigation();
  const info = useSelector(({ citiPoint }: RootState) => citiPoint.pointInfo);
  // An amount chosen for an earlier balance no longer counts.
  const [chosen, setChosen] = useState<{ info: RedemptionInfo; amount: number }>();
  const {
    minimumMoneyToRedeem: minAmount = 0,
    maximumMoneyToRedeem: maxAmount = 0,
    programConversionRate: rate,
  } = info;
  const amount = chosen?.info === info ? chosen.amount : minAmount;
  useEffect(() => {
    AppStore.dispatch(CitiPointActions.clearPointInfo());
    loadRedeemablePoints();
  }, []);
  const goBack = () => leavePointsPage(params);

  const isKnown = Object.keys(info).length > 0;
  const confirm = () => {
    if (!navigation.isFocused()) return;
    const { isExpressDelivery } = params;
    if (isKnown)
      redeemBankPoints(amount, (outcome) => navigation.replace('RedeemSuccess', { ...outcome, isExpressDelivery }));
    else loadRedeemablePoints();
  };
  return (
    <PointsPage title={I18n.t('citiPoint.pointRedeem_headerTitle')} onBack={goBack}>
      <ScrollView contentContainerStyle={bankPageStyles.content}>
        <ShadowCard style={bankPageStyles.card}>
          <Text role="heading" style={bankPageStyles.title}>
            {I18n.t('citiPoint.pointRedeem_title')}
          </Text>
          <View style={styles.facts}>
            <LabelledValue
              name={I18n.t('citiPoint.pointRedeem_pointRedemption')}
              value={rate ? Math.round(amount / rate) : 0}
            />
            {isKnown && (
              <LabelledValue
                name={I18n.t('citiPoint.pointRedeem_availablePoints')}
                value={info.availablePointBalance ?? 0}
              />
            )}
            <LabelledValue
              name={I18n.t('citiPoint.pointRedeem_transactionAmount')}
              value={formatMoney(amount, false, 2, false, 'HK')}
            />
          </View>
          {maxAmount > minAmount && (
            <PointSlider
              min={minAmount}
              max={maxAmount}
              value={amount}
              onChange={(next) => setChosen({ info, amount: next })}
            />
          )}
          <View style={styles.box}>
            <Text style={textStyles.subheading}>HK$</Text>
            <Text style={styles.amount}>{formatMoney(amount, true).replace('$', '')}</Text>
          </View>
        </ShadowCard>
        {isKnown && hasVoucherRewards() && <CitiVoucher voucher={VoucherArray[info.voucherAmount === 100 ? 0 : 1]} />}
        <TermsSentence name="pointRedeem" />
      </ScrollView>
      <ButtonGroup confirmTitle={I18n.t('citiPoint.pointRedeem_confirmBtn')} clickConfirm={confirm} />
    </PointsPage>
  );
}

const styles = StyleSheet.create({
  facts: { gap: 10 },
  fact: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  name: { ...textStyles.body, flexShrink: 1 },
  box: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'center',
    gap: 6,
    padding: 12,
    borderRadius: 8,
    backgroundColor: palette.brandTint,
  },
  amount: { ...textStyles.figure, color: palette.brand },
});
