/** Phones already have all of the app's own images. */
export const preloadAssets: (pictures: readonly number[]) => void = () => {};
