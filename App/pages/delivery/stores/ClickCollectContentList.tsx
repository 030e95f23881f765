import { useState, type ReactElement } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { renderItem } from '@/components/delivery/DeliveryListHelpers';
import { closeOnDrag } from '@/components/keyboard/closeOnDrag';
import { Image } from '@/components/kit/image';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Store } from '@/services/delivery/records';
import type { Position } from '@/store/base/slice';
import type { RootState } from '@/store/reducers';
import { getDistance, isLatitudeOrLongitude } from '@/utils/delivery/places';
import { SearchBar } from './SearchBar';
import { usePreselectedStore } from './usePreselectedStore';
import { useStoreDistricts } from './useStoreDistricts';
import { useStoreSearch } from './useStoreSearch';

interface Props {
  latitudeAndLongitude?: Position;
  comeFrom?: string;
  onComplete: () => void;
  header: ReactElement;
}

/** Adds the distance to a store that has none yet. */
function withDistance(store: Store, position?: Position): Store {
  const { latitude = store.latitude, longitude = store.longitude } = store.geoPoint ?? {};
  const isKnown = [position?.latitude, position?.longitude, latitude, longitude].every(isLatitudeOrLongitude);
  if (store.distanceKm !== undefined || !isKnown) return store;
  return { ...store, distanceKm: getDistance(position?.latitude, position?.longitude, latitude, longitude) };
}

/** Moves the ticked store to the top; during a search, only if it matches. */
export function withSelectedFirst(stores: readonly Store[], ticked?: Store, isSearch = false, position?: Position) {
  if (!ticked?.zuduStoreNumber) return stores;
  const listed = stores.find(({ zuduStoreNumber }) => String(zuduStoreNumber) === String(ticked.zuduStoreNumber));
  if (!listed && isSearch) return stores;
  return [listed ?? withDistance(ticked, position), ...stores.filter((store) => store !== listed)];
}

const NoResult = () => (
  <View style={styles.rest}>
    <Image source={Images.clickAndCollectPickupStore2} style={styles.picture} />
    <Text style={textStyles.body}>{I18n.t('delivery.noMatchingResults')}</Text>
  </View>
);

/** The stores where the cart can be collected, nearest first if the shopper's position is known. */
export function ClickCollectContentList({ comeFrom = '', onComplete, latitudeAndLongitude: position, header }: Props) {
  const [keyword, setKeyword] = useState('');
  const { places, place, setPlace, retryPlaces } = useStoreDistricts('pickUp');
  const { items, state, loadMore } = useStoreSearch(
    { keyword, ...place },
    {
      isCceOrCc: true,
      isPayCollect: true,
      toFilterCloseDate: true,
      ...(['cart', 'homepage'].includes(comeFrom.toLowerCase()) && { pickupExpressEligible: true }),
    },
  );
  const preselectedStore = usePreselectedStore();
  const multiCart = useSelector(({ cart }: RootState) => cart.multiCart);

  // While another search loads, the previous stores stay: a row that disappeared under the finger would lose the tap.
  const isSearch = Boolean(keyword.trim() || place?.region);
  const [lastList, setLastList] = useState({ items, isSearch });
  if (items && items !== lastList.items) setLastList({ items, isSearch });
  const isOld = !items && state === 'loading';
  const stores =
    items || isOld
      ? lastList.items && withSelectedFirst(lastList.items, preselectedStore, lastList.isSearch, position)
      : undefined;

  const retry = () => {
    loadMore();
    retryPlaces();
  };
  const renderFooter = () => {
    if (state === 'failed') return <NetErrorButton onPress={retry} style={styles.rest} />;
    if (state === 'loading') return <ActivityIndicator color={palette.brand} style={styles.rest} />;
    return stores?.length ? undefined : <NoResult />;
  };

  return (
    <FlatList
      role="radiogroup"
      windowSize={7}
      maxToRenderPerBatch={5}
      data={stores}
      keyExtractor={({ zuduStoreNumber }, index) => `ContentAddressItem-${zuduStoreNumber ?? index}`}
      keyboardShouldPersistTaps="handled"
      {...closeOnDrag}
      onEndReached={() => state === 'loaded' && loadMore()}
      onEndReachedThreshold={1}
      contentContainerStyle={styles.column}
      ListHeaderComponent={
        <>
          {header}
          <SearchBar places={places} place={place} onPlaceChange={setPlace} onSearch={setKeyword} />
          <View style={styles.heading}>
            <Text role="heading" style={textStyles.subheading}>
              {I18n.t(position ? 'delivery.NearestStore' : 'delivery.stores')}
            </Text>
            {isOld && stores && <ActivityIndicator color={palette.brand} />}
          </View>
        </>
      }
      ListFooterComponent={renderFooter()}
      renderItem={({ item, index }) =>
        renderItem({
          data: item,
          index,
          listLength: stores?.length,
          isShowDistance: Boolean(position),
          multiCart,
          comeFrom,
          selectedCnCAddress: preselectedStore?.zuduStoreNumber && String(preselectedStore.zuduStoreNumber),
          onComplete,
        })
      }
    />
  );
}

const styles = StyleSheet.create({
  column: centeredColumn,
  heading: { flexDirection: 'row', gap: 8, marginBottom: 8, marginHorizontal: 16 },
  rest: { alignItems: 'center', gap: 12, padding: 32 },
  picture: { width: 64, height: 64 },
});
