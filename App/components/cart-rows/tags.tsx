import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { CartProduct } from '@/services/cart/records';
import type { RootState } from '@/store/reducers';
import { ccsCnCisNextDay } from '@/utils/cart/pickupDates';
import {
  getCCSProductCodeArray,
  hasHDDeliveryMode,
  showCartItemOneHourEarliestTag,
} from '@/utils/product/deliveryMethods';
import { useRowSettings } from './RowSettings';

interface Props {
  style?: StyleProp<TextStyle>;
}

/**
 * Marks a product that the store has in stock: it is ready within the hour or, late in the evening, on the next day.
 */
export function OneHourEarliestTag({ style }: Props) {
  const day = useSelector(({ cart }: RootState) => cart.timeslotList?.[0]);
  return (
    <Text style={[styles.tag, styles.soon, style]}>
      {I18n.t(day?.key && ccsCnCisNextDay(day) ? 'ccs.next.day.pickup' : 'ccs.earliest.time')}
    </Text>
  );
}
/** Marks a product without standard home delivery. */
export const StoreOnlyTag = ({ style }: Props) => (
  <Text style={[styles.tag, styles.store, style]}>{I18n.t('ccs.store.only')}</Text>
);

/** The tags for a product's pick-up and delivery. Vouchers have none, because they are sent by e-mail. */
export function DeliveryTags({ product }: { product: CartProduct }) {
  const { stockFulfillment } = useRowSettings();
  const isSoon = showCartItemOneHourEarliestTag(getCCSProductCodeArray(stockFulfillment), product.code ?? '');
  const isStoreOnly = !hasHDDeliveryMode(product);
  if (product.zuduIsVirtualProduct || (!isSoon && !isStoreOnly)) return null;
  return (
    <View style={styles.ways}>
      {isSoon && <OneHourEarliestTag />}
      {isStoreOnly && <StoreOnlyTag />}
    </View>
  );
}

export const DeliveryConflict = ({ deliveryDayConflict }: { deliveryDayConflict?: boolean }) =>
  deliveryDayConflict ? <Text style={styles.conflict}>{I18n.t('goodsCard.notAvailableForDelivery')}</Text> : null;

const styles = StyleSheet.create({
  ways: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  tag: {
    ...textStyles.finePrint,
    alignSelf: 'flex-start',
    paddingVertical: 1,
    paddingHorizontal: 6,
    borderRadius: 4,
    color: palette.text,
  },
  soon: { backgroundColor: palette.accentTint },
  store: { backgroundColor: palette.brandTint },
  conflict: { ...textStyles.tag, marginBottom: 6, color: palette.alert },
});
