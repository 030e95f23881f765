/**
 * Browsers send this information anyway. Custom headers would cost a preflight request for each image, and images from
 * other hosts would not load at all.
 */
export const mediaHeaders = () => undefined;
