import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RootState } from '@/store/reducers';
import { getDeliveryDistrict } from '@/utils/cart/delivery';
import { cncDeliveryMode, DeliveryModeType } from '@/utils/cart/modes';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  total?: number;
  cameFrom?: string;
  /** The store that the products belong to, or the place where those of a hashtag are available. */
  name?: string;
  /** A flagship store that was chosen among several. It replaces the `name`. */
  selectedSuggestFlgshipStore?: string;
}

const { expressPickUp, selfPickUp, homeDelivery } = cncDeliveryMode;

/** The district where the results of an image search are available. */
function districtOf({ cart: { currentCart } }: RootState) {
  const code = currentCart.deliveryMode?.code ?? '';
  if ([expressPickUp, selfPickUp].some((mode) => mode === code)) return currentCart.pickupStore?.address?.district;
  return [homeDelivery, DeliveryModeType.HDE].some((mode) => mode === code)
    ? getDeliveryDistrict(currentCart)
    : undefined;
}

/** The number of products found. */
export function ProductCountLine({ total = 0, cameFrom, name, selectedSuggestFlgshipStore }: Props) {
  const district = useSelector((state: RootState) => (cameFrom === 'imageSearch' ? districtOf(state) : undefined));
  if (!total) return null;
  const isStore = cameFrom === 'flagShipStore';
  const isTag = cameFrom === 'hashTagPLP';
  const tagOrDistrict = isTag ? name : district;
  const placeName = isStore ? (selectedSuggestFlgshipStore ?? name) : tagOrDistrict;
  const keyWithPlace = isStore ? 'goodsList.nItemsForFlagShip' : 'goodsList.nItemsWithLocation';
  const key = placeName ? keyWithPlace : 'goodsList.nItems';
  return (
    <View style={[styles.line, isTag && styles.first]}>
      <Text {...testID(TestIds.txtTotal)} style={styles.text}>
        {I18n.t(key, { n: total, m: placeName ?? '' })}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { alignItems: 'center', paddingTop: 4, paddingBottom: 8 },
  first: { paddingTop: 0 },
  text: textStyles.caption,
});
