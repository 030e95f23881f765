import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { OrderTotals } from '@/components/cart/summary/OrderSummary';
import { SummaryRow } from '@/components/cart/summary/SummaryRows';
import { Card } from '@/components/kit/Card';
import { discountsOf } from '@/components/orders/discounts';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { Order } from '@/services/orders/records';
import { getShortshipItemPrice } from '@/utils/cart/orders';

/** The price breakdown of an order. */
export function HistorySummary({ order }: { order: Order }) {
  // A selector, because it is known only some time after the start whether the member is staff.
  const staffDiscount = useSelector(() => discountsOf(order).staff);
  const missingAmount = getShortshipItemPrice(order);
  return (
    <Card title={I18n.t('orderSummary')}>
      <View>
        <OrderTotals
          cart={order}
          rows={
            !!missingAmount && (
              <View style={styles.missing}>
                <SummaryRow label={I18n.t('order.notBrought')} value={missingAmount} style={styles.red} />
              </View>
            )
          }
        >
          {!!staffDiscount && (
            <SummaryRow label={I18n.t('payment.staffDiscount')} value={staffDiscount.replace('HK', '')} />
          )}
        </OrderTotals>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  missing: { marginHorizontal: -6, paddingHorizontal: 6, borderRadius: 6, backgroundColor: palette.brandTint },
  red: { color: palette.alert },
});
