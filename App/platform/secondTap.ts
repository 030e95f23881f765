/** Phones take no touch while one screen gives way to another. */
export const ignoreSecondTaps = () => {};
