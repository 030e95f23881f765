import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Store } from '@/services/delivery/records';
import type { RootState } from '@/store/reducers';
import { StoreDisplayHelpers } from '@/utils/delivery/StoreDisplayHelpers';
import { TestIds, testID } from '@/utils/testIds';
import { StoreListItem, StoreListLogo } from './StoreListItem';

export interface StoreItemProps {
  data?: Store;
  index?: number;
  listLength?: number;
  hasShadow?: boolean;
  showDistance?: boolean;
  /** "PDP" for the stores that have a product. */
  cameFrom?: string;
  isHD?: boolean;
  onClick?: () => void;
  onHDClick?: (store: Store) => void;
  /** The number of the selected store. */
  selectedCnCAddress?: string;
  noBg?: boolean;
}

/** Short distances are shown in metres. */
const distanceOf = (km: number) =>
  km < 0.1
    ? `${Math.round(km * 1000)} ${I18n.t('storeLocator.distanceUnitsM')}`
    : `${km.toFixed(1)} ${I18n.t('storeLocator.distanceUnits')}`;

/** A pick-up store to select, or a store that has a product. */
export const StoreItem = memo(function StoreItem({ cameFrom, ...props }: StoreItemProps) {
  const { data = {}, index = 0, listLength = 0, isHD, onClick, onHDClick } = props;
  if (cameFrom !== 'PDP')
    return props.hasShadow ? <ShadowCard>{<PickUpRow {...props} />}</ShadowCard> : <PickUpRow {...props} />;
  return (
    <StoreListItem
      dataSource={{ item: data }}
      first={index === 0}
      last={index === listLength - 1}
      stockLevel={data.stockStatus || 'inStock'}
      onClick={onClick}
      isHD={isHD}
      onHDClick={onHDClick}
    />
  );
});

function PickUpRow({ data = {}, showDistance, onClick, selectedCnCAddress, noBg }: StoreItemProps) {
  const { displayName = '', address, distanceKm, zuduStoreNumber } = data;
  const isOfSession = useSelector(
    ({ base: { session } }: RootState) => Boolean(session?.isCC && session.storeCode) && session?.storeCode === data.id,
  );
  const isChosen = Boolean(selectedCnCAddress) && selectedCnCAddress === String(zuduStoreNumber);
  const hours = StoreDisplayHelpers.getOpenHourDisplay(data.openingHours);
  const distance = showDistance && typeof distanceKm === 'number' ? distanceOf(distanceKm) : '';
  return (
    <Touchable
      {...testID(TestIds.btnStore)}
      role="radio"
      aria-checked={isChosen}
      accessibilityLabel={[displayName, address?.formattedAddress, hours, distance].filter(Boolean).join(', ')}
      onPress={onClick}
      style={[styles.row, isOfSession && !noBg && styles.lit]}
    >
      <View style={styles.texts}>
        <View style={styles.heading}>
          <StoreListLogo store={data} />
          <Text style={styles.name}>{displayName}</Text>
        </View>
        <Text style={textStyles.body}>{address?.formattedAddress}</Text>
        <Text style={textStyles.caption}>{hours}</Text>
      </View>
      <View style={styles.aside}>
        <Text style={textStyles.caption}>{distance}</Text>
        <Image source={isChosen ? Images.tickSelected : Images.tickUnselected} style={styles.tick} />
        <View />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, minHeight: 120, padding: 16, backgroundColor: palette.card },
  lit: { backgroundColor: palette.brandTint },
  texts: { flex: 1, justifyContent: 'center', gap: 4 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { ...textStyles.body, ...font('Roboto-Bold'), flexShrink: 1 },
  aside: { alignItems: 'flex-end', justifyContent: 'space-between' },
  tick: { width: 22, height: 22 },
});
