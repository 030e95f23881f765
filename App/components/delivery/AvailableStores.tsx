import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { deliveryPlace } from '@/components/header/DeliveryButton';
import { font } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

export interface AvailableStoresProps {
  /** "inStock", "lowStock" or "outOfStock" */
  stockLevelStatus?: string;
  isHD: boolean;
  isCC: boolean;
  /** A voucher goes to the member's account, not to a place. */
  isVP?: boolean;
  /** The product comes where the cart goes. */
  isAvailable: boolean;
}

const colours: Readonly<Record<string, string | undefined>> = { lowstock: '#FF7A00', outofstock: '#737373' };

/** Whether a product can be had where the cart goes. */
export default function AvailableStores({
  stockLevelStatus = 'inStock',
  isHD,
  isCC,
  isVP,
  isAvailable,
}: AvailableStoresProps) {
  const place = useSelector(deliveryPlace);
  const status = stockLevelStatus.toLowerCase();
  const way = (isCC && I18n.t('cc')) || (isHD && I18n.t('hd'));
  return (
    <View {...testID(TestIds.viewPdpDeliveryTimeSlot)} style={styles.band}>
      <Text style={styles.place}>
        {way && !isVP ? [way, place].filter(Boolean).join(' : ') : I18n.t('goodsDetail.stockAvailability')}
      </Text>
      <Text
        {...testID(TestIds.textPdpStockLevelStatus)}
        style={[styles.status, { color: isAvailable ? (colours[status] ?? BLUE) : '#737373' }]}
      >
        {isAvailable ? I18n.textOf(`goodsDetail.${status}`) : I18n.t('delivery.notAvailbleItem')}
      </Text>
    </View>
  );
}

const BLUE = '#3F5AB5';
const INK = '#3E3E3E';
const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 15,
    backgroundColor: '#EEF5FD',
  },
  place: { ...font('Roboto-Regular'), flexShrink: 1, fontSize: 14, lineHeight: 20, color: INK },
  status: { ...font('Roboto-Bold'), flexShrink: 0, fontSize: 14, lineHeight: 20, textAlign: 'right' },
});
