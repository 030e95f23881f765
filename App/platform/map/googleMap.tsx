import { useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import MapView, { Marker as MapMarker, PROVIDER_GOOGLE } from 'react-native-maps';
import { INITIAL_MAP_SPAN, type MapComponents, type MapProps, type MarkerProps, type Coordinates } from './types';

const regionAround = (spot: Coordinates) => ({
  ...spot,
  latitudeDelta: INITIAL_MAP_SPAN,
  longitudeDelta: INITIAL_MAP_SPAN,
});

function Map({ centre, children }: MapProps) {
  const map = useRef<MapView>(null);
  const [first] = useState(centre);
  // Android's map ignores commands until it is ready.
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    if (isReady && centre !== first) map.current?.animateToRegion(regionAround(centre));
  }, [isReady, centre, first]);
  return (
    <MapView
      ref={map}
      provider={PROVIDER_GOOGLE}
      initialRegion={regionAround(first)}
      onMapReady={() => setIsReady(true)}
      userInterfaceStyle="light"
      showsUserLocation
      showsMyLocationButton={false}
      toolbarEnabled={false}
      style={StyleSheet.absoluteFill}
    >
      {children}
    </MapView>
  );
}

/**
 * Markers are re-rendered only while `isSettling`, because this is slow on a map. Android misses a new image or `zIndex`
 * even then, so a marker that is chosen is created again.
 */
const Marker = ({ coordinates, name, isChosen, isSettling, zIndex, onPress, children }: MarkerProps) => (
  <MapMarker
    key={Platform.OS === 'android' ? String(isChosen) : undefined}
    coordinate={coordinates}
    accessibilityLabel={name}
    tracksViewChanges={isSettling}
    zIndex={zIndex}
    onPress={onPress}
  >
    {children}
  </MapMarker>
);

export const googleMap: MapComponents = { Map, Marker };
