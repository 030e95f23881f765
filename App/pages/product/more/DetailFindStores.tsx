/*
 * Offers a link to the page with the stores that have a product. Vouchers render nothing, while
 * other products keep the bordered row even if the link in it is hidden.
 */
import { StyleSheet, View } from 'react-native';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { PickupStore } from '@/services/cart/records';
import type { DeliveryMethods } from '@/services/product/pageRecords';
import { supportCnC } from '@/utils/product/deliveryMethods';
import { TestIds } from '@/utils/testIds';
import { LinkRow } from './LinkRow';

interface Props {
  itemCode: string;
  /** Whether the product is a voucher, which no store sells. */
  isVP?: boolean;
  /**
   * Its presence is enough to show the link, and it is passed on to the stores page.
   */
  storePickUpInfo?: PickupStore;
  zuduSupportedDeliveryMethodsData?: DeliveryMethods;
  hideButton?: boolean;
  cameFrom?: string;
  sendEventLog?: () => void;
}

/** Link to the stores that have the product. */
export default function DetailFindStores({
  itemCode,
  isVP = false,
  storePickUpInfo,
  zuduSupportedDeliveryMethodsData = {},
  hideButton = false,
  cameFrom,
  sendEventLog,
}: Props) {
  const navigation = useAppNavigation();
  if (isVP) return null;
  // hideButton overrules everything else. Otherwise either store information or support for
  // collection is enough, so a product with known store information gets the link even when its
  // delivery methods lack collection.
  const isShown = !hideButton && (storePickUpInfo !== undefined || supportCnC(zuduSupportedDeliveryMethodsData));
  // The optional event is logged first, before the navigation starts.
  const openStores = () => {
    sendEventLog?.();
    navigation.singlePush('AvailableStore', { productCode: itemCode, cameFrom, storePickUpInfo });
  };
  return (
    <View style={styles.row}>
      {isShown && (
        <LinkRow
          title={I18n.t('goodsDetail.findInStore')}
          id={TestIds.btnAvailableStore}
          label={I18n.t('accessibility_check_available_store_button')}
          onPress={openStores}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { borderBottomWidth: 1, borderBottomColor: palette.line, backgroundColor: palette.card },
});
