/** Fingers drag lists by themselves. */
export const dragScroll = (_list: unknown) => () => {};
