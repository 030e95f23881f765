/*
 * Chooses between two short tags for a product, or renders nothing when neither applies.
 */
import { StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { GoodsDetail } from '@/services/product/records';
import { checkShowCcsEarliestTimeTag, checkShowCcsStoreOnlyTag } from '@/utils/product/deliveryMethods';

/** Says that the product can be collected within the hour, or that it is only available in stores. */
export function CollectionTag({ data }: { data: GoodsDetail }) {
  // Quick collection wins: if both checks hold, the text is the one for collection within the
  // hour.
  const isSoon = checkShowCcsEarliestTimeTag(data, data.zuduSameDayDelivery);
  // The singular field is preferred, and the plural one is read only if the first is null or
  // undefined.
  const methods = data.zuduSupportedDeliveryMethod ?? data.zuduSupportedDeliveryMethods;
  if (!isSoon && !checkShowCcsStoreOnlyTag(methods)) return null;
  return <Text style={styles.tag}>{I18n.t(isSoon ? 'goodsCard.inAnHour' : 'goodsCard.inStores')}</Text>;
}

const styles = StyleSheet.create({
  tag: {
    ...textStyles.tag,
    alignSelf: 'flex-start',
    marginTop: 10,
    marginLeft: 15,
    paddingVertical: 2,
    paddingHorizontal: 10,
    borderRadius: 10,
    color: palette.brand,
    backgroundColor: palette.brandTint,
  },
});
