import { Linking, StyleSheet, Text, View } from 'react-native';
import { StoreLogo } from '@/components/delivery/StoreLogo';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Order } from '@/services/orders/records';
import { mediaUrl } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  store: NonNullable<Order['pickupStore']>;
  /** The test ID of the link to the map. */
  mapId?: string;
}

/** The pick-up store of an order. */
export function PickupPlace({ store, mapId = TestIds.btnSeeInMap }: Props) {
  const { displayName, smallLogo, address, mapUrl } = store;
  return (
    <View {...testID(TestIds.viewPickupStore)} style={styles.place}>
      <View style={styles.name}>
        <View {...testID(TestIds.viewCNCStoreIcon)}>
          {smallLogo?.url ? (
            <Image source={{ uri: mediaUrl(smallLogo.url) }} resizeMode="contain" style={styles.logo} />
          ) : (
            <StoreLogo style={styles.logo} />
          )}
        </View>
        <Text {...testID(TestIds.txtCheckoutPickupStore)} style={styles.title}>
          {displayName}
        </Text>
      </View>
      <Text {...testID(TestIds.txtCheckoutPickupStoreFormatAddr)} style={styles.text}>
        {address?.formattedAddress}
      </Text>
      {!!mapUrl && (
        <View {...testID(TestIds.viewSeeInMapContainer)} style={styles.map}>
          <Image source={Images.blueLocation} style={styles.pin} />
          <Touchable
            {...testID(mapId)}
            role="link"
            visibleSize={20}
            onPress={() => void Linking.openURL(mapUrl).catch(() => undefined)}
          >
            <Text style={styles.link}>{I18n.t('order.seeInMaps')}</Text>
          </Touchable>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { gap: 4 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  logo: { width: 24, height: 24 },
  title: { ...textStyles.label, flexShrink: 1 },
  text: textStyles.body,
  map: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  pin: { width: 16, height: 16 },
  link: textStyles.link,
});
