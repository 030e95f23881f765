import { useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SummaryRow } from '@/components/cart/summary/SummaryRows';
import { ShopHeader } from '@/components/header/ShopHeader';
import { Card } from '@/components/kit/Card';
import { AdditionalOrderBanner } from '@/components/orders/AdditionalOrderBanner';
import { OrderStatus } from '@/components/orders/OrderStatus';
import { palette } from '@/components/theme';
import { ExpressPageContext } from '@/components/theme/useIsExpress';
import { centeredColumn } from '@/components/theme/windowLayout';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { Order } from '@/services/orders/records';
import { isExpressMode } from '@/utils/cart/modes';
import { expressOrderInBlueStyle } from '@/utils/cart/orders';
import { formatShopTime } from '@/utils/dates/clock';
import { formatPrice } from '@/utils/money';
import { OrderPlaceholder } from '../OrderPlaceholder';
import { DeliverySupply } from './DeliverySupply';
import { HistorySummary } from './HistorySummary';
import { OrderButtons } from './OrderButtons';
import { RefundDetail } from './RefundDetail';
import { useOrder } from './useOrder';
import { useSwitchToOrderShop } from './useSwitchToOrderShop';

function OrderInfo({ order }: { order: Order }) {
  const { displayCode = '', properStatus, created, amountToPay, paymentMode } = order;
  return (
    <Card
      title={I18n.t('order.number', { number: displayCode })}
      accessory={<OrderStatus status={properStatus} containerStyle={styles.status} />}
    >
      <View>
        {!!created && <SummaryRow label={I18n.t('order.placed')} value={formatShopTime(created, 'YYYY/MM/DD HH:mm')} />}
        <SummaryRow label={I18n.t('payment.paid')} value={formatPrice(amountToPay)} />
        {!!paymentMode?.name && <SummaryRow label={I18n.t('order.paymentMethod')} value={paymentMode.name} />}
      </View>
      <OrderButtons order={order} />
    </Card>
  );
}

/** The page of an order: its status, deliveries, returns and price. */
export default function OrderDetail() {
  const { params } = useRoute<RouteProp<RouteParams, 'OrderDetail'>>();
  const { orderNo, comeFrom = '', surveyBoOrderCode = '' } = params;
  const { order, problem, retry } = useOrder(orderNo);
  // Links contain only the order's number. If the usual list includes express orders, they open without switching to
  // the express shop.
  const isExpressDelivery =
    params.isExpressDelivery === true || (isExpressMode(order) && !FeatureFlags.enableCustomerFeedback());
  const isExpressLook = !expressOrderInBlueStyle(isExpressDelivery, comeFrom, surveyBoOrderCode);
  useSwitchToOrderShop(order, isExpressLook);

  const renderBody = () => {
    if (!order || problem) return <OrderPlaceholder problem={problem} retry={retry} />;
    return (
      <ScrollView contentContainerStyle={styles.content}>
        <OrderInfo order={order} />
        <AdditionalOrderBanner type="order_history" orderDetail={order} />
        <DeliverySupply order={order} />
        {order.returnRequests?.map((request) => (
          // A request for both a return and a refund is listed twice, with the same code.
          <RefundDetail key={`${request.trimmedCode} ${request.type}`} order={order} returnInfo={request} />
        ))}
        <HistorySummary order={order} />
      </ScrollView>
    );
  };
  return (
    <ExpressPageContext value={isExpressLook}>
      <View style={styles.page}>
        <ShopHeader title={I18n.t('order.detail')} />
        <View style={styles.body}>{renderBody()}</View>
      </View>
    </ExpressPageContext>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page },
  content: { ...centeredColumn, gap: 10, padding: 10 },
  status: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 12 },
});
