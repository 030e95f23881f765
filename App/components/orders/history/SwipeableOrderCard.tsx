import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { SummaryRow } from '@/components/cart/summary/SummaryRows';
import { Image } from '@/components/kit/image';
import { formatMoney } from '@/components/kit/Money';
import { SwipeRow } from '@/components/kit/SwipeRow';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { expressArrivalText } from '@/components/orders/arrival';
import { OrderStatus } from '@/components/orders/OrderStatus';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Order } from '@/services/orders/records';
import type { RootState } from '@/store/reducers';
import { formatShopTime } from '@/utils/dates/clock';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';
import { TestIds, testID } from '@/utils/testIds';
import { OrderHistorySwipeBtnList } from './OrderHistorySwipeBtnList';
import { thumbnailsOf, Thumbnails } from './Thumbnails';

const isCollected = ({ deliveryType = '' }: Order) => deliveryType.startsWith('PICKUP_');

/** A short text for the delivery method. */
function deliveryTextOf(order: Order) {
  const { entries, sddCartType, deliveryType } = order;
  if (entries?.length && entries.every(({ product }) => product?.zuduIsVirtualProduct)) return '—';
  const ofSupplier = I18n.t('goodsDetail.supplierDirectDelivery');
  if (sddCartType === 'MIXED') return `${I18n.t('hd')}\n${ofSupplier}`;
  if (isCollected(order)) return I18n.t('cc');
  if (deliveryType === 'HOME_EXPRESS') return I18n.t('order.expressDelivery');
  return sddCartType === 'SDD_ONLY' ? ofSupplier : I18n.t('hd');
}

function timeOf(order: Order, lang?: string) {
  const { deliveryType = '', pickUpTimeSlot } = order;
  if (FeatureFlags.displayCncPickupWording() && ['PICKUP_EXPRESS', 'PICKUP_MIXED'].includes(deliveryType))
    return I18n.t('order.cncPickupDate');
  if (!pickUpTimeSlot) return I18n.t('order.noPickUpTimeSlot');
  return deliveryType === 'HOME_EXPRESS' ? expressArrivalText(order) : formatDeliveryTimeslot(pickUpTimeSlot, lang);
}

interface Props {
  data: Order;
  /** Shows the front images of the products. */
  showImg: boolean;
  /** The order details, if it is the latest order. */
  recentOrder?: Order;
}

/** An order in the history. Swiping it to the left shows its buttons. */
export const SwipeableOrderCard = memo(({ data, showImg, recentOrder }: Props) => {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const navigation = useAppNavigation();
  const { displayCode = '', properStatus, placed, sddCartType, deliveryType, amountToPay } = data;
  const isExpressDelivery = useIsExpress() || undefined;
  const openOrder = () =>
    navigation.navigate('OrderDetail', { orderNo: displayCode, comeFrom: 'OrderHistoryList', isExpressDelivery });
  return (
    <View style={styles.card}>
      <SwipeRow actions={<OrderHistorySwipeBtnList data={data} />}>
        <Pressable {...testID(TestIds.btnHistoryOrders)} role="link" onPress={openOrder} style={styles.body}>
          <View style={styles.head}>
            <Image
              source={deliveryType === 'HOME_EXPRESS' ? Images.expressDeliveryIcon : Images.larchmartDarkLogo}
              resizeMode="contain"
              style={styles.logo}
            />
            <Text {...testID(TestIds.txtOrderNumber)} style={styles.number}>
              {`${I18n.t('order.orderNo')} ${displayCode}`}
            </Text>
            <OrderStatus status={properStatus} containerStyle={styles.status} />
          </View>
          <View>
            <SummaryRow
              labelID={TestIds.txtOrderDate}
              label={I18n.t('order.orderDate')}
              value={placed && formatShopTime(placed, 'YYYY/MM/DD')}
            />
            <SummaryRow
              labelID={TestIds.txtDeliveryMethod}
              label={I18n.t('order.deliveryMethod')}
              value={deliveryTextOf(data)}
            />
            {sddCartType !== 'SDD_ONLY' && (
              <SummaryRow
                label={I18n.t(isCollected(data) ? 'order.deliveryDateCnC' : 'order.deliveryTime')}
                value={timeOf(data, lang)}
              />
            )}
          </View>
          <View style={styles.foot}>
            <Thumbnails images={thumbnailsOf(data, recentOrder, showImg)} />
            <Text style={styles.sum}>{formatMoney(amountToPay?.value, false, 2, false)}</Text>
          </View>
        </Pressable>
      </SwipeRow>
    </View>
  );
});

const styles = StyleSheet.create({
  card: { overflow: 'hidden', borderRadius: 12, backgroundColor: palette.card },
  body: { gap: 10, padding: 14 },
  // With large font sizes, the status goes below the number.
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  logo: { width: 22, height: 22 },
  number: { ...textStyles.subheading, flex: 1, minWidth: '46%' },
  status: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 12 },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingTop: 10,
    borderTopWidth: 1,
    borderColor: palette.line,
  },
  sum: textStyles.subheading,
});
