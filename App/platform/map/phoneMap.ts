import type { MapKit } from './types';

/** The phone's own map. A browser has none. */
export const phoneMap = (): MapKit | undefined => undefined;
