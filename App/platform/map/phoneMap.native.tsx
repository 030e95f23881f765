import { useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import MapView, { Marker as MapMarker, PROVIDER_GOOGLE } from 'react-native-maps';
import settings from '../../../settings.json';
import { SPAN, type MapKit, type MapProps, type MarkerProps, type Spot } from './types';

const { mapKeys }: { appKey: string; mapKeys?: Readonly<Record<string, string>> } = settings;
const hasKey = Boolean(mapKeys?.[Platform.OS]);

const around = (spot: Spot) => ({ ...spot, latitudeDelta: SPAN, longitudeDelta: SPAN });

function Map({ centre, children }: MapProps) {
  const map = useRef<MapView>(null);
  const [first] = useState(centre);
  useEffect(() => {
    if (centre !== first) map.current?.animateToRegion(around(centre));
  }, [centre, first]);
  return (
    <MapView
      ref={map}
      provider={PROVIDER_GOOGLE}
      initialRegion={around(first)}
      showsUserLocation
      showsMyLocationButton={false}
      toolbarEnabled={false}
      style={StyleSheet.absoluteFill}
    >
      {children}
    </MapView>
  );
}

/** Each marker that may still change is drawn again and again. */
const Marker = ({ at, name, isSettling, zIndex, onPress, children }: MarkerProps) => (
  <MapMarker coordinate={at} accessibilityLabel={name} tracksViewChanges={isSettling} zIndex={zIndex} onPress={onPress}>
    {children}
  </MapMarker>
);

const kit: MapKit = { Map, Marker };

/** The phone's own map, which wants a key from its maker. */
export const phoneMap = () => (hasKey ? kit : undefined);
