/** Phones draw lists ahead by themselves. */
export const drawWhileScrolling = () => {};
