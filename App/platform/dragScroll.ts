/** Fingers drag lists by themselves. */
export const dragScroll: (list: unknown) => () => void = () => () => {};
