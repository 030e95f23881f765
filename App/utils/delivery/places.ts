import { getKmDistance } from '../product/distance';

type Coordinate = number | string | undefined;

/** Whether a latitude or longitude is valid; an unknown one may be empty. */
export const isLatitudeOrLongitude = (value: Coordinate) =>
  value !== undefined && value !== '' && Number.isFinite(Number(value)) && Math.abs(Number(value)) <= 180;

/** The straight-line distance in kilometres. */
export const getDistance = (lat1: Coordinate, lng1: Coordinate, lat2: Coordinate, lng2: Coordinate) =>
  getKmDistance({ lat: Number(lat1), lng: Number(lng1) }, { lat: Number(lat2), lng: Number(lng2) });

interface Place {
  latitude?: Coordinate;
  longitude?: Coordinate;
  distance?: number;
}

/** Stores with an unknown distance are last. */
export function sortByDistance<Store extends Place>(stores: readonly Store[], from: Place): readonly Store[] {
  const storesWithDistance = stores.map((store) => {
    const { latitude, longitude, distance } = store;
    return distance || !isLatitudeOrLongitude(latitude) || !isLatitudeOrLongitude(longitude)
      ? store
      : { ...store, distance: getDistance(from.latitude, from.longitude, latitude, longitude) };
  });
  return storesWithDistance.sort((one, other) => (one.distance || Infinity) - (other.distance || Infinity) || 0);
}
