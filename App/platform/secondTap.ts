/** On phones, `ScreenContainer` and `CoverableLayer` do this. */
export const ignoreSecondTaps = () => {};
