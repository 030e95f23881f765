/** Phones have all of the app's own pictures already. */
export const keepAtHand: (pictures: readonly number[]) => void = () => {};
