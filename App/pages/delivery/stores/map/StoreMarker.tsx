import { memo, useEffect, useRef, useState, type ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { StoreLogo } from '@/components/delivery/StoreLogo';
import { Image } from '@/components/kit/image';
import { Images } from '@/images';
import { MARKER, type MarkerProps, type Spot } from '@/platform/map/types';
import type { Store } from '@/services/delivery/records';
import { mediaUrl } from '@/utils/cart/products';

/** How long a marker may still change after it has been placed, and after its logo has come (ms). */
const SETTLING = 2000;
const AFTER_LOGO = 200;

/** On a phone's map a marker that may still change is drawn all the time. */
function useSettling() {
  const [isSettling, setSettling] = useState(true);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    const limit = setTimeout(() => setSettling(false), SETTLING);
    return () => {
      clearTimeout(limit);
      clearTimeout(timer.current);
    };
  }, []);
  const onLoad = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setSettling(false), AFTER_LOGO);
  };
  return { isSettling, onLoad };
}

interface Props {
  marker: Store & { geoPoint: Spot };
  index: number;
  isChosen: boolean;
  onClickMark: (store: Store) => void;
  surface: ComponentType<MarkerProps>;
}

/** A store on a map. */
export const StoreMarker = memo(function StoreMarker({
  marker,
  index,
  isChosen,
  onClickMark,
  surface: Surface,
}: Props) {
  const { isSettling, onLoad } = useSettling();
  const own = marker.smallLogo?.url && mediaUrl(marker.markerLogo?.url);
  return (
    <Surface
      at={marker.geoPoint}
      name={[marker.displayName, marker.address?.displayAddress1].filter(Boolean).join(', ')}
      isChosen={isChosen}
      isSettling={isSettling}
      zIndex={isChosen ? 999 : index}
      onPress={() => onClickMark(marker)}
    >
      <View style={MARKER}>
        {own ? (
          <Image source={{ uri: own }} resizeMode="contain" onLoad={onLoad} style={MARKER} />
        ) : (
          <>
            <Image source={isChosen ? Images.mapPinChosen : Images.mapPin} style={MARKER} />
            <StoreLogo logo={marker.storeContent} onLoad={onLoad} style={styles.logo} />
          </>
        )}
      </View>
    </Surface>
  );
});

const styles = StyleSheet.create({ logo: { position: 'absolute', top: 11, left: 14, width: 24, height: 24 } });
