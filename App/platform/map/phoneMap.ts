import type { MapKit } from './types';

/** The native map, which browsers don't have. */
export const phoneMap = (): MapKit | undefined => undefined;
