import { memo, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View, type HostInstance } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, blackAlpha } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { getCurrentPosition } from '@/platform/location';
import { checkAvaliableMaps, openInMap, type MapAppInfo } from '@/platform/map/mapApps';
import { phoneMap } from '@/platform/map/phoneMap';
import type { Coordinates } from '@/platform/map/types';
import { isLocationReadGranted } from '@/platform/permissions/DevicePermissions';
import { requestLocation } from '@/platform/permissions/facility';
import type { Store } from '@/services/delivery/records';
import type { RootState } from '@/store/reducers';
import { MemberStore } from '@/utils/MemberStore';
import { TestIds, testID } from '@/utils/testIds';
import { ExternalMapListModal } from './ExternalMapListModal';
import { getMapButtonsBottom } from './panel';
import * as plainMap from './PlainMap';
import { StoreMarker } from './StoreMarker';

const CITY_CENTRE: Coordinates = { latitude: 22.3193, longitude: 114.1694 };
const TIMEOUT = 15_000;
const BUTTON_SIZE = 48;
const GAP = 10;
/** Height of both buttons and the gaps around them. */
const BUTTONS = 2 * BUTTON_SIZE + 3 * GAP;

type Placed = Store & { geoPoint: Coordinates };
const hasLocation = (store?: Store): store is Placed => Boolean(store?.geoPoint?.latitude && store.geoPoint.longitude);
const showToast = (text: string, duration: number) => Toast.show(text, { duration, position: Toast.positions.CENTER });

interface Props {
  storeList: readonly Store[];
  /** The selected store. */
  location?: Store;
  onClickMark: (store: Store) => void;
  /** Whether a panel of height `panelHeight` covers the lower part of the map. */
  panelActive: boolean;
  panelHeight?: number;
}

/** Stores on a map, with buttons to find the shopper's position and to open a map app. */
export const StoreMap = memo(function StoreMap({ storeList, location, onClickMark, panelActive, panelHeight }: Props) {
  const { Map, Marker } = phoneMap() ?? plainMap;
  const [centre, setCentre] = useState(CITY_CENTRE);
  const savedLocation = useSelector(({ base }: RootState) => base.latitudeAndLongitude);
  const [shopperLocation, setShopperLocation] = useState<Coordinates>();
  const [isLocating, setLocating] = useState(false);
  const [height, setHeight] = useState(Infinity);
  const view = useRef<HostInstance>(null);
  const [apps, setApps] = useState<readonly MapAppInfo[]>([]);
  const locatedStores = storeList.filter(hasLocation);
  const target = location ?? locatedStores[0];
  const [shownStore, setShownStore] = useState<Store>();
  if (shownStore !== target) {
    setShownStore(target);
    if (hasLocation(target)) setCentre({ ...target.geoPoint });
  }

  async function locateShopper() {
    setLocating(true);
    try {
      // Even if it is "blocked": on Android, the package also reports that after "Back" has closed the dialog.
      if (!(await isLocationReadGranted())) await requestLocation();
      // A shopper who denies the exact position may still allow an approximate one, so it is requested in any case.
      const { latitude, longitude } = (await getCurrentPosition({ accuracy: 'exact', timeLimit: TIMEOUT })).coords;
      setCentre({ latitude, longitude });
      setShopperLocation({ latitude, longitude });
      await MemberStore.setItem('last_latitude', String(latitude));
      await MemberStore.setItem('last_longitude', String(longitude));
    } catch {
      // No message once the shopper has left the map.
      if (view.current) showToast(I18n.t('storeLocator.noLocationPromise'), 2000);
    } finally {
      setLocating(false);
    }
  }
  const findMaps = async () => {
    const mapApps = await checkAvaliableMaps();
    if (mapApps.length) setApps(mapApps);
    else showToast(I18n.t('storeLocator.Noinstallationmapavailable'), 1000);
  };

  return (
    <View ref={view} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)} style={styles.all}>
      <Map centre={centre} shopper={shopperLocation ?? savedLocation}>
        {locatedStores.map((store, index) => (
          <StoreMarker
            key={`${store.zuduStoreNumber}_${index}`}
            marker={store}
            index={index}
            isChosen={store.zuduStoreNumber === location?.zuduStoreNumber}
            onClickMark={onClickMark}
            component={Marker}
          />
        ))}
      </Map>
      <View
        {...testID(TestIds.viewMapBtns)}
        style={[
          styles.buttons,
          // In a short window, the buttons stay in view, even if they cover the panel.
          { bottom: Math.min(getMapButtonsBottom(panelActive, panelHeight), Math.max(0, height - BUTTONS)) },
        ]}
      >
        <Touchable
          {...testID(TestIds.btnGetMapLocation)}
          accessibilityLabel={I18n.t('storeLocator.locateMe')}
          disabled={isLocating}
          onPress={() => void locateShopper()}
          style={styles.button}
        >
          {isLocating ? (
            <ActivityIndicator color={palette.brand} />
          ) : (
            <Image source={Images.locateMe} style={styles.icon} />
          )}
        </Touchable>
        <Touchable
          {...testID(TestIds.btnSLGetMaps)}
          accessibilityLabel={I18n.t('storeLocator.openInMap')}
          onPress={findMaps}
          style={styles.button}
        >
          <Image source={Images.redirect} style={styles.icon} />
        </Touchable>
      </View>
      <ExternalMapListModal
        mapInfoList={apps}
        onMapInfoButtonPress={(app) =>
          void openInMap(app, { ...centre, ...location?.geoPoint, street: location?.address?.streetName }).catch(
            () => undefined,
          )
        }
        onClose={() => setApps([])}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  all: { flex: 1 },
  buttons: { position: 'absolute', right: 14, gap: GAP },
  button: {
    width: BUTTON_SIZE,
    height: BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BUTTON_SIZE / 2,
    backgroundColor: palette.card,
    boxShadow: `0 2px 8px ${blackAlpha(0.2)}`,
  },
  icon: { width: 24, height: 24 },
});
