import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { renderItem } from '@/components/delivery/DeliveryListHelpers';
import { Image } from '@/components/kit/image';
import { textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { isLocationReadGranted } from '@/platform/permissions/DevicePermissions';
import type { PickupStore } from '@/services/cart/records';
import type { Store } from '@/services/delivery/records';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';

/** Says that no store has the product, or that no store with the product matches the search. */
const NoAvailableStore = ({ isElsewhere }: { isElsewhere: boolean }) => (
  <View {...testID(TestIds.viewNoAvailableStore)} style={styles.notice}>
    <Text role="heading" style={styles.title}>
      {I18n.t(isElsewhere ? 'order.noAvailableStoreCNCTitle' : 'order.noAvailableStoreTitle')}
    </Text>
    <Image source={Images.PDPCheckStore} style={styles.picture} />
    <Text style={styles.description}>
      {I18n.t(isElsewhere ? 'order.noAvailableStoreCNCDesc' : 'order.noAvailableStoreDesc')}
    </Text>
  </View>
);

interface Props {
  stores: readonly Store[];
  /** At least one store has the product, though perhaps none that matches the search. */
  isElsewhere: boolean;
  isHD: boolean;
  cameFrom?: string;
  storePickUpInfo?: PickupStore | null;
  /** Called with the tapped store. If it becomes the cart's pick-up store, called once the cart has been updated. */
  onChoose: (store: Store) => void;
}

/** The stores, each with its stock of the product. */
export function StockAvailabilityStoreList({ stores, isElsewhere, onChoose, ...row }: Props) {
  const { bottom } = useSafeAreaInsets();
  const multiCart = useSelector(({ cart }: RootState) => cart.multiCart);
  const [isShowDistance, setShowDistance] = useState(false);
  useEffect(() => {
    isLocationReadGranted().then(setShowDistance, () => undefined);
  }, []);
  return (
    <FlatList
      windowSize={7}
      maxToRenderPerBatch={5}
      {...testID(TestIds.viewAvailableStoreList)}
      data={stores}
      keyExtractor={({ zuduStoreNumber }, index) => `ContentAddressItem-${zuduStoreNumber ?? index}`}
      ListEmptyComponent={<NoAvailableStore isElsewhere={isElsewhere} />}
      contentContainerStyle={[styles.list, { paddingBottom: bottom + 10 }]}
      renderItem={({ item, index }) =>
        renderItem({
          ...row,
          // With an empty `comeFrom`, a tap on a store whose `isHKExpressStore` is false only selects it here, and
          // doesn't change the cart's pick-up store.
          comeFrom: '',
          data: item,
          index,
          listLength: stores.length,
          isShowDistance,
          multiCart,
          onHDClick: onChoose,
          onClickItem: onChoose,
          onComplete: () => onChoose(item),
        })
      }
    />
  );
}

const styles = StyleSheet.create({
  list: { ...centeredColumn, paddingHorizontal: 16 },
  notice: { alignItems: 'center', gap: 16, paddingTop: 64, paddingHorizontal: 24 },
  title: { ...textStyles.heading, textAlign: 'center' },
  picture: { width: 147, height: 147 },
  description: { ...textStyles.body, textAlign: 'center' },
});
