/** Phones ignore touches during screen transitions. */
export const ignoreSecondTaps = () => {};
