import { StyleSheet, Text, View } from 'react-native';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { MemberPointTransactions } from '@/services/account/records';
import { dateFormat } from '@/utils/dates/dateFormat';
import { formatPrice } from '@/utils/money';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  data?: MemberPointTransactions['entries'];
  tier: 'basic' | 'vip' | 'diamond';
}

const EarnedPoints = ({ title, points, id }: { title: string; points: number; id: string }) => (
  <View style={styles.earned}>
    <Text style={styles.caption}>{title}</Text>
    <Text {...testID(id)} style={styles.points}>
      {points}
    </Text>
  </View>
);

const LabelledValue = ({ title, value, id }: { title: string; value?: string | number; id: string }) => (
  <View style={styles.fact}>
    <Text style={styles.caption}>{title}</Text>
    <Text {...testID(id)} style={styles.value}>
      {value}
    </Text>
  </View>
);

/** Purchases with the member card, and the points that they earned or used. */
export const PointTransaction = ({ data = [], tier }: Props) =>
  data.map((transaction, index) => {
    const {
      transactionDate,
      basePoint = 0,
      extraPoint = 0,
      retailer,
      storeName,
      paymentAmount,
      redeemPoint,
    } = transaction;
    return (
      <View key={`pointDetail-${index}`} style={styles.card}>
        <View
          {...testID(TestIds.viewPointInfo)}
          style={[styles.head, { backgroundColor: featureColors.memberCard[tier].tint }]}
        >
          <Text {...testID(TestIds.txtTradeDate)} style={styles.date}>
            {I18n.t('pointDetail.tradeDate')}: {transactionDate && dateFormat(transactionDate, 'DD/MM/yyyy')}
          </Text>
          <View style={styles.sums}>
            <EarnedPoints title={I18n.t('pointDetail.basicPoints')} points={basePoint} id={TestIds.txtBasicPoint} />
            <EarnedPoints title={I18n.t('pointDetail.extraPoints')} points={extraPoint} id={TestIds.txtExtraPoint} />
          </View>
        </View>
        <View {...testID(TestIds.viewTransactionInfo)} style={styles.facts}>
          <LabelledValue
            title={I18n.t('pointDetail.retailer')}
            value={retailer && I18n.textOf(retailer)}
            id={TestIds.txtInfoItem}
          />
          <LabelledValue title={I18n.t('pointDetail.storeDescription')} value={storeName} id={TestIds.txtStoreName} />
          <LabelledValue
            title={I18n.t('pointDetail.price')}
            value={formatPrice(paymentAmount) || '$0.00'}
            id={TestIds.txtPrice}
          />
          <LabelledValue title={I18n.t('pointDetail.pointsRedeemed')} value={redeemPoint} id={TestIds.txtRedeemPoint} />
        </View>
      </View>
    );
  });

const styles = StyleSheet.create({
  card: { borderRadius: 12, overflow: 'hidden', backgroundColor: palette.card },
  // With large font sizes, the points go below the date.
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 16,
    paddingVertical: 10,
    paddingHorizontal: 16,
  },
  date: { ...textStyles.label, flex: 1, minWidth: '50%' },
  sums: { flexDirection: 'row', gap: 16 },
  earned: { alignItems: 'center' },
  points: textStyles.subheading,
  facts: { gap: 8, padding: 16 },
  fact: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 16 },
  caption: textStyles.caption,
  value: { ...textStyles.body, flexShrink: 1, textAlign: 'right' },
});
