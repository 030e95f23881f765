import { useFocusEffect, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { formatStockUpdateTime } from '@/components/delivery/DeliveryListHelpers';
import { useLatitudeLongitude } from '@/components/delivery/useLatitudeLongitude';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { CheckBox } from '@/components/kit/CheckBox';
import { HomeLoadingImage } from '@/components/kit/HomeLoadingImage';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { onBackKey } from '@/platform/backKey';
import type { Store } from '@/services/delivery/records';
import type { RootState } from '@/store/reducers';
import { getAvailableStoreDistrict, getAvailableStoreRegion } from '@/utils/cart/delivery';
import { isHD as isDelivered, isStandardCart } from '@/utils/cart/modes';
import { TestIds, testID } from '@/utils/testIds';
import { LazyMap } from './LazyMap';
import { SearchBar } from './SearchBar';
import { StockAvailabilityStoreList } from './StockAvailabilityStoreList';
import { hasStock, filterStores } from './stockFilter';
import { useStoreDistricts } from './useStoreDistricts';
import { useStoreStock } from './useStoreStock';

/** Shows a product's stock in each store. */
export default function AvailableStore() {
  const { top } = useSafeAreaInsets();
  const { params } = useRoute<RouteProp<RouteParams, 'AvailableStore'>>();
  const { productCode, cameFrom, storePickUpInfo } = params;
  const navigation = useNavigation();
  useLatitudeLongitude();
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const config = useSelector(({ base }: RootState) => base.buConfig?.IN_STOCK_STORES);
  // Express orders and additions to an order cannot be collected from another store.
  const isHD = isDelivered(cart) || !isStandardCart(cart);
  const { stock, isLoading, hasFailed, retry } = useStoreStock(productCode);

  const [inStock, setInStock] = useState(Boolean(config?.HD_IN_STOCK_STORES_FLAG));
  const [hasPickUp, setPickUp] = useState(Boolean(config?.CNC_IN_STOCK_STORES_FLAG));
  const { places, place: chosenPlace, setPlace, retryPlaces } = useStoreDistricts('all');
  const cartArea = { region: getAvailableStoreRegion(cart), district: getAvailableStoreDistrict(cart) };
  const all = stock?.stores ?? [];
  const { place, shown } = filterStores(all, { inStock, cncOnly: hasPickUp && !isHD }, cartArea, chosenPlace);
  const changeFilter = (change: () => void) => {
    change();
    // The whole city is searched because nothing was found in the cart's district; the list must not jump back there.
    if (!place.region && cartArea.district) setPlace({});
  };

  const [chosen, setChosen] = useState<Store>();
  const [wantsMap, setMap] = useState(false);
  const showOnMap = (store: Store) => {
    setChosen(store);
    setMap(true);
  };
  // Without stores, the list is shown, because it explains why.
  const isMap = wantsMap && shown.length > 0;
  // Take the chosen store from the latest answer, or its first store if the chosen one is gone.
  const store = shown.find(({ zuduStoreNumber }) => zuduStoreNumber === chosen?.zuduStoreNumber) ?? shown[0];
  useFocusEffect(
    useCallback(() => {
      if (!isMap) return undefined;
      return onBackKey(() => {
        setMap(false);
        return true;
      });
    }, [isMap, setMap]),
  );

  const retryAll = () => {
    retry();
    retryPlaces();
  };
  const renderContent = () => {
    if (isLoading) return <HomeLoadingImage style={styles.loading} />;
    if (hasFailed) return <NetErrorButton onPress={retryAll} style={styles.failure} />;
    if (isMap) return <LazyMap stores={shown} chosen={store} onChoose={setChosen} percent={30} cameFrom={cameFrom} />;
    return (
      <StockAvailabilityStoreList
        stores={shown}
        isElsewhere={all.some(hasStock)}
        isHD={isHD}
        cameFrom={cameFrom}
        storePickUpInfo={storePickUpInfo}
        onChoose={showOnMap}
      />
    );
  };
  const time = formatStockUpdateTime(stock?.updateTime, config?.DISPLAY_STOCK_UPDATE_TIME_FLAG === true);
  return (
    <View style={styles.page}>
      {/* On phones, the conditions end lower, because of the status bar. */}
      <HeaderBackground type="lmtLightBlue" style={{ height: 240 + top }} />
      <PrimaryHeader
        title={I18n.t(isHD ? 'order.availableStore' : 'order.checkAvailability')}
        clickGoBack={() => (isMap ? setMap(false) : navigation.goBack())}
      />
      <SearchBar places={places} place={place} onPlaceChange={setPlace} />
      <View style={styles.column}>
        <View style={styles.conditions}>
          {!!cameFrom && (
            <View style={styles.boxes}>
              {!isHD && (
                <CheckBox
                  name={I18n.t('goodsDetail.hasClickCollectService')}
                  checked={hasPickUp}
                  change={() => changeFilter(() => setPickUp(!hasPickUp))}
                  wrapStyle={styles.box}
                  labelStyle={textStyles.body}
                />
              )}
              <CheckBox
                name={I18n.t('goodsDetail.instockStores')}
                checked={inStock}
                change={() => changeFilter(() => setInStock(!inStock))}
                wrapStyle={styles.box}
                labelStyle={textStyles.body}
              />
            </View>
          )}
          <Text {...testID(TestIds.txtPdpHints)} style={textStyles.caption}>
            {I18n.t('delivery.availableStoreTip')}
            {!!time && `${I18n.t('delivery.lastUpdateTime')} ${time}`}
          </Text>
        </View>
      </View>
      <View style={styles.content}>{renderContent()}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  column: { ...centeredColumn, marginBottom: 10, paddingHorizontal: 16 },
  conditions: { gap: 8, padding: 16, borderRadius: 10, backgroundColor: palette.card },
  boxes: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, rowGap: 8 },
  box: { width: 'auto', marginBottom: 0 },
  content: { flex: 1 },
  failure: { flex: 0, paddingTop: 100 },
  loading: { alignSelf: 'center', width: 138, height: 148, marginTop: 48 },
});
