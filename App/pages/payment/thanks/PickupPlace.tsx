/*
 * Renders a pickup store as a small block: logo and name in one row, the formatted address below,
 * then a link that opens the store's map. It keeps no state and takes everything from the `store`
 * prop. The prop's type excludes null and undefined, so the caller has to check for a store first.
 */
import { Linking, StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { Order } from '@/services/orders/records';
import { TestIds, testID } from '@/utils/testIds';

/** The store at which the order waits. */
export function PickupPlace({ store }: { store: NonNullable<Order['pickupStore']> }) {
  // The logo and the map link vanish when their URL is missing, while the address line stays. The
  // `!!` before each condition keeps an empty string from being rendered outside a `Text`, which
  // React Native doesn't allow.
  const { displayName, smallLogo, address, mapUrl } = store;
  return (
    <View {...testID(TestIds.viewPickupStore)} style={styles.place}>
      <View style={styles.name}>
        {!!smallLogo?.url && <Image source={{ uri: smallLogo.url }} resizeMode="contain" style={styles.logo} />}
        <Text {...testID(TestIds.txtCheckoutPickupStore)} style={styles.title}>
          {displayName}
        </Text>
      </View>
      <Text {...testID(TestIds.txtCheckoutPickupStoreFormatAddr)} style={styles.text}>
        {address?.formattedAddress}
      </Text>
      {!!mapUrl && (
        <Touchable
          {...testID(TestIds.btnSeeInMap)}
          role="link"
          drawn={20}
          onPress={() => void Linking.openURL(mapUrl).catch(() => undefined)}
        >
          <Text style={styles.link}>{I18n.t('order.seeInMaps')}</Text>
        </Touchable>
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
  link: textStyles.link,
});
