import type { ComponentType, ReactNode } from 'react';

export interface Spot {
  latitude: number;
  longitude: number;
}
export interface MapProps {
  /** A new record moves the map there, even if it names the same place. */
  centre: Spot;
  /** Where the shopper is. A phone's map finds that out by itself. */
  shopper?: Spot;
  children?: ReactNode;
}
export interface MarkerProps {
  at: Spot;
  name: string;
  isChosen: boolean;
  /** Whether what it shows may still change. */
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

/** What a map shows at first, in degrees. */
export const SPAN = 0.01;
/** Markers are drawn in this size. */
export const MARKER = { width: 52, height: 56 };
