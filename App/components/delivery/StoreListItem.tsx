import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Store } from '@/services/delivery/records';
import type { RootState } from '@/store/reducers';
import { formatPhoneNumber } from '@/utils/account/contacts';
import { mediaUrl } from '@/utils/cart/products';
import { isLatitudeOrLongitude } from '@/utils/delivery/places';
import { StoreDisplayHelpers } from '@/utils/delivery/StoreDisplayHelpers';
import { TestIds, testID } from '@/utils/testIds';
import { StockLevelLabel } from './StockLevelLabel';
import { StoreLogo } from './StoreLogo';

export function StoreListLogo({ store: { smallLogo, storeContent } }: { store: Store }) {
  const logoUrl = mediaUrl(smallLogo?.url);
  return logoUrl ? (
    <Image source={{ uri: logoUrl }} resizeMode="contain" style={styles.logo} />
  ) : (
    <StoreLogo logo={storeContent} isMarker={false} style={styles.logo} />
  );
}

interface Props {
  dataSource: { item: Store };
  /** The position of the row in its card. */
  first?: boolean;
  last?: boolean;
  onClick?: () => void;
  /** The store's stock level of a product, if the list is about one. */
  stockLevel?: string;
  isHD?: boolean;
  onHDClick?: (store: Store) => void;
  cancelButton?: (isPressed: boolean) => void;
}

/** A store with its opening hours, phone numbers and distance. */
export function StoreListItem({
  dataSource: { item: store },
  first,
  last,
  onClick,
  stockLevel,
  isHD,
  onHDClick,
  cancelButton,
}: Props) {
  const isPlaceKnown = useSelector(
    ({ base: { latitudeAndLongitude: position } }: RootState) =>
      isLatitudeOrLongitude(position?.latitude) && isLatitudeOrLongitude(position?.longitude),
  );
  const { displayName = '', address, formattedDistance, zuduFeatures = [] } = store;
  const hasFeature = (feature: string) => zuduFeatures.some(({ code }) => code === feature);
  const hours = StoreDisplayHelpers.getOpenHourDisplay(store.openingHours);
  const addressText = address?.displayAddress1 || address?.formattedAddress;
  const distance =
    isPlaceKnown && formattedDistance ? formattedDistance.replace('Km', I18n.t('storeLocator.distanceUnits')) : '—';

  const openStore = () => {
    if (isHD) onHDClick?.(store);
    else {
      onClick?.();
      cancelButton?.(true);
    }
  };

  return (
    <Touchable
      {...testID(TestIds.btnStore)}
      accessibilityLabel={[displayName, addressText, hours].filter(Boolean).join(', ')}
      pressedOpacity={1}
      onPress={openStore}
      style={[styles.card, first && styles.first, last && styles.last]}
    >
      <View style={styles.top}>
        <StoreListLogo store={store} />
        <View style={styles.texts}>
          <Text {...testID(TestIds.txtStoreName)} style={styles.name}>
            {displayName}
          </Text>
          <Text {...testID(TestIds.txtStoreAddress)} style={textStyles.body}>
            {addressText}
          </Text>
          {!!hours && (
            <Text {...testID(TestIds.txtStoreOpeningHours)} style={textStyles.caption}>
              {hours}
            </Text>
          )}
        </View>
        <View style={styles.aside}>
          <Text {...testID(TestIds.txtStoreDistance)} style={textStyles.caption}>
            {distance}
          </Text>
          {!!stockLevel && <StockLevelLabel stockLevel={stockLevel} />}
        </View>
      </View>
      <View style={styles.bottom}>
        <Text style={[textStyles.caption, styles.tel]}>{I18n.t('storeLocator.tel')}:</Text>
        <View style={styles.texts}>
          {address?.phone?.split(' ').map((number) => (
            <Text key={number} style={textStyles.caption}>
              {formatPhoneNumber(number)}
            </Text>
          ))}
        </View>
        {hasFeature('C') && <Image source={Images.storePickUp} style={styles.feature} />}
        {hasFeature('K') && <Image source={Images.storeParking} style={styles.feature} />}
      </View>
    </Touchable>
  );
}

const CORNER_RADIUS = 10;
const styles = StyleSheet.create({
  card: { paddingHorizontal: 16, backgroundColor: palette.card },
  first: { borderTopLeftRadius: CORNER_RADIUS, borderTopRightRadius: CORNER_RADIUS },
  last: { borderBottomLeftRadius: CORNER_RADIUS, borderBottomRightRadius: CORNER_RADIUS },
  top: { flexDirection: 'row', gap: 10, paddingVertical: 12 },
  logo: { width: 26, height: 26 },
  texts: { flex: 1, gap: 2 },
  name: { ...textStyles.body, ...font('Roboto-Bold') },
  aside: { alignItems: 'flex-end', gap: 6 },
  bottom: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 8,
    paddingVertical: 10,
    borderTopWidth: 1,
    borderColor: palette.line,
  },
  tel: { alignSelf: 'flex-start' },
  feature: { width: 24, height: 24 },
});
