import type { ComponentType, ReactNode } from 'react';

export interface Coordinates {
  latitude: number;
  longitude: number;
}
export interface MapProps {
  /** A new object moves the map there, even if the coordinates are the same. */
  centre: Coordinates;
  /** The shopper's position. Native maps find it themselves. */
  shopper?: Coordinates;
  children?: ReactNode;
}
export interface MarkerProps {
  coordinates: Coordinates;
  name: string;
  isChosen: boolean;
  /** Whether the marker's content may still change. */
  isSettling: boolean;
  zIndex: number;
  onPress: () => void;
  children: ReactNode;
}

/** A map, and markers whose tips point at places. */
export interface MapComponents {
  Map: ComponentType<MapProps>;
  Marker: ComponentType<MarkerProps>;
}

/** Height and width of the area that the map shows first, in degrees. */
export const INITIAL_MAP_SPAN = 0.01;
/** The size of a marker. */
export const MARKER_SIZE = { width: 52, height: 56 };
