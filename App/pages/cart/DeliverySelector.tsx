/*
 * Shows how and where the cart is delivered, and leads to the page where that can be changed. The
 * method, the district and the store are read from the current cart in the app's store, so the
 * label follows every change there. The caller decides just the colour.
 */
import { StyleSheet, Text } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { ArrowDown } from '@/components/icons';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import { getDeliveryDistrict } from '@/utils/cart/delivery';
import { isCC } from '@/utils/cart/modes';
import { TestIds, testID } from '@/utils/testIds';

/** The district of the cart's pick-up store, which short headers show instead of the store's name. */
export const useStoreName = () => useSelector(({ cart }: RootState) => cart.currentCart.pickupStore?.address?.district);

/** Header button with the cart's delivery method and destination. It opens the page where they are chosen. */
export function DeliverySelector({ color }: { color: string }) {
  const navigation = useAppNavigation();
  const isPickup = useSelector(({ cart }: RootState) => isCC(cart.currentCart));
  const district = useSelector(({ cart }: RootState) => getDeliveryDistrict(cart.currentCart));
  const store = useStoreName();
  // For pick-up this is the store's district, for home delivery the district of the delivery. It
  // stays empty until the cart has one, and the label is then the method alone, without "at" or
  // "to".
  const placeName = isPickup ? store : district;
  const method = I18n.t(isPickup ? 'cc' : 'hd');
  const openDelivery = () => {
    FAEventLogger.sendEnterDeliveryPageEventLog();
    // The present method goes along, so the delivery page knows which of the two the cart uses.
    navigation.singlePush('Delivery', { comeFrom: 'cart', isCCMethod: isPickup });
  };
  return (
    <Touchable
      {...testID(TestIds.cartHeaderButtonDelivery)}
      visibleSize={24}
      onPress={openDelivery}
      style={styles.button}
    >
      <Image source={isPickup ? Images.icon_cnc_store : Images.icon_home_delivery} color={color} style={styles.icon} />
      <Text numberOfLines={1} style={[styles.text, { color }]}>
        {placeName ? `${method} ${I18n.t(isPickup ? 'at' : 'to')} ${placeName}` : method}
      </Text>
      <ArrowDown type="min" thin color={color} />
    </Touchable>
  );
}

/**
 * The text may shrink and is limited to one line, so a long place name is cut off while the icon
 * keeps its size.
 */
const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 20, height: 20 },
  text: { ...textStyles.label, flexShrink: 1 },
});
