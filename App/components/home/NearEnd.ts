import { createContext } from 'react';

type Listen = (onNearEnd: () => void) => () => void;

/** Tells a list without an end when the shopper comes near the end of the page. Gives back how to stop listening. */
export const NearEnd = createContext<Listen>(() => () => undefined);
