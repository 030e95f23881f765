import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { StockLevelLabel } from '@/components/delivery/StockLevelLabel';
import { StoreListLogo } from '@/components/delivery/StoreListItem';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { openApp } from '@/platform/otherApps';
import type { Store } from '@/services/delivery/records';
import { formatPhoneNumber } from '@/utils/account/contacts';
import { StoreDisplayHelpers } from '@/utils/delivery/StoreDisplayHelpers';

/** Renders each phone number in a text as a link that calls it. */
export const storePhoneNums = (phone: string, style: StyleProp<TextStyle>) => (
  <View style={styles.phones}>
    {phone.match(/\S+/g)?.map((number) => (
      <Touchable
        key={number}
        role="link"
        // With larger touch targets, a tap on one number could call the next.
        hitSlop={4}
        onPress={() => void openApp(`tel:${number}`).catch(() => undefined)}
      >
        <Text style={[style, textStyles.link]}>{formatPhoneNumber(number)}</Text>
      </Touchable>
    ))}
  </View>
);

interface Props {
  storeData: Store;
  /** "PDP" when the stores are listed for a product. */
  cameFrom?: string;
}

/** A store's details: address, opening hours, phone numbers and facilities. */
export function StoreDetail({ storeData: store, cameFrom }: Props) {
  const { displayName, address, formattedDistance = '', zuduFeatures = [], stockStatus } = store;
  const hasFeature = (feature: string) => zuduFeatures.some(({ code }) => code === feature);
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <StoreListLogo store={store} />
        <View style={styles.texts}>
          <Text role="heading" style={styles.name}>
            {displayName}
          </Text>
          <Text style={textStyles.body}>{address?.displayAddress1}</Text>
          <Text style={textStyles.caption}>{StoreDisplayHelpers.getOpenHourDisplay(store.openingHours)}</Text>
        </View>
        <View style={styles.aside}>
          <Text style={textStyles.caption}>
            {formattedDistance.replace('Km', I18n.t('storeLocator.distanceUnits'))}
          </Text>
          {cameFrom === 'PDP' && <StockLevelLabel stockLevel={stockStatus} />}
        </View>
      </View>
      <View style={[styles.row, styles.bottom]}>
        <View style={styles.texts}>
          <Text style={textStyles.caption}>{I18n.t('storeLocator.ContactNo')}</Text>
          {storePhoneNums(address?.phone ?? '', textStyles.body)}
        </View>
        {hasFeature('C') && <Image source={Images.storePickUp} style={styles.feature} />}
        {hasFeature('K') && <Image source={Images.storeParking} style={styles.feature} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: 16, paddingTop: 4 },
  row: { flexDirection: 'row', gap: 10, paddingVertical: 12 },
  texts: { flex: 1, gap: 2 },
  phones: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  name: { ...textStyles.subheading, ...font('Roboto-Bold') },
  aside: { alignItems: 'flex-end', gap: 6 },
  bottom: { alignItems: 'flex-end', borderTopWidth: 1, borderColor: palette.line },
  feature: { width: 24, height: 24 },
});
