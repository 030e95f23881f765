import { memo, useEffect, useRef, useState, type ComponentType } from 'react';
import { Image as PlainImage, StyleSheet, View } from 'react-native';
import { StoreLogo } from '@/components/delivery/StoreLogo';
import { Image } from '@/components/kit/image';
import { imageUrlFor } from '@/components/kit/image/url';
import { Images } from '@/images';
import { mediaHeaders } from '@/platform/images/mediaHeaders';
import { MARKER_SIZE, type MarkerProps, type Coordinates } from '@/platform/map/types';
import type { Store } from '@/services/delivery/records';
import { settings } from '@/services/http/settings';
import { mediaUrl } from '@/utils/cart/products';

/** How long (ms) a marker may still change after it has been added or selected, and after its logo has loaded. */
const SETTLING = 2000;
const AFTER_LOGO = 200;

/** The phone's map re-renders a marker continuously while it may still change. */
function useSettling(isChosen: boolean) {
  const [wasChosen, setWasChosen] = useState<boolean>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    const limit = setTimeout(() => setWasChosen(isChosen), SETTLING);
    return () => {
      clearTimeout(limit);
      clearTimeout(timer.current);
    };
  }, [isChosen]);
  const onLoad = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setWasChosen(isChosen), AFTER_LOGO);
  };
  return { isSettling: wasChosen !== isChosen, onLoad };
}

/**
 * A store's own marker. Android copies markers onto its map, and would crash on the hardware bitmaps of our usual
 * `Image`. SVG images are not affected, and React Native's own image can't render them.
 */
const CustomMarker = ({ uri, onLoad }: { uri: string; onLoad: () => void }) =>
  /\.svg\b/i.test(uri) ? (
    <Image source={{ uri }} resizeMode="contain" onLoad={onLoad} style={MARKER_SIZE} />
  ) : (
    <PlainImage
      source={{ uri: imageUrlFor(uri, MARKER_SIZE), headers: mediaHeaders(settings.userAgent) }}
      resizeMode="contain"
      fadeDuration={0}
      onLoad={onLoad}
      style={MARKER_SIZE}
    />
  );

interface Props {
  marker: Store & { geoPoint: Coordinates };
  index: number;
  isChosen: boolean;
  onClickMark: (store: Store) => void;
  component: ComponentType<MarkerProps>;
}

/** A store on a map. */
export const StoreMarker = memo(function StoreMarker({
  marker,
  index,
  isChosen,
  onClickMark,
  component: Surface,
}: Props) {
  const { isSettling, onLoad } = useSettling(isChosen);
  const customLogo = marker.smallLogo?.url && mediaUrl(marker.markerLogo?.url);
  return (
    <Surface
      coordinates={marker.geoPoint}
      name={[marker.displayName, marker.address?.displayAddress1].filter(Boolean).join(', ')}
      isChosen={isChosen}
      isSettling={isSettling}
      zIndex={isChosen ? 999 : index}
      onPress={() => onClickMark(marker)}
    >
      <View style={MARKER_SIZE}>
        {customLogo ? (
          <CustomMarker uri={customLogo} onLoad={onLoad} />
        ) : (
          <>
            <Image source={isChosen ? Images.mapPinChosen : Images.mapPin} style={MARKER_SIZE} />
            <StoreLogo logo={marker.storeContent} onLoad={onLoad} style={styles.logo} />
          </>
        )}
      </View>
    </Surface>
  );
});

const styles = StyleSheet.create({ logo: { position: 'absolute', top: 11, left: 14, width: 24, height: 24 } });
