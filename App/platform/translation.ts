/** Phones don't translate apps. */
export const allowTranslation = () => {};
