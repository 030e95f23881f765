interface Place {
  lat?: number;
  lng?: number;
}
const EARTH_RADIUS = 6371;
const radians = (degrees = NaN) => (degrees * Math.PI) / 180;

/** The straight-line distance in kilometres; NaN if one of the places is unknown. */
export function getKmDistance(from: Place, to: Place) {
  const [north, east] = [radians(to.lat) - radians(from.lat), radians(to.lng) - radians(from.lng)];
  const chord =
    Math.sin(north / 2) ** 2 + Math.cos(radians(from.lat)) * Math.cos(radians(to.lat)) * Math.sin(east / 2) ** 2;
  return 2 * EARTH_RADIUS * Math.asin(Math.sqrt(chord));
}
