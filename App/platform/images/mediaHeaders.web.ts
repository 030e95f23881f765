/**
 * Browsers say all this by themselves. With headers of ours each picture would cost a second request, and those of
 * other hosts would not load at all.
 */
export const mediaHeaders = () => undefined;
