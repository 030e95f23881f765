import { createContext } from 'react';

/** The visible part of a module, in points from the module's top. It can be above or below the module. */
export interface Stretch {
  from: number;
  to: number;
  /** The height of the whole module. */
  height: number;
}
type Listen = (onScroll: (stretch: Stretch) => void) => () => void;

/** Notifies a long module of its visible part when the page scrolls or grows. Returns a function to unsubscribe. */
export const PageScroll = createContext<Listen>(() => () => undefined);
