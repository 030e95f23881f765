import { createContext } from 'react';

/** The visible range of the page, in points from a module's top. It can be entirely above or below the module. */
export interface VisibleRange {
  from: number;
  to: number;
  /** The height of the whole module. */
  height: number;
}
type Listen = (onScroll: (stretch: VisibleRange) => void) => () => void;

/** Notifies a long module of its visible part when the page scrolls or grows. Returns a function to unsubscribe. */
export const PageScrollContext = createContext<Listen>(() => () => undefined);
