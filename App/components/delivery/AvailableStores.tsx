import { StyleSheet, Text, View } from 'react-native';
import { useDeliveryPlace } from '@/components/header/DeliveryButton';
import { font, palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

export interface AvailableStoresProps {
  /** "inStock", "lowStock" or "outOfStock" */
  stockLevelStatus?: string;
  isHD: boolean;
  isCC: boolean;
  /** The product is a voucher, so no delivery place is shown. */
  isVP?: boolean;
  /** The product is available with the cart's delivery method. */
  isAvailable: boolean;
}

const colours: Readonly<Record<string, string | undefined>> = {
  lowstock: featureColors.urgent,
  outofstock: palette.quietText,
};

/** Whether a product is available at the cart's delivery place. */
export default function AvailableStores({
  stockLevelStatus = 'inStock',
  isHD,
  isCC,
  isVP,
  isAvailable,
}: AvailableStoresProps) {
  const deliveryPlace = useDeliveryPlace();
  const status = stockLevelStatus.toLowerCase();
  const methodName = (isCC && I18n.t('cc')) || (isHD && I18n.t('hd'));
  return (
    <View {...testID(TestIds.viewPdpDeliveryTimeSlot)} style={styles.band}>
      <Text style={styles.place}>
        {methodName && !isVP
          ? [methodName, deliveryPlace].filter(Boolean).join(' : ')
          : I18n.t('goodsDetail.stockAvailability')}
      </Text>
      <Text
        {...testID(TestIds.textPdpStockLevelStatus)}
        style={[styles.status, { color: isAvailable ? (colours[status] ?? palette.brand) : palette.quietText }]}
      >
        {isAvailable ? I18n.textOf(`goodsDetail.${status}`) : I18n.t('delivery.notAvailbleItem')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 15,
    backgroundColor: palette.brandTint,
  },
  place: { ...textStyles.body, flexShrink: 1 },
  status: { ...textStyles.label, ...font('Roboto-Bold'), flexShrink: 0, textAlign: 'right' },
});
