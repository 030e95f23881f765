import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { UXCam } from '@/platform/sdk/uxcam';
import { cartAddress } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import { getAddressDisplay } from '@/utils/cart/addresses';
import { isCC } from '@/utils/cart/modes';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';

/** The place and time of the placed order, which also apply to the added products. */
export function DeliveryAddressAdditionalOrder() {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const order = useSelector((state: RootState) => state.order.orderDetail);
  const { deliveryAddress, pickupStore, pickUpTimeSlot, displayCode } = order;
  const isKnown = useSelector(cartAddress) !== undefined;
  const address = isKnown && deliveryAddress && getAddressDisplay(deliveryAddress, false, false, true);
  const addressText = isCC(order)
    ? [pickupStore?.displayName, pickupStore?.address?.formattedAddress].filter(Boolean).join('\n')
    : address;
  if (!addressText) return null;
  return (
    <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.box}>
      <View style={styles.row}>
        <Image source={Images.blueLocation} style={styles.icon} />
        <Text style={styles.text}>{addressText}</Text>
      </View>
      <View style={styles.row}>
        <Image source={Images.timeLeft} style={styles.icon} />
        <Text style={styles.text}>
          {pickUpTimeSlot ? formatDeliveryTimeslot(pickUpTimeSlot, lang) : I18n.t('order.noPickUpTimeSlot')}
        </Text>
      </View>
      {!!displayCode && (
        <Text style={styles.tip}>{I18n.t('additionalOrder.shippingTips').replace('{R1}', () => displayCode)}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { gap: 8, paddingBottom: 12 },
  row: { flexDirection: 'row', gap: 8 },
  icon: { width: 20, height: 20 },
  text: { ...textStyles.body, flex: 1 },
  tip: textStyles.caption,
});
