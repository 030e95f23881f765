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

function formatDistance(km?: number) {
  if (km === undefined) return '—';
  return km < 1 ? `${Math.ceil(km * 1000)}m` : `${km.toFixed(2)}km`;
}

/** How far away a place is. */
export function DistanceText({ latitude, longitude, distance, ...text }: Props) {
  const position = useSelector(({ base }: RootState) => base.latitudeAndLongitude);
  const isKnown = [position?.latitude, position?.longitude, latitude, longitude].every(isLatitudeOrLongitude);
  return (
    <Text {...text}>
      {formatDistance(isKnown ? getDistance(position?.latitude, position?.longitude, latitude, longitude) : distance)}
    </Text>
  );
}
