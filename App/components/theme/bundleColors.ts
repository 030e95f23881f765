/** What a group of bundles is told apart by. The server names a place in this list. */
export const bundleColors = ['#000', '#f00', '#009094', '#00a7fa', '#ffc200', '#821a7a', '#aed139'] as const;
