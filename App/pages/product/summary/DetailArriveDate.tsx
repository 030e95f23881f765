import { StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { FlashSaleDetail } from '@/services/promotions/records';
import { TestIds, testID } from '@/utils/testIds';
import { formatDeliveryDate } from './formatDeliveryDate';

interface Props {
  /** "inStock", "lowStock" or "outOfStock" */
  stockLevelStatus?: string;
  /** Whether the shop is configured to show delivery times. */
  showDeliverySlot?: boolean;
  flashSaleDetail?: FlashSaleDetail;
  /** The delivery date of a pre-order. */
  preOrderDeliveryDate?: string;
  /** The first element contains the delivery methods by which the product can reach the shopper. */
  countryDeliveryModeMap?: readonly (readonly string[])[];
  /** Whether the supplier delivers it, on its own schedule. */
  isSDD?: boolean;
  isVirtualProduct?: boolean;
  /** Empty while it is loading. Its line is rendered anyway, so that nothing shifts when it arrives. */
  estimatedDeliveryTimeSlot?: string;
}

const HOME = ['HomeDelivery-zuvar', 'HomeExpressDelivery-zuvar'];

/** The date or time at which the product arrives. */
export function DetailArriveDate({
  stockLevelStatus = '',
  showDeliverySlot = false,
  flashSaleDetail = {},
  preOrderDeliveryDate = '',
  countryDeliveryModeMap: [modes = []] = [],
  isSDD = false,
  isVirtualProduct = false,
  estimatedDeliveryTimeSlot = '',
}: Props) {
  const isGone = stockLevelStatus.toLowerCase() === 'outofstock';
  const isInFlashSale = Object.keys(flashSaleDetail).length > 0;
  const isDeliveredByShop = HOME.some((mode) => modes.includes(mode)) && !isSDD && !isVirtualProduct;
  const isShown = preOrderDeliveryDate ? showDeliverySlot && isInFlashSale : isDeliveredByShop;
  if (isGone || !isShown) return null;
  const text = preOrderDeliveryDate
    ? I18n.t('goodsDetail.deliveryTimeLabel', { n: formatDeliveryDate(preOrderDeliveryDate) })
    : estimatedDeliveryTimeSlot;
  return (
    <Text {...testID(TestIds.textPdpAvailableTimeslot)} style={styles.date}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  date: {
    ...textStyles.body,
    minHeight: 30,
    paddingBottom: 12,
    paddingHorizontal: 15,
    backgroundColor: palette.brandTint,
  },
});
