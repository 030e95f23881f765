import { StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { FlashSaleDetail } from '@/services/promotions/records';
import { TestIds, testID } from '@/utils/testIds';
import { writeDay } from './writeDay';

interface Props {
  /** "inStock", "lowStock" or "outOfStock" */
  stockLevelStatus?: string;
  /** The page tells when things come. */
  showDeliverySlot?: boolean;
  flashSaleDetail?: FlashSaleDetail;
  /** For what is sold before the shop has it. */
  preOrderDeliveryDate?: string;
  /** The first holds the ways in which the product comes to the cart. */
  countryDeliveryModeMap?: readonly (readonly string[])[];
  /** The supplier brings it, in his own time. */
  isSDD?: boolean;
  isVirtualProduct?: boolean;
  /** Empty while the shop works it out: its line is there already, so that nothing moves when it comes. */
  estimatedDeliveryTimeSlot?: string;
}

const HOME = ['HomeDelivery-zuvar', 'HomeExpressDelivery-zuvar'];

/** When the product arrives. */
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
  const text = preOrderDeliveryDate
    ? showDeliverySlot &&
      Object.keys(flashSaleDetail).length > 0 &&
      I18n.t('goodsDetail.deliveryTimeLabel', { n: writeDay(preOrderDeliveryDate) })
    : HOME.some((mode) => modes.includes(mode)) && !isSDD && !isVirtualProduct && estimatedDeliveryTimeSlot;
  if (isGone || text === false) return null;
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
