/** Phones already have all of the app's own images. */
export const keepAtHand: (pictures: readonly number[]) => void = () => {};
