import type { MapComponents } from './types';

/** The native map, which browsers don't have. */
export const phoneMap = (): MapComponents | undefined => undefined;
