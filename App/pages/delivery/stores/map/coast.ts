import type { Coordinates } from '@/platform/map/types';
import hongKong from './hong-kong.json';

const [west = 0, south = 0, east = 0, north = 0] = hongKong.bbox;
/** Map units per degree of latitude: a unit is about a hundred metres. */
const DEGREE = 1000;
/** A degree of longitude is shorter than one of latitude by this factor here. */
const NARROWER = Math.cos((((north + south) / 2) * Math.PI) / 180);

/** Converts a position to map units. The city is small enough for a flat projection. */
export const projectToMap = ({ latitude, longitude }: Coordinates) => ({
  x: (longitude - west) * DEGREE * NARROWER,
  y: (north - latitude) * DEGREE,
});
export const { x: WIDTH, y: HEIGHT } = projectToMap({ latitude: south, longitude: east });

const outlinePath = (rings: readonly (readonly number[][])[]) =>
  rings
    .map((ring) => {
      const points = ring.map(([longitude = 0, latitude = 0]) => projectToMap({ latitude, longitude }));
      return `M${points.map(({ x, y }) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}Z`;
    })
    .join('');
/** SVG paths of the land areas, by ID. */
export const landPaths = Object.fromEntries(
  hongKong.features.map(({ properties, geometry }) => [properties.id, outlinePath(geometry.coordinates.flat())]),
);
