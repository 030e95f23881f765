/** Colours that distinguish groups of bundles. The server sends an index into this list. */
export const bundleColors = ['#000', '#f00', '#009094', '#00a7fa', '#ffc200', '#821a7a', '#aed139'] as const;
