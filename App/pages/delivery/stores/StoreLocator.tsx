/*
 * Ties a search bar, a brand filter, a list and a map to a single store search. The keyword,
 * filter and place held here form the search, `useStoreSearch` answers it, and the list and the
 * map both show that answer. Tapping a store in the list chooses it and switches to the map, where
 * another can be chosen through the same state. The list stays mounted beneath the map, so
 * switching back finds it as it was.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { useLatitudeLongitude } from '@/components/delivery/useLatitudeLongitude';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { CoverableLayer } from '@/components/popup/Overlays';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import type { Store } from '@/services/delivery/records';
import AppStore from '@/store/AppStore';
import type { BrandFilter as Selection } from '@/store/delivery/brandSlice';
import StoreActions from '@/store/delivery/storeSlice';
import { TestIds, testID } from '@/utils/testIds';
import { BrandFilter } from './BrandFilter';
import { LazyMap } from './LazyMap';
import { SearchBar } from './SearchBar';
import { StoreList } from './StoreList';
import { useStoreDistricts } from './useStoreDistricts';
import { useStoreSearch } from './useStoreSearch';

/**
 * One shared array, so the map gets the same reference on each render until there are stores.
 */
const noStores: readonly never[] = [];
/** A second tap within this time (ms) is ignored. */
const DOUBLE_TAP_TIME = 500;

/** Finds the chain's stores by name, place and facilities. */
export default function StoreLocator() {
  const { params } = useRoute<RouteProp<RouteParams, 'StoreLocator'>>();
  const { bottom } = useSafeAreaInsets();
  useLatitudeLongitude();
  const [keyword, setKeyword] = useState('');
  const [filter, setFilter] = useState<Selection>();
  const [isFiltering, setFiltering] = useState(false);
  const { places, place, setPlace, retryPlaces } = useStoreDistricts('all');
  // A new object on each render, so it can't be compared by reference. Spreading an undefined
  // place or a missing filter adds no constraint of its own.
  const search = { keyword, filter, ...place };
  // A keyword of spaces counts as none for the radius: it gives '' where "tea" gives 500. `key` is
  // taken out because React doesn't pass it on as a prop; on the list it forces a fresh mount,
  // scrolled to the top, whenever it changes.
  const { key, ...stores } = useStoreSearch(search, { isCceOrCc: false, radius: keyword.trim() ? 500 : '' });
  const { items, state, loadMore } = stores;

  const [isMap, setMap] = useState(false);
  // Minus infinity lets the first tap through, however soon it comes.
  const lastToggle = useRef(-Infinity);
  function toggleMap() {
    // A ref is up to date at once, without waiting for a render. After a toggle at 1000 ms, a tap
    // at 1300 is ignored and one at 1500 counts. Ignored taps don't extend the wait.
    if (performance.now() - lastToggle.current < DOUBLE_TAP_TIME) return;
    lastToggle.current = performance.now();
    setMap(!isMap);
  }
  // The choice is stored with the search it was made in. Once the search differs, the choice no
  // longer counts, so no effect has to clear it.
  const [chosen, setChosen] = useState<{ store: Store; from: string }>();
  // As text, equal searches compare as equal even though `search` is rebuilt on each render.
  const searchKey = JSON.stringify(search);
  // Keeps its identity until the search changes, so other renders hand the map the same callback.
  const choose = useCallback((store: Store) => setChosen({ store, from: searchKey }), [searchKey]);
  const selectedStore = chosen?.from === searchKey ? chosen.store : undefined;
  // The latest answer may include the distance to the store.
  const store =
    items?.find(({ zuduStoreNumber }) => zuduStoreNumber === selectedStore?.zuduStoreNumber) ?? selectedStore;
  // A map can't be scrolled to its end, so all pages of stores are loaded one after another.
  useEffect(() => {
    // Without a dependency list, this is checked after every render, so each return to `loaded`
    // asks for the next page. A failure stops the chain until the shopper retries.
    if (isMap && state === 'loaded') loadMore();
  });
  // Without stores, the list is shown, because it explains why.
  const hasMap = isMap && (state === 'loading' || Boolean(items?.length));

  // The empty dependency list keeps typing, filtering and toggling from sending these again.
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
        right={
          <Touchable
            {...testID(TestIds.btnStorelocatorIndexTouchableOpacity1)}
            accessibilityLabel={I18n.t(isMap ? 'storeLocator.showList' : 'storeLocator.showMap')}
            visibleSize={32}
            onPress={toggleMap}
            style={styles.toggle}
          >
            <Image
              source={isMap ? Images.storeList : Images.mapLocator}
              color={palette.onDark}
              style={StyleSheet.absoluteFill}
            />
          </Touchable>
        }
      />
      <SearchBar
        places={places}
        place={place}
        onPlaceChange={setPlace}
        onSearch={setKeyword}
        onClickFilter={() => setFiltering(true)}
        filterCount={Object.keys({ ...filter?.selectBrandMap, ...filter?.selectOptonMap }).length}
      />
      <View style={styles.body}>
        <CoverableLayer isCovered={hasMap} style={[StyleSheet.absoluteFill, hasMap && styles.hidden]}>
          <StoreList
            key={key}
            {...stores}
            bottom={bottom}
            onRetry={() => {
              // The list has one retry button, which serves both the stores and the places of the
              // search bar.
              loadMore();
              retryPlaces();
            }}
            onClickItem={(store) => {
              // React batches both updates, so the map appears with this store already chosen
              // rather than the first one. It sets the map directly, so the double-tap limit
              // doesn't apply.
              choose(store);
              setMap(true);
            }}
          />
        </CoverableLayer>
        {hasMap && <LazyMap stores={items ?? noStores} chosen={store ?? items?.[0]} onChoose={choose} percent={25} />}
        {hasMap && !items && <ActivityIndicator color={palette.brand} style={styles.waiting} />}
      </View>
      <BrandFilter
        isOpen={isFiltering}
        onCancel={() => setFiltering(false)}
        onApply={(selection) => {
          // Changes the search, which also drops the chosen store. Cancelling leaves the filter in
          // use untouched.
          setFilter(selection);
          setFiltering(false);
        }}
      />
    </View>
  );
}

/**
 * `waiting` is absolutely positioned, so the spinner lies over the map and takes no room from it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  toggle: { width: 32, height: 32 },
  body: { flex: 1 },
  waiting: { position: 'absolute', top: 48, alignSelf: 'center' },
  // The hidden list keeps its size, and with it its scroll position.
  hidden: { opacity: 0 },
});
