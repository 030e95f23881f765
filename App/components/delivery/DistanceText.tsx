import { Text, type TextProps } from 'react-native';
import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';
import { getDistance, isLatitudeOrLongitude } from '@/utils/delivery/places';

interface Props extends TextProps {
  /** The destination. */
  latitude?: number;
  longitude?: number;
  /** In kilometres. Used until the shopper's position is known. */
  distance?: number;
}

function format(km?: number) {
  if (km === undefined) return '—';
  return km < 1 ? `${Math.ceil(km * 1000)}m` : `${km.toFixed(2)}km`;
}

/** How far away a place is. */
export function DistanceText({ latitude, longitude, distance, ...text }: Props) {
  const at = useSelector(({ base }: RootState) => base.latitudeAndLongitude);
  const isKnown = [at?.latitude, at?.longitude, latitude, longitude].every(isLatitudeOrLongitude);
  return (
    <Text {...text}>{format(isKnown ? getDistance(at?.latitude, at?.longitude, latitude, longitude) : distance)}</Text>
  );
}
