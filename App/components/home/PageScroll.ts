import { createContext } from 'react';

/** What the window shows of a module: a stretch in points from the module's top, which can lie above or below it. */
export interface Stretch {
  from: number;
  to: number;
  /** Of the whole module. */
  height: number;
}
type Listen = (onScroll: (stretch: Stretch) => void) => () => void;

/** Tells a long module where the shopper is in it, as the page moves or grows. Returns a function to stop listening. */
export const PageScroll = createContext<Listen>(() => () => undefined);
