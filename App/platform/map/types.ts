import type { ComponentType, ReactNode } from 'react';

export interface Spot {
  latitude: number;
  longitude: number;
}
export interface MapProps {
  /** A new object moves the map there, even if the coordinates are the same. */
  centre: Spot;
  /** The shopper's position. Native maps find it themselves. */
  shopper?: Spot;
  children?: ReactNode;
}
export interface MarkerProps {
  at: Spot;
  name: string;
  isChosen: boolean;
  /** Whether the marker's content may still change. */
  isSettling: boolean;
  zIndex: number;
  onPress: () => void;
  children: ReactNode;
}

/** A map, and markers whose tips point at places. */
export interface MapKit {
  Map: ComponentType<MapProps>;
  Marker: ComponentType<MarkerProps>;
}

/** Height and width of the area that the map shows first, in degrees. */
export const SPAN = 0.01;
/** The size of a marker. */
export const MARKER = { width: 52, height: 56 };
