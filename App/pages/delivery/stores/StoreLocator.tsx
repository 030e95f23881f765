import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { useLatitudeLongitude } from '@/components/delivery/useLatitudeLongitude';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import type { BrandFilter as Selection } from '@/store/delivery/brandSlice';
import StoreActions from '@/store/delivery/storeSlice';
import { BrandFilter } from './BrandFilter';
import { SearchBar } from './SearchBar';
import { StoreList } from './StoreList';
import { usePlaces } from './usePlaces';
import { useStoreSearch } from './useStoreSearch';

/** The chain's stores, by name, place and what they offer. */
export default function StoreLocator() {
  const { params } = useRoute<RouteProp<RouteParams, 'StoreLocator'>>();
  const { bottom } = useSafeAreaInsets();
  useLatitudeLongitude();
  const [keyword, setKeyword] = useState('');
  const [filter, setFilter] = useState<Selection>();
  const [isFiltering, setFiltering] = useState(false);
  const { places, place, setPlace } = usePlaces('all');
  const stores = useStoreSearch({ keyword, filter, ...place }, { isCceOrCc: false, radius: keyword.trim() ? 500 : '' });

  useEffect(() => {
    AppStore.dispatch(StoreActions.getStoreBrandList());
    const screen = 'store finder';
    FAEventLogger.sendScreenViewEvent({ screen_class: screen, screen_name: screen, content_group: screen }, false);
  }, []);

  return (
    <View style={styles.page}>
      <HeaderBackground type="lmtLightBlue" />
      <PrimaryHeader
        title={I18n.t(
          params?.action === 'checkOtherStores' ? 'storeLocator.pickupStores' : 'storeLocator.storeLocator',
        )}
      />
      <SearchBar
        places={places}
        place={place}
        onPlaceChange={setPlace}
        onSearch={setKeyword}
        onClickFilter={() => setFiltering(true)}
      />
      <StoreList {...stores} bottom={bottom} onClickItem={() => {}} />
      <BrandFilter
        isOpen={isFiltering}
        onCancel={() => setFiltering(false)}
        onApply={(selection) => {
          setFilter(selection);
          setFiltering(false);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.page } });
