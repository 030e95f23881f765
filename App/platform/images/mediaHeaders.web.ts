/**
 * Browsers send all this anyway. With our own headers each picture would cost a second request, and those of
 * other hosts would not load at all.
 */
export const mediaHeaders = () => undefined;
